#pragma once

namespace ZR {

// What waits for the player in the home city, as the home reply tells it. In the flags 1 means
// "something waits": the building pulses or the button blinks until a screen clears the flag.

struct BuildStatusInfo {
    int m_GetWoodStatus = 0;
    int m_GetMineralStatus = 0;
    int m_GetMoneyStatus = 0;
};

struct ActivityStatusInfo {
    // On the activity bar.
    int m_CardPackStatus = 0;
    int m_FruitMachineStatus = 0;
    int m_WorshipHeroStatus = 0;
    int m_SheZhanQunRuStatus = 0;
    int m_GuoGuanZhanJiangStatus = 0;
    int m_DrinkStatus = 0;
    // On the bottom bar: stage battles and the arena.
    int m_FightStatus = 0;
    int m_FightPlayerStatus = 0;
};

// The prize for logging in day after day; with 0 days none is waiting.
struct KeepLogingPrizeStateInfo {
    int m_Days = 0;
    int m_LoginTaskRewardAmount = 0;
    bool m_AwaitsClaim = false;  // it was claimed, and no answer has come yet
};

// The steps in m_BaseSetupSteps by which the city comes up.
enum SetupStep : int {
    SETUP_BUILDINGS,
    SETUP_TOP_BAR,
    SETUP_BOTTOM_BAR,
    SETUP_ACTIVITY_BAR,
};

// The pop-ups that wait in m_PushQueueInfos until the city stands.
enum WaitingPopup : int {
    POPUP_LOGIN_PRIZE = 1,
    POPUP_VIP_REWARD,  // of the day
    POPUP_VIP_GIFT,    // for a newly reached level
    POPUP_SOUL_IN_CAULDRON,
};

}  // namespace ZR
