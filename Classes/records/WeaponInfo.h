#pragma once

#include <string>

namespace ZR {

// The weapon library: the weapons of the page shown, those of them that the player owns, and what
// the building's next level takes.

struct WeaponInfo {
    int m_SoulEquipmentDefId = 0;
};

struct UserWeaponInfo {
    int m_SoulEquipmentDefId = 0;
    int m_UserId = 0;
    int m_Type = 0;
    int m_Stars = 0;
    std::string m_Equipments;
};

struct WeaponUpInfo {
    int m_NeedGold = 0;  // for the upgrade without materials, and for ending the cooldown
    int m_Money = 0;
    int m_Wood = 0;
    int m_Mineral = 0;
    int m_CdEndTimeOfLevelUp = 0;  // seconds
    int m_CdMaxEndTimeOfLevelUp = 0;
    int m_Level = 0;
    int m_WallHpAdded = 0;
    int m_CdEndTimeOfLevelUpNeedGold = 0;
};

}  // namespace ZR
