#pragma once

#include <string>
#include <vector>

#include "Classes/records/Countdown.h"
#include "Classes/records/GiftInfo.h"

namespace ZR {

// What the activity bar can offer, by the numbers that the server uses.
enum ActivityType {
    ACTIVITY_CARD_PACKS = 1,
    ACTIVITY_FRUIT_MACHINE,
    ACTIVITY_PROMOTION_CODE,
    ACTIVITY_ARENA,
    ACTIVITY_NOTICES,
    ACTIVITY_WORSHIP,
    ACTIVITY_WINE,
    ACTIVITY_WORD_WAR,
    ACTIVITY_GAUNTLET,
    ACTIVITY_LOGIN_PRIZES,
};

// ActivityInfo is an entry of the activity bar.
struct ActivityInfo {
    int m_Type = 0;  // an ActivityType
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
    Countdown m_CdTime;      // until the next visit
    int m_IsFinshed = 0;     // 1 when the last visit brought copper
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
