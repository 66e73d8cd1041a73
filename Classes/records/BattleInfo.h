#pragma once

#include <deque>
#include <string>
#include <vector>

#include "Classes/records/GiftInfo.h"

namespace ZR {

// VSData is one exchange of blows in a duel.
struct VSData {
    std::string m_AttackSoulDragonBoneId;
    int m_AttackHp = 0;
    int m_AttackIsCriticalHit = 0;
    int m_AttackIsDodge = 0;
    int m_AttackIsBlock = 0;
    std::string m_DefenseSoulDragonBoneId;
    int m_DefenseHp = 0;
    int m_DefenseIsCriticalHit = 0;
    int m_DefenseIsDodge = 0;
    int m_DefenseIsBlock = 0;
};

// The levels of the two headquarters, which pick the pictures of walls and tents.
struct BattleZhongJunZhangInfo {
    int m_AttackLevel = 0;
    int m_DefenseLevel = 0;
};

// BattleResultInfo rates a victory.
struct BattleResultInfo {
    int m_Rank = 0;  // 1 S, 2 A, 3 B, 4 C
    int m_ScoreOfTime = 0;
    int m_ScoreOfStoneFighter = 0;
    int m_ScoreOfWall = 0;
};

// WinData holds the rewards of the last battle. Ids and amounts of a kind run side by side.
struct WinData {
    int m_Exp = 0;
    int m_Money = 0;
    int m_Wood = 0;
    int m_Mineral = 0;
    int m_BonusMoney = 0;
    int m_BonusGold = 0;
    int m_FruitMachinePlayTimes = 0;
    std::vector<int> m_SoulDefIds;
    std::vector<int> m_SoulAmounts;
    std::vector<int> m_StonePieceDefIds;
    std::vector<int> m_StonePieceAmounts;
    std::vector<int> m_StoneDefIds;
    std::vector<int> m_StoneAmounts;
    std::vector<int> m_StoneLevels;  // only from the gauntlet
    std::vector<int> m_CardPackDefIds;
    std::vector<int> m_CardPackAmounts;
};

// AchievementInfo queues the rewards for achievements that the last battle completed.
struct AchievementInfo {
    std::deque<std::vector<HaveGiftInitInfo>> m_AchievementRewards;
};

}  // namespace ZR
