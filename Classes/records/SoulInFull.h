#pragma once

#include <array>
#include <string>
#include <vector>

#include "Classes/records/FightingValues.h"
#include "engine/json.h"

namespace ZR {

// CombinationInfo is a group of souls that are stronger when they fight together.
struct CombinationInfo {
    static constexpr int kMostSouls = 4;
    enum Effect : int { ATTACK = 1, DEFENSE = 2 };

    std::string m_GroupName;  // a key of the table of group names
    int m_EffectType = 0;
    int m_EffectValue = 0;  // per cent
    int m_GroupSoulNum = 0;
    std::array<int, kMostSouls> m_GroupSoulDefId{};
    std::array<int, kMostSouls> m_GroupSoulExist{};
};

struct SkillInfo {
    int m_SkillId = 0;
    int m_Status = 0;  // 0 until the soul has learnt it
};

// SoulInFull is all that the server tells of one soul, be it the player's or only on offer.
struct SoulInFull : FightingValues {
    int m_SoulDefId = 0;
    int m_Level = 0;
    int m_Stars = 0;
    int m_MaxWeaponStar = 0;
    int m_HpMax = 0;
    std::string m_SoulName;  // keys of the table of souls
    std::string m_Souldescription;
    std::string m_SoulSkillDefIdStr;
    std::string m_SoulSkillStatusStr;
    std::vector<SkillInfo> m_SkillInfos;
    std::vector<CombinationInfo> m_SoulGroupInfo;
};

void ReadSoulInFull(const ink::Json& data, SoulInFull& soul);

}  // namespace ZR
