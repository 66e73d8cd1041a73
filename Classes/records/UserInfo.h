#pragma once

namespace ZR {

// UserInfo is what the profile panel tells of a player's collection and strength.
struct UserInfo {
    int m_SoulNumber = 0;
    int m_AttackMin = 0;
    int m_AttackMax = 0;
    int m_DefenseMin = 0;
    int m_DefenseMax = 0;
    int m_Block = 0;
    int m_Dodge = 0;
    int m_CriticalHit = 0;
    int m_SupportSoulNumber = 0;
    int m_StonefighterNumber = 0;

    // The kinds ever owned, of all that there are.
    int m_SoulCollectionNumber = 0;
    int m_SoulDefNumber = 0;
    int m_UserEquipmentNumber = 0;
    int m_SoulEquipmentDefNumber = 0;
};

}  // namespace ZR
