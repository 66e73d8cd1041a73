#include "Classes/widgets/SoulBall.h"

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/Find.h"

namespace ZR {

namespace {

constexpr float kHeadLift = 0.05f;  // of the ball's height
constexpr ink::Color kNameRim{0x1f, 0x14, 0x0c};

const SoulInfo* SoulOnBall(int number) {
    for (const SoulInfo& soul : Game().m_SoulInfos) {
        if (soul.m_Position == SOUL_ON_BALL && soul.m_OrderId == number) return &soul;
    }
    return nullptr;
}

}  // namespace

void SoulBall::Bind(ink::Bindings& names, int number, const Look& look) {
    m_Number = number;
    m_Look = look;
    names.member("m_pBall" + std::to_string(number), m_pBall);
    names.member("m_pChain" + std::to_string(number), m_pChain);
}

void SoulBall::Update() {
    const auto& bones = Game().m_DragonBoneInfos;
    if (!IsOpen() && FindBy(bones, &DragonBoneInfo::m_OrderId, m_Number)) Open();

    const SoulInfo* soul = SoulOnBall(m_Number);
    if (soul && Shows(*soul)) return;
    if (m_pHead) {
        m_pHead->removeFromParent();
        m_pName->removeFromParent();
    }
    m_pHead = soul ? AddHead(*soul) : nullptr;
    m_pName = soul ? AddName(soul->m_SoulDefId) : nullptr;
    m_WeaponGrade = soul ? soul->m_MaxWeaponStar : 0;
}

void SoulBall::AddPassingSoul(int soulDefId) const {
    SoulInfo soul;
    soul.m_SoulDefId = soulDefId;
    AddHead(soul);
    AddName(soulDefId);
}

void SoulBall::Open() {
    m_pChain->setVisible(false);
    m_pGlow = ink::ParticleSystem::create("SoulBallParticle.plist");
    m_pGlow->setPosition(m_pBall->position().x, m_pBall->position().y * m_Look.glowHeight);
    m_pGlow->setScale(Tools::GetFontScalRate() / 2);
    ink::Node& parent = *m_pBall->parent();
    parent.addChild(m_pGlow, m_Look.glowZ);
    // Before its glow. Done again later, this would cover the head.
    if (m_Look.glowZ == m_pBall->z()) parent.reorderChild(m_pBall.get(), m_pBall->z());
}

bool SoulBall::Shows(const SoulInfo& soul) const {
    return m_pHead && m_pHead->GetSouId() == soul.m_SoulId &&
           m_pHead->GetSoulDefId() == soul.m_SoulDefId && m_WeaponGrade == soul.m_MaxWeaponStar;
}

ink::Ref<MySoulTopSprite> SoulBall::AddHead(const SoulInfo& soul) const {
    ink::Ref<MySoulTopSprite> head = MySoulTopSprite::SpriteModelWithFile(
        m_Number, soul.m_SoulDefId, soul.m_SoulId, m_Number - 1);
    if (ink::Label* ownName = head->GetNameLabel()) ownName->setVisible(false);
    Tools::SetSoulSpriteWeapon(*head->GetBgSprite(), soul.m_MaxWeaponStar, Tools::BADGE_ADDED);
    head->setPosition(m_pBall->position() +
                      ink::Point{0, m_pBall->contentSize().height * kHeadLift});
    m_pBall->parent()->addChild(head);
    return head;
}

ink::Ref<ink::Label> SoulBall::AddName(int soulDefId) const {
    ink::Ref<ink::Label> name = Tools::CreateLabel(Tools::GetWuhunNameByDefID(soulDefId), 9);
    name->setPosition(m_pBall->position().x, m_pBall->position().y * m_Look.nameHeight);
    name->setOutline(kNameRim, 2);
    m_pBall->parent()->addChild(name, m_Look.nameZ);
    return name;
}

}  // namespace ZR
