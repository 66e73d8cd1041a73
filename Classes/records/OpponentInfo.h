#pragma once

#include <string>

namespace ZR {

// ChipSnatchInfo is a player who holds a statue piece that can be fought for.
struct ChipSnatchInfo {
    std::string m_UserId;
    int m_Level = 0;
    std::string m_Name;
    int m_AttackMin = 0;
    int m_AttackMax = 0;
};

// BattlefieldInfo is an entry of the log of arena fights.
struct BattlefieldInfo {
    // 1 attacked and beaten, 2 attacked and held, 3 challenged and won, 4 challenged and lost,
    // 5 revenge taken.
    int m_Type = 0;
    std::string m_UserId;  // the attacker's, when there is something to avenge
    std::string m_Name;
    int m_Point = 0;
    int m_Status = 0;          // 1: revenge can be taken
    std::string m_CreateTime;  // seconds of the server's clock
    std::string m_FightPlayerLogId;
};

}  // namespace ZR
