#include "Classes/view/battle_display/SideBanner.h"

#include "Classes/Common/GeometryTools.h"
#include "Classes/Common/LookUpTools.h"
#include "Classes/dispatch/BattleKind.h"
#include "engine/action.h"

namespace ZR {

void SideBanner::Bind(ink::Bindings& bindings, int side) {
    const std::string suffix = std::to_string(side);
    bindings.member("m_pHeadBgSprite" + suffix, m_pFrame);
    bindings.member("m_pHeadSprite" + suffix, m_pHead);
    bindings.member("m_pHPSprite" + suffix, m_pWallBar);
    m_IsMirrored = side != SIDE_ATTACK;
}

void SideBanner::ShowAvatar(int avatar) {
    m_pHead->setPicture(Tools::GetHeadImageName(avatar));
}

void SideBanner::ShowWall(int hp, int hpMax) {
    if (m_HasWallFallen) return;
    const float share = Tools::GaugeShare(hp, hpMax);
    m_HasWallFallen = share <= 0;
    ink::Rect shown = m_pWallBar->texture()->bounds();
    shown.size.width *= share;
    m_pWallBar->setTextureRect(shown);
}

void SideBanner::Flash() {
    const auto copyOf = [this](const ink::Sprite& sprite, ink::Point place) {
        auto copy = ink::make<ink::Sprite>(sprite.frame());
        copy->setPosition(place);
        copy->setFlipX(m_IsMirrored);
        return copy;
    };
    const auto frame = copyOf(*m_pFrame, m_pFrame->boundingBox().centre());
    frame->addChild(copyOf(*m_pHead, m_pHead->position()));
    frame->setOpacityPassedOn(true);
    frame->setOpacity(200);
    m_pFrame->parent()->addChild(frame, 0);
    constexpr float seconds = 0.25f;
    frame->runAction(
        ink::sequence({ink::together({ink::scaleTo(seconds, 1.4f), ink::fadeTo(seconds, 0)}),
                       ink::removeSelf()}));
}

}  // namespace ZR
