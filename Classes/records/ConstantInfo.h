#pragma once

#include <cstdint>
#include <string>

namespace ZR {

// ConstantInfo holds the rules of the game server that the player is on. It is there from the first
// answer to "getConstants"; until then the login may not go on.
struct ConstantInfo {
    // The levels that open the dragon-bone slots of the line-up; the fifth is bought.
    int m_SoulDragonBoneSlotTwoEnableLevel = 0;
    int m_SoulDragonBoneSlotThreeEnableLevel = 0;
    int m_SoulDragonBoneSlotFourEnableLevel = 0;
    int m_SoulDragonBoneSlotFiveGoldPrice = 0;
    int m_JuXianZhuangSoulSlotLimit = 0;

    int m_AutoRecoverHpTime = 0;  // seconds for a point of stamina
    std::uint16_t m_FightUserHpCostOfStage = 0;
    std::uint16_t m_FightUserHpCostOfBossStage = 0;
    int m_FightUserHpCostOfPvp = 0;
    int m_JuhundingGetSoulConsumeHp = 0;
    int m_FightSoulDragonBoneSpMax = 0;  // a full skill gauge

    int m_ZhongjunzhangLevelLimit = 0;
    int m_BaimufangLevelLimit = 0;
    int m_WujinpuLevelLimit = 0;
    int m_JuxianzhuangLevelLimit = 0;
    int m_ShenbingkuLevelLimit = 0;
    int m_ZizhongyingLevelLimit = 0;

    // The two hours of wine a day, as "HH:MM".
    std::string m_DrinkFirstStartTime;
    std::string m_DrinkFirstEndTime;
    std::string m_DrinkSecondStartTime;
    std::string m_DrinkSecondEndTime;

    int m_PlayTimes = 0;  // arena fights a day
    int m_BuyPlayTimesGold = 0;

    // Seconds that the server's clock is ahead of the steady one; 0 while its time isn't known.
    std::int64_t m_ServerTimeOffset = 0;
    std::string m_ServerId;
    std::string m_InitMessage;  // when there is one, it is shown instead of logging in
};

}  // namespace ZR
