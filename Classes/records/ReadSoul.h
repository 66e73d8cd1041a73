#pragma once

#include "Classes/records/Find.h"
#include "Classes/records/ReadRecord.h"
#include "Classes/records/SoulInfo.h"

namespace ZR {

inline void ReadFightingValues(const ink::Json& block, FightingValues& values) {
    ReadRecord(block, values,
               {{"attackMin", &FightingValues::m_AttackMin},
                {"attackMax", &FightingValues::m_AttackMax},
                {"defenseMin", &FightingValues::m_DefenseMin},
                {"defenseMax", &FightingValues::m_DefenseMax},
                {"block", &FightingValues::m_Block},
                {"dodge", &FightingValues::m_Dodge},
                {"criticalHit", &FightingValues::m_CriticalHit}});
}

// The reply to a feeding tells what has grown, not who the soul is or on which ball.
inline bool ReadSoulGrowth(const ink::Json& block, SoulInfo& soul) {
    if (!HasBlock(block)) return false;
    ReadFightingValues(block, soul);
    return ReadRecord(block, soul,
                      {{"level", &SoulInfo::m_Level},
                       {"exp", &SoulInfo::m_Exp},
                       {"hpMax", &SoulInfo::m_HpMax},
                       {"position", &SoulInfo::m_Position},
                       {"nextLevelExp", &SoulInfo::m_NextLevelExp}});
}

// A soul of the line-up, whole.
inline bool ReadSoul(const ink::Json& block, SoulInfo& soul) {
    return ReadSoulGrowth(block, soul) &&
           ReadRecord(block, soul,
                      {{"soulId", &SoulInfo::m_SoulId},
                       {"soulDefId", &SoulInfo::m_SoulDefId},
                       {"orderId", &SoulInfo::m_OrderId},
                       {"stars", &SoulInfo::m_Stars},
                       {"maxWeaponStar", &SoulInfo::m_MaxWeaponStar}});
}

// The souls of the line-up lend each other strength, and those in the aid area lend them some too.
// So a reply that moves or takes away a soul may tell the whole line-up anew.
inline void RefreshLineUp(const ink::Json& list, std::vector<SoulInfo>& lineUp) {
    for (const ink::Json& told : list) {
        if (SoulInfo* soul = FindBy(lineUp, &SoulInfo::m_SoulId, told.text("soulId")))
            ReadSoul(told, *soul);
    }
}

}  // namespace ZR
