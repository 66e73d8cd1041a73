#pragma once

#include <string>
#include <vector>

namespace ZR {

enum ArenaDifficulty { DIFFICULTY_EASY = 1, DIFFICULTY_NORMAL = 2, DIFFICULTY_HARD = 3 };
enum ArenaEnemyType { ENEMY_KNOWN = 0, ENEMY_STRANGER = 1 };  // a stranger's figures read "???"
enum ArenaPrizeStatus { PRIZE_OUT_OF_REACH = 0, PRIZE_EARNED = 1, PRIZE_CLAIMED = 2 };

// JJCEnemyInfo is an opponent that the arena offers.
struct JJCEnemyInfo {
    int m_Type = ENEMY_KNOWN;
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
    int m_Status = PRIZE_OUT_OF_REACH;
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
    int m_Type = 0;  // an ArenaDifficulty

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
