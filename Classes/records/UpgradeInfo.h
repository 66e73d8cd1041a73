#pragma once

#include "Classes/records/Countdown.h"

namespace ZR {

// UpgradeInfo is how the soul manor or the weapon library stands, and what its next level takes.
struct UpgradeInfo {
    int m_NeedGold = 0;  // for the upgrade without materials
    int m_Money = 0;
    int m_Wood = 0;
    int m_Mineral = 0;
    Countdown m_CdEndTimeOfLevelUp;
    int m_CdMaxEndTimeOfLevelUp = 0;  // seconds
    int m_Level = 0;
    int m_WallHpAdded = 0;
    int m_CdEndTimeOfLevelUpNeedGold = 0;
};

struct JuxianzhuangUpInfo : UpgradeInfo {};
struct WeaponUpInfo : UpgradeInfo {};

}  // namespace ZR
