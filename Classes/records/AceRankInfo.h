#pragma once

#include <string>
#include <vector>

namespace ZR {

// AceRankPlayerInfo is a row of a ranking.
struct AceRankPlayerInfo {
    std::string m_Name;
    int m_Score = 0;
    int m_Ranking = 0;  // from 1
};

// AceRankInfo is the ranking that was asked for last, of whichever kind, and the player's place.
struct AceRankInfo {
    std::vector<AceRankPlayerInfo> m_Top;
    int m_OrderId = 0;  // also beyond the rows
    std::string m_Name;
    int m_Level = 0;  // in the arena's ranking the points instead
};

}  // namespace ZR
