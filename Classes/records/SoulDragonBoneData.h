#pragma once

#include <string>

namespace ZR {

// SoulDragonBoneData is a soul ball of the running battle. Places are in design points, times in
// milliseconds from the start of the fight.
struct SoulDragonBoneData {
    std::string m_SoulDragonBoneId;
    int m_OrderId = 0;
    int m_SoulDefId = 0;
    int m_Side = 0;  // 1 the player's, 2 the opponent's
    int m_MaxWeaponStar = 0;
    int m_Hp = 0;  // below 1 the ball is dead
    int m_HpMax = 0;
    int m_Sp = 0;
    int m_LevelOfSoul = 0;
    int m_Attack = 0;
    int m_Defense = 0;
    float m_StartX = 0;
    float m_StartY = 0;
    float m_AppearTime = 0;
    float m_AppearEndTime = 0;
};

}  // namespace ZR
