// The drill ground on the town wall: its weeds and statues, and the marker that opens the formation
// screen.

#include <algorithm>
#include <cmath>

#include "Classes/Common/ActionUtil.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/Find.h"
#include "Classes/records/StoneSpriteInfo.h"
#include "Classes/records/UserGroundInfo.h"
#include "Classes/view/home/CCBaseBackLayer.h"

namespace ZR {

namespace {

// In parts of the wall.
constexpr ink::Point kFirstCell{0.5f, 0.707f};
constexpr ink::Point kCellSize{0.083f, 0.091f};
constexpr float kStatueRise = 0.083f * 0.091f;

ink::Point PlaceOfCell(const ink::Sprite& wall, int column, int row, float rise = 0) {
    return wall.contentSize().at({kFirstCell.x + static_cast<float>(column - 1) * kCellSize.x,
                                  kFirstCell.y + rise - static_cast<float>(row - 1) * kCellSize.y});
}

}  // namespace

void CCBaseBackLayer::ShowBaseHomeStone() {
    const ink::Ref<ink::Sprite>& wall = m_BuildSprites[TOWN_WALL];
    if (!wall) return;
    if (!m_pPushStoneSprite) {
        m_pPushStoneSprite = ink::Sprite::create("bzq.png");
        ActionUtil::ShowPulsing(*m_pPushStoneSprite);
        Tools::AddAt(*wall, m_pPushStoneSprite, {0.582f, 0.443f});
    }
    RemoveBaseHomeStone();  // what was drawn before
    drawLeftPosition();
    drawLeftStone();
}

void CCBaseBackLayer::RemoveBaseHomeStone() {
    for (const auto& cell : m_GroundArray)
        cell->removeFromParent();
    for (const auto& statue : m_StoneArray)
        statue->removeFromParent();
    m_GroundArray.clear();
    m_StoneArray.clear();
}

void CCBaseBackLayer::drawLeftPosition() {
    const UserGroundInfo* ground = Game().m_pUserGroundInfo;
    if (!ground) return;
    ink::Sprite& wall = *m_BuildSprites[TOWN_WALL];
    for (const int state : ReadGroundStates(ground->m_Ground)) {
        const int number = static_cast<int>(m_GroundArray.size());
        const auto cell = GroundInfor::SpriteModelWithFile(number, state);
        cell->setPosition(PlaceOfCell(wall, ColumnOfCell(number), RowOfCell(number)));
        wall.addChild(cell);
        m_GroundArray.push_back(cell);
    }
}

void CCBaseBackLayer::drawLeftStone() {
    const ink::Ref<ink::Sprite>& wall = m_BuildSprites[TOWN_WALL];
    for (const StoneSpriteInfo& info : Game().m_StoneSpriteInfos) {
        const auto statue = StoneStateSprite::SpriteModelWithNameAndLevel(
            info.m_StoneFighterDefId, info.m_Level, static_cast<int>(m_StoneArray.size()),
            info.m_StoneFighterId);
        statue->setPosition(PlaceOfCell(*wall, info.m_X, info.m_Y, kStatueRise));
        statue->GetStoneLevelBg()->setVisible(false);
        statue->GetStoneLevelNumber()->setVisible(false);
        wall->addChild(statue);
        m_StoneArray.push_back(statue);
        const int cell = CellAt(info.m_X, info.m_Y);
        if (ElementAt(m_GroundArray, cell)) m_GroundArray[cell]->m_GroundState = GROUND_STATUE;
    }
}

void CCBaseBackLayer::GlideToDrillGround() {
    schedule(&CCBaseBackLayer::Glide);
}

void CCBaseBackLayer::Glide(float seconds) {
    constexpr float speed = 600;
    constexpr float margin = 100;
    const ink::Sprite* marker = m_pPushStoneSprite.get();
    const float edge = marker ? marker->toWindow({marker->contentSize().width, 0}).x : 0;
    const float rest = std::floor(edge + margin - contentSize().width);
    if (rest <= 0 || MoveMap(-std::min(rest, std::ceil(speed * seconds))) == 0)
        unschedule(&CCBaseBackLayer::Glide);
}

bool CCBaseBackLayer::GC_TouchPush(const ink::Touch* touch) const {
    if (!m_pPushStoneSprite) return false;
    ink::Rect marker = m_pPushStoneSprite->boundingBox();
    marker.origin += m_BuildSprites[TOWN_WALL]->boundingBox().origin;
    marker.origin += m_pBgSprite->boundingBox().origin;
    return marker.contains(touch->location());
}

}  // namespace ZR
