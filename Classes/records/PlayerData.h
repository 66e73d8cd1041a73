#pragma once

#include <string>

#include "Classes/records/Countdown.h"

namespace ZR {

// From this level on a player may fight others in the arena.
inline constexpr int kArenaLevel = 10;

// PlayerData is the logged-in player: the login reply creates it, the home reply completes it, and
// nearly every screen reads it or pays from its purse.
struct PlayerData {
    std::string m_UserId;
    int m_AvatarId = 0;  // 1 to 3 men, 4 to 6 women; 0 until the player has chosen a role
    std::string m_Name;
    int m_VipLevel = 0;
    int m_Level = 0;
    int m_Exp = 0;
    int m_ExpCurrent = 0;  // the experience at which this level began
    int m_ExpNextNum = 0;  // the experience at which the next one begins

    int m_Money = 0;  // copper coins
    int m_Gold = 0;
    int m_Wood = 0;
    int m_Mineral = 0;

    int m_Hp = 0;  // stamina
    int m_HpMax = 0;
    Countdown m_CountDownOfRecoverHp;  // until the next point of stamina
    int m_MiningPoint = 0;
    int m_MiningPointMax = 0;

    std::string m_SessionId;  // goes with every request once there is one
};

}  // namespace ZR
