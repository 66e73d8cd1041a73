#pragma once

#include "Classes/records/ReadRecord.h"
#include "Classes/records/SoulInfo.h"

namespace ZR {

// The keys of a soul of the line-up.
inline const Fields<SoulInfo> kSoulFields = {
    {"soulId", &SoulInfo::m_SoulId},
    {"soulDefId", &SoulInfo::m_SoulDefId},
    {"level", &SoulInfo::m_Level},
    {"exp", &SoulInfo::m_Exp},
    {"hpMax", &SoulInfo::m_HpMax},
    {"attackMin", &SoulInfo::m_AttackMin},
    {"attackMax", &SoulInfo::m_AttackMax},
    {"defenseMin", &SoulInfo::m_DefenseMin},
    {"defenseMax", &SoulInfo::m_DefenseMax},
    {"block", &SoulInfo::m_Block},
    {"dodge", &SoulInfo::m_Dodge},
    {"criticalHit", &SoulInfo::m_CriticalHit},
    {"position", &SoulInfo::m_Position},
    {"orderId", &SoulInfo::m_OrderId},
    {"stars", &SoulInfo::m_Stars},
    {"nextLevelExp", &SoulInfo::m_NextLevelExp},
    {"maxWeaponStar", &SoulInfo::m_MaxWeaponStar},
};

// The reply to a feeding tells what has grown, not who the soul is or on which ball.
inline void ReadSoulGrowth(const ink::Json& block, SoulInfo& soul) {
    const SoulInfo before = soul;
    ReadRecord(block, soul, kSoulFields);
    soul.m_SoulId = before.m_SoulId;
    soul.m_SoulDefId = before.m_SoulDefId;
    soul.m_OrderId = before.m_OrderId;
    soul.m_Stars = before.m_Stars;
    soul.m_MaxWeaponStar = before.m_MaxWeaponStar;
}

}  // namespace ZR
