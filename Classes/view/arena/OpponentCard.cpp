/*
 * Takes one figure's numbered parts from the layout and dresses them for an opponent: picture,
 * shadow, animated ring, name and rank. Bind has to come first, because Show works on the parts
 * that it registers. Show may be called again whenever the opponent or the difficulty changes.
 */
#include "Classes/view/arena/OpponentCard.h"

#include "Classes/Common/ActionUtil.h"
#include "Classes/Common/LookUpTools.h"
#include "Classes/view/arena/ArenaRecord.h"

namespace ZR {

namespace {

// Where a figure's feet are, in parts of its picture.
struct Stance {
    float shadowY = 0.08f;
    float shadowRotation = 0;
    float ringX = 0.5f;
};

// Avatars without a case keep the defaults: for 3 the ring stands at 0.6 of the picture's width,
// for 1 at 0.5.
Stance GetStance(int avatar) {
    switch (avatar) {
        case 3:
            return {.shadowRotation = -3, .ringX = 0.6f};
        case 4:
        case 5:
            return {.shadowY = 0.045f};
        case 6:
            return {.ringX = 0.4f};
        default:
            return {};
    }
}

}  // namespace

void OpponentCard::Bind(ink::Bindings& names, int number) {
    const std::string suffix = std::to_string(number);
    names.member("m_pRole" + suffix, m_pRole);
    names.member("m_pRoleShadow" + suffix, m_pShadow);
    names.member("m_pRing" + suffix, m_pRing);
    names.member("m_pRoleName" + suffix, m_pName);
    names.member("m_pRankLabel" + suffix, m_pRankLabel);
    names.member("m_pRankNumberLabel" + suffix, m_pRankNumberLabel);
}

void OpponentCard::Show(const JJCEnemyInfo* enemy, int difficulty) {
    m_pRole->setVisible(enemy);
    // The ring's animation has no end, so the old one is stopped before another starts, and also
    // when the card is hidden.
    m_pRing->stopAllActions();
    if (!enemy) return;

    const std::string picture = Tools::GetTalkImageName(enemy->m_AvatarId);
    m_pRole->setPicture(picture);
    m_pShadow->setPicture(picture);
    const Stance stance = GetStance(enemy->m_AvatarId);
    // Read after the new picture is set, because shadow and ring are placed in parts of it.
    const ink::Size size = m_pRole->contentSize();
    m_pShadow->setPosition(m_pShadow->position().x, stance.shadowY * size.height);
    m_pShadow->setRotation(stance.shadowRotation);
    m_pRing->setPosition(stance.ringX * size.width, m_pRing->position().y);

    const std::string ring = "yuanhuan" + std::to_string(difficulty);
    m_pRing->runAction(
        ActionUtil::CreatFramesAnimation(ring, ring, 10, ANIMATION_KEEP_FOREVER, 0.2f));
    m_pName->setText(enemy->m_Name);
    m_pRankNumberLabel->setText(Disclose(*enemy, enemy->m_Ranking));
}

}  // namespace ZR
