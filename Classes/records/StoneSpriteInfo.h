#pragma once

#include <string>

namespace ZR {

// StoneSpriteInfo is a stone statue that stands on a ground: the player's own, or one of the two of
// a battle.
struct StoneSpriteInfo {
    std::string m_StoneFighterId;
    int m_StoneFighterDefId = 0;  // its kind, 1 to 10
    int m_Side = 0;               // 1 the player's, 2 the opponent's
    int m_X = 0;                  // column and row of its cell, counted from 1
    int m_Y = 0;
    int m_Level = 0;
    int m_Exp = 0;
    int m_OnGround = 0;
};

}  // namespace ZR
