#pragma once

#include "Classes/records/FightingValues.h"

namespace ZR {

// UserInfo is what the profile panel tells of a player's collection and strength.
struct UserInfo : FightingValues {
    int m_SoulNumber = 0;
    int m_SupportSoulNumber = 0;
    int m_StonefighterNumber = 0;

    // The kinds ever owned, of all that there are.
    int m_SoulCollectionNumber = 0;
    int m_SoulDefNumber = 0;
    int m_UserEquipmentNumber = 0;
    int m_SoulEquipmentDefNumber = 0;
};

}  // namespace ZR
