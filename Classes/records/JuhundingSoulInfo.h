#pragma once

#include <array>
#include <string>
#include <vector>

namespace ZR {

// CombinationInfo is a group of souls that are stronger when they fight together.
struct CombinationInfo {
    static constexpr int kMostSouls = 4;

    std::string m_GroupName;  // a key of the table of group names
    int m_EffectType = 0;     // 1 attack, 2 defence
    int m_EffectValue = 0;    // per cent
    int m_GroupSoulNum = 0;
    std::array<int, kMostSouls> m_GroupSoulDefId{};
    std::array<int, kMostSouls> m_GroupSoulExist{};
};

// JuhundingSoulInfo is the soul just drawn from the cauldron, and what it costs to keep it.
struct JuhundingSoulInfo {
    int m_Gold = 0;  // the price of a summons without stamina

    int m_SoulDefId = 0;
    int m_Level = 0;
    int m_Stars = 0;
    int m_HpMax = 0;
    int m_AttackMin = 0;
    int m_AttackMax = 0;
    int m_DefenseMin = 0;
    int m_DefenseMax = 0;
    int m_Block = 0;
    int m_Dodge = 0;
    int m_CriticalHit = 0;
    std::string m_SoulSkillDefIdStr;
    std::string m_SoulSkillStatusStr;
    std::string m_SoulName;
    std::string m_Souldescription;
    std::vector<CombinationInfo> m_SoulGroupInfo;

    int m_MoneyPrice = 0;
    int m_WoodPrice = 0;
    int m_MineralPrice = 0;
    int m_GetSoulNeedGold = 0;   // instead of the materials
    int m_OpenSlotNeedGold = 0;  // for a room at the inn
};

}  // namespace ZR
