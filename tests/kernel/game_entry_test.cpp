#include <gtest/gtest.h>

#include "Classes/kernel/GameEntry.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/ConstantInfo.h"
#include "Classes/records/PlayerData.h"
#include "engine/clock.h"
#include "tests/kernel/running_core.h"

using namespace ZR;

TEST(GameEntry, ChoosesTheDesignSizeByTheWindowsShape) {
    const std::pair<ink::Size, ink::Size> sizes[] = {
        {{1280, 720}, {1136, 640}}, {{1280, 800}, {1024, 640}}, {{800, 600}, {960, 720}},
        {{960, 768}, {960, 768}},   {{1000, 700}, {1000, 700}}, {{1920, 1280}, {960, 640}},
    };
    for (const auto& [window, design] : sizes) {
        const ink::Size chosen = GameEntry::GetDesignResolutionSize(window);
        EXPECT_FLOAT_EQ(chosen.width, design.width) << window.width;
        EXPECT_FLOAT_EQ(chosen.height, design.height) << window.width;
    }
}

namespace {

struct StaminaOverTime : testing::Test {
    StaminaOverTime() {
        KGlobalObject::Destory();
        player().m_HpMax = 120;
        Game().m_pConstantInfo.Make().m_AutoRecoverHpTime = 300;
        ink::setSteadyClock([this] { return now; });
    }
    ~StaminaOverTime() override {
        ink::setSteadyClock({});
        KGlobalObject::Destory();
    }
    static PlayerData& player() { return Game().m_pPlayerData.Make(); }

    const RunningCore core;
    ink::Ticks now = 1'000'000 * ink::kSecond;
};

}  // namespace

TEST_F(StaminaOverTime, GrowsAsOnTheServerWhetherFramesRunOrNot) {
    struct Case {
        int away, hp, countdown;
        int hpAfter, countdownAfter;
    };
    const Case cases[] = {
        {1000, 40, 100, 44, 300}, {10, 40, 20, 40, 10},      {20, 119, 20, 120, 300},
        {3, 113, 20, 113, 17},    {36000, 40, 20, 120, 300},
    };
    for (const Case& one : cases) {
        player().m_Hp = one.hp;
        player().m_CountDownOfRecoverHp = Countdown(one.countdown);
        GameEntry::GetInstance()->DoPause();
        now += one.away * ink::kSecond;
        GameEntry::GetInstance()->DoResume();
        GameEntry::GetInstance()->HpCDCount(0);
        EXPECT_EQ(player().m_Hp, one.hpAfter) << one.away;
        EXPECT_EQ(player().m_CountDownOfRecoverHp.SecondsLeft(), one.countdownAfter) << one.away;
    }
}

TEST_F(StaminaOverTime, BeginsAWholeWaitWhenSomeIsSpent) {
    player().m_CountDownOfRecoverHp = Countdown(2);
    player().m_Hp = player().m_HpMax;  // bought
    GameEntry::GetInstance()->HpCDCount(0);
    player().m_Hp -= 5;
    now += 299 * ink::kSecond;
    GameEntry::GetInstance()->HpCDCount(0);
    EXPECT_EQ(player().m_Hp, 115);
}
