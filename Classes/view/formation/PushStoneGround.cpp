#include "Classes/view/formation/PushStoneGround.h"

#include "Classes/Common/ActionUtil.h"
#include "Classes/Common/LabelTools.h"
#include "Classes/Common/SpriteTools.h"

namespace ZR {

ink::Ref<PushStoneGround> PushStoneGround::SpriteModelWithFile(int ground, int state, int price) {
    const auto cell = ink::make<PushStoneGround>();
    const bool hasWeed = state >= GROUND_WEED;
    cell->m_GroundId = ground;
    cell->m_GroundState = state;
    cell->m_pColorBg = ink::Sprite::create();
    cell->updateBg(state);
    cell->addChild(cell->m_pColorBg);
    if (hasWeed) cell->addChild(ink::Sprite::create("sxbz5.png"), 0, TAG_GROUND_WEED);

    const auto border = cell->m_pBorder = ink::Sprite::create(hasWeed ? "sxbz4.png" : "sxbz3.png");
    border->setAnchor({0.5f, 0});
    border->setPosition(0, -cell->m_pColorBg->contentSize().height / 2);
    cell->addChild(border);
    if (hasWeed) {
        cell->m_pPriceLabel = Tools::CreateLabel(std::to_string(price) + "铜钱开启", 10);
        cell->m_pPriceLabel->setColor(ink::kYellow);
        Tools::AddAt(*border, cell->m_pPriceLabel, {0.5f, 0.5f});
    }
    cell->bgFlicker(FLICKER_WEEDS);
    return cell;
}

void PushStoneGround::updateBg(int state) {
    const bool isClear = state == GROUND_FREE || state == GROUND_STATUE;
    m_pColorBg->setPicture(isClear ? "sxbz1.png" : "sxbz.png");
}

void PushStoneGround::bgFlicker(Flicker mode) {
    const bool isMeant = (mode == FLICKER_WEEDS && IsWeed(m_GroundState)) ||
                         (mode == FLICKER_FREE && m_GroundState == GROUND_FREE) ||
                         (mode == FLICKER_STATUES && m_GroundState == GROUND_STATUE);
    ActionUtil::ShowPulsing(*m_pColorBg, isMeant);
}

void PushStoneGround::RemoveWeedChange() {
    m_GroundState = GROUND_FREE;
    removeChildByTag(TAG_GROUND_WEED);
    updateBg(GROUND_FREE);
    bgFlicker(FLICKER_WEEDS);
    m_pBorder->setPicture("sxbz3.png");
    if (m_pPriceLabel) m_pPriceLabel->setVisible(false);
}

ink::Rect PushStoneGround::GetCollisionRect() const {
    const ink::Rect light = m_pColorBg->boundingBox();
    return {position() + light.origin + ink::Point{1, 1},
            {light.size.width - 2, light.size.height - 2}};
}

}  // namespace ZR
