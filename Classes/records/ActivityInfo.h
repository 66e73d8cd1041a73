#pragma once

#include <string>
#include <vector>

#include "Classes/records/GiftInfo.h"

namespace ZR {

// ActivityInfo is an entry of the activity bar.
struct ActivityInfo {
    int m_Type = 0;  // 1 to 10
    int m_ParamId = 0;
};

// GGZJInfo is the player's run through the gauntlet.
struct GGZJInfo {
    std::vector<int> m_SoulIdList;  // definition ids of the next stage's souls
    int m_StageComplete = 0;
    int m_IsGameOver = 0;
};

// The fruit machine: its cells, the free turns left, and the prize of the last turn.
using AutoMatInitInfo = HaveGiftInitInfo;

struct AutoMatLayerInfo {
    std::vector<AutoMatInitInfo> m_AutoMatInitInfos;
    int m_LimitType = 0;
    int m_RemainTimes = 0;
    std::string m_Description;
    int m_FruitMachineContentDefId = 0;  // the cell won, from 1
    AutoMatInitInfo m_Reward;
};

// BaiErGeInfo is the player's worship of the god of war.
struct BaiErGeInfo {
    int m_WorshipDays = 0;
    int m_WorshipTimes = 0;  // today
    int m_CdTime = 0;
    int m_IsFinshed = 0;  // 1 when the last visit brought copper
    int m_MoneyAmount = 0;
};

enum DrinkStatus : int { DRINK_NOT_READY = 1, DRINK_READY, DRINK_DRUNK };

// QMZJInfo is the wine of noon and that of the evening.
struct QMZJInfo {
    int m_FirstDrinkStatus = 0;
    int m_SecondDrinkStatus = 0;
};

// WordsWarInfo is the debate with the scholars: the next bout, and what the last one paid.
struct WordsWarInfo {
    int m_Gold = 0;  // the stake
    int m_RemainTimes = 0;
    int m_GoldRewardMax = 0;
    int m_RewardTotalGold = 0;
};

}  // namespace ZR
