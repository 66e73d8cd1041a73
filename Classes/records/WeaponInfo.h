#pragma once

#include <string>

#include "Classes/records/UpgradeInfo.h"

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

// The weapon whose card was opened last. The three texts are keys of the tables.
struct ShowWeaponInfo {
    int m_Attack = 0;
    int m_Defense = 0;
    int m_Type = 0;
    std::string m_SoulEquipmentName;
    std::string m_SoulName;  // of the soul that carries it
    std::string m_SoulEquipmentDescription;
};

}  // namespace ZR
