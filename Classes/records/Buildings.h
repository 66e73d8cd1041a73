#pragma once

#include <algorithm>
#include <string>

#include "Classes/records/Countdown.h"

namespace ZR {

// The buildings of the home city. The home reply brings their levels and running upgrades; what an
// upgrade costs is there once the building's own screen has asked for it.
//
// Of a cooldown, "CdEndTime" is what remains, and "CdMaxEndTime" the full length in seconds.

struct UpgradableBuilding {
    int m_Level = 0;
    Countdown m_CdEndTimeOfLevelUp;
    int m_CdMaxEndTimeOfLevelUp = 0;
    // The price of the next level: materials, or gold alone.
    int m_Money = 0;
    int m_Wood = 0;
    int m_Mineral = 0;
    int m_NeedGold = 0;
};

// The number of a building's picture: it has a new look every two levels, up to the fifth.
constexpr int PictureForLevel(int level) {
    return std::clamp((level - 1) / 2 + 1, 1, 5);
}

// A building that yields something from time to time.
struct ProducingBuilding : UpgradableBuilding {
    Countdown m_CdEndTimeOfReceiving;
    int m_CdMaxEndTimeOfReceiving = 0;
    // The gold that ends a cooldown at once.
    std::string m_CdEndTimeOfLevelUpNeedGold;
    std::string m_CdEndTimeOfReceivingNeedGold;
};

// The headquarters, which also carry the town wall.
struct Zhongjunzhang : UpgradableBuilding {
    int m_WallEndurance = 0;
    int m_WallEnduranceToNext = 0;
    int m_WallHpAdded = 0;  // by the next level
    int m_CdEndTimeOfLevelUpNeedGold = 0;
};

// The lumber mill.
struct Baimufang : ProducingBuilding {
    int m_GetWood = 0;
    int m_WoodToNext = 0;
};

// The hardware shop.
struct Wujinpu : ProducingBuilding {
    int m_GetMineral = 0;
    int m_MineralToNext = 0;
};

// The supply camp, which yields copper.
struct Zizhongying : ProducingBuilding {
    int m_Received = 0;  // 1 when the present yield has been collected
    std::string m_LastReceiveTime;
    int m_ForceReceiveTimes = 0;
    int m_ForcedGetNeedGold = 0;
    int m_GetMoney = 0;
    int m_GetMoneyToNext = 0;
};

// The weapon library; its upgrade is described by WeaponUpInfo.
struct Shenbingku {
    int m_Level = 0;
    Countdown m_CdEndTimeOfLevelUp;
};

// The soul manor.
struct Juxianzhuang {
    int m_Level = 0;
    int m_Slot = 0;  // opened slots of the soul inn
};

// The soul cauldron.
struct Juhunding {
    int m_Status = 0;
    int m_SearchSoulPoint = 0;  // what a search costs
    int m_HaveSoulPoint = 0;
    Countdown m_CountDownOfSearchSoul;  // until the next search
};

}  // namespace ZR
