#pragma once

#include <string>
#include <vector>

#include "Classes/records/FightingValues.h"
#include "Classes/records/StoragePage.h"

namespace ZR {

// MySoulInfo names one of the player's souls.
struct MySoulInfo {
    std::string m_SoulId;
    int m_SoulDefId = 0;
    int m_Stars = 0;
};

// JuXianZhuangWuHunInfo holds the souls that are not on a ball, and the values of those that are.
// The line-up screen and the manor's tab of the player's souls both fill it.
struct JuXianZhuangWuHunInfo : FightingValues, StoragePage {
    std::vector<MySoulInfo> m_SoulStorageIdInfo;  // one page of the storehouse
    std::vector<MySoulInfo> m_SupportSoulInfo;    // the aid area
};

}  // namespace ZR
