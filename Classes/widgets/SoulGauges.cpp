#include "Classes/widgets/SoulGauges.h"

#include "Classes/Common/GeometryTools.h"
#include "Classes/kernel/ServerConstants.h"

namespace ZR {

void SoulGauges::Bind(ink::Bindings& bindings, std::string healthBar, std::string skillBar) {
    bindings.member(std::move(healthBar), m_pHealth);
    bindings.member(std::move(skillBar), m_pSkillPoints);
}

void SoulGauges::SetVisible(bool visible) {
    m_pHealth->setVisible(visible);
    m_pSkillPoints->setVisible(visible);
}

void SoulGauges::ShowHealth(const SoulDragonBoneData& soul) {
    m_pHealth->setScaleX(Tools::GaugeShare(soul.m_Hp, soul.m_HpMax));
}

void SoulGauges::ShowSkillPoints(const SoulDragonBoneData& soul) {
    ShowSkillPoints(soul, GetConstants().m_FightSoulDragonBoneSpMax);
}

void SoulGauges::ShowSkillPoints(const SoulDragonBoneData& soul, int full) {
    m_pSkillPoints->setScaleX(Tools::GaugeShare(soul.m_Sp, full));
}

}  // namespace ZR
