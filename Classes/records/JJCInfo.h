#pragma once

#include <string>
#include <vector>

namespace ZR {

// JJCEnemyInfo is an opponent that the arena offers.
struct JJCEnemyInfo {
    int m_Type = 0;  // 1: a stranger, whose values read "???"
    std::string m_UserId;
    std::string m_Ranking;
    std::string m_Name;
    std::string m_Point;
    int m_AvatarId = 0;
    int m_Level = 0;
    float m_WinRate = 0;  // a fraction
    std::vector<int> m_SoulDefIds;
};

// JJCRewardInfo is a prize for a number of wins on one day.
struct JJCRewardInfo {
    int m_ConditionValue = 0;
    int m_RewardType = 0;  // 1 copper, 2 gold
    int m_Amount = 0;
    int m_Status = 0;  // 0 out of reach, 1 to be claimed, 2 claimed
};

// What the last arena fight brought.
struct JJCPKResultData {
    std::string m_Name;  // the opponent's
    int m_Reward = 0;
};

// JJCSelectRoleInfos is the player's standing in the arena and the opponent chosen for the next
// fight.
struct JJCSelectRoleInfos : JJCPKResultData {
    std::string m_VsUserId;
    int m_SelectIndex = 0;
    int m_PersonType = 0;
    int m_Type = 0;  // difficulty: 1 easy, 2 normal, 3 hard

    int m_Ranking = 0;
    int m_Point = 0;
    float m_WinRate = 0;  // a fraction
    int m_RemainTimes = 0;
    int m_WinTimesToday = 0;
    std::string m_ReceivedRewardToday;  // numbers of claimed prizes, from 1, joined by "_"

    // A revenge answers an entry of the fight log.
    std::string m_DeleteFightPlayerLogId;
    bool m_RevengeType = false;

    std::vector<JJCRewardInfo> m_RewardInfos;
    std::vector<JJCEnemyInfo> m_EnemyInfos;
};

}  // namespace ZR
