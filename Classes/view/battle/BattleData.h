#pragma once

#include <map>
#include <string>
#include <vector>

#include "Classes/records/FightDataInfo.h"
#include "Classes/records/StoneSpriteInfo.h"
#include "Classes/records/UserGroundInfo.h"

namespace ZR {

// No fight takes so long: a reply that says otherwise must not keep the player waiting.
inline constexpr int kLongestFightSeconds = 120;

// BattleData is the part of a battle that only the battle screen needs, filled by a reply or a
// tutorial script. Balls, duels and rewards go to KGlobalObject, where other screens read them.
struct BattleData {
    std::map<std::string, StoneSpriteInfo> m_StoneSpriteInfoMap;  // both sides, by id
    std::vector<UserGroundInfo> m_UserGroundInfoVec;              // attacker, then defender
    std::vector<WallData> m_WallDataVec;                          // likewise
    std::vector<MoraleData> m_MoraleDataVec;
    std::map<std::string, std::vector<FightDataInfo>> m_FightDataMap;  // timelines, by ball
    int m_Winner = -1;
    int m_ResultCountdown = -1;  // whole seconds of fighting until the result
};

}  // namespace ZR
