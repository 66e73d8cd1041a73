#pragma once

#include <string>
#include <vector>

namespace ZR {

// MySoulInfo names one of the player's souls.
struct MySoulInfo {
    std::string m_SoulId;
    int m_SoulDefId = 0;
    int m_Stars = 0;
};

// JuXianZhuangWuHunInfo holds the souls that are not on a ball, and the values of those that are.
// The line-up screen and the manor's tab of the player's souls both fill it.
struct JuXianZhuangWuHunInfo {
    int m_AttackMin = 0;
    int m_AttackMax = 0;
    int m_DefenseMin = 0;
    int m_DefenseMax = 0;
    int m_Block = 0;
    int m_Dodge = 0;
    int m_CriticalHit = 0;

    // The storehouse, and one page of it.
    int m_TotalPages = 0;
    int m_PageId = 0;
    int m_StoneFighterStorageMaxCapacityPage = 0;
    std::vector<MySoulInfo> m_SoulStorageIdInfo;

    std::vector<MySoulInfo> m_SupportSoulInfo;  // the aid area
};

}  // namespace ZR
