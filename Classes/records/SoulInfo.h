#pragma once

#include <string>

#include "Classes/records/FightingValues.h"

namespace ZR {

inline constexpr int kBallCount = 5;
inline constexpr int kMostStars = 5;

// Where a soul is.
enum SoulPosition { SOUL_IN_STOREHOUSE = 0, SOUL_ON_BALL = 1, SOUL_IN_AID = 2 };

// SoulInfo is a soul of the player's battle line-up.
struct SoulInfo : FightingValues {
    std::string m_SoulId;
    int m_SoulDefId = 0;
    int m_Level = 0;
    int m_Exp = 0;
    int m_HpMax = 0;
    int m_Position = 0;  // a SoulPosition
    int m_OrderId = 0;   // the ball that carries it, 1 to 5
    int m_Stars = 0;
    int m_NextLevelExp = 0;
    int m_MaxWeaponStar = 0;
};

// DragonBoneInfo is an opened ball of the line-up; a ball without one is locked.
struct DragonBoneInfo {
    std::string m_DragonBoneId;
    int m_OrderId = 0;  // 1 to 5
    int m_Element = 0;
    int m_Level = 0;
    int m_Exp = 0;
    int m_HpMax = 0;
    int m_Grade = 0;
    int m_Attack = 0;
    int m_Defense = 0;
};

}  // namespace ZR
