#include "Classes/view/battle_display/SoulSlot.h"

#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/widgets/BrightCopy.h"
#include "Classes/widgets/SkillFlash.h"

namespace ZR {

namespace {

constexpr int kFlashZ = 9;
constexpr int kHeadZ = 10;
constexpr int kNameCopyTag = 999;
constexpr int kFullSkillPoints = 20;  // when a slot is filled or refreshed as a whole
constexpr ink::Color kDeadHead{100, 100, 100};
constexpr ink::Color kDeadName{166, 166, 166};

}  // namespace

void SoulSlot::Bind(ink::Bindings& bindings, int number) {
    const std::string suffix = std::to_string(number);
    bindings.member("m_pQizhiSprite" + suffix, m_pFlag);
    bindings.member("m_pWuhunSprite" + suffix, m_pHead);
    bindings.member("m_pNameLable" + suffix, m_pName);
    m_Gauges.Bind(bindings, "m_pXietiaoSprite" + suffix, "m_pTiliSprite" + suffix);
}

void SoulSlot::Initialization() {
    m_pHead->setZ(kHeadZ);
    m_pNameCopy = AddBrightCopy(*m_pName, ink::kWhite, 0, kNameCopyTag);
    SetSoulVisible(false);
}

void SoulSlot::Fill(const SoulDragonBoneData& soul) {
    const std::string name = Tools::GetWuhunNameByDefID(soul.m_SoulDefId, "");
    m_pName->setText(name);
    m_pNameCopy->setText(name);
    m_pHead->setPicture(Tools::GetWuhunHeadImageNameByDefID(soul.m_SoulDefId));
    Tools::SetSoulSpriteWeapon(*m_pHead, soul.m_MaxWeaponStar, Tools::BADGE_ADDED);
    m_Gauges.ShowHealth(soul);
    m_Gauges.ShowSkillPoints(soul, kFullSkillPoints);
    SetSoulVisible(true);
}

void SoulSlot::Refresh(const SoulDragonBoneData& soul) {
    ShowHealth(soul);
    m_Gauges.ShowSkillPoints(soul, kFullSkillPoints);
}

void SoulSlot::ShowHealth(const SoulDragonBoneData& soul) {
    m_Gauges.ShowHealth(soul);
    if (soul.m_Hp >= 1) return;
    m_pHead->setColor(kDeadHead);
    m_pNameCopy->setColor(kDeadName);
}

void SoulSlot::ShowSkillPoints(const SoulDragonBoneData& soul) {
    m_Gauges.ShowSkillPoints(soul);
}

void SoulSlot::ShowSkillFlash() {
    m_pFlag->setZ(m_pFlag->z());  // before its neighbours, which the flash overlaps
    AddSkillFlash(*m_pHead->parent(), m_pHead->position(), kFlashZ);
}

void SoulSlot::SetSoulVisible(bool visible) {
    m_pHead->setVisible(visible);
    m_pName->setVisible(visible);
    m_pNameCopy->setVisible(visible);
    m_Gauges.SetVisible(visible);
}

}  // namespace ZR
