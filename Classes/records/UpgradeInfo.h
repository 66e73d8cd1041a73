#pragma once

namespace ZR {

// UpgradeInfo is how the soul manor or the weapon library stands, and what its next level takes.
struct UpgradeInfo {
    int m_NeedGold = 0;  // for the upgrade without materials
    int m_Money = 0;
    int m_Wood = 0;
    int m_Mineral = 0;
    int m_CdEndTimeOfLevelUp = 0;  // seconds; the open panel counts them down
    int m_CdMaxEndTimeOfLevelUp = 0;
    int m_Level = 0;
    int m_WallHpAdded = 0;
    int m_CdEndTimeOfLevelUpNeedGold = 0;
};

struct JuxianzhuangUpInfo : UpgradeInfo {};
struct WeaponUpInfo : UpgradeInfo {};

}  // namespace ZR
