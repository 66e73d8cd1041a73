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
        player().m_HpMax = 60;
        KGlobalObject::GetInstance()->m_pConstantInfo.Make().m_AutoRecoverHpTime = 300;
        ink::setWallClock([this] { return now; });
    }
    ~StaminaOverTime() override {
        ink::setWallClock({});
        KGlobalObject::Destory();
    }
    static PlayerData& player() { return KGlobalObject::GetInstance()->m_pPlayerData.Make(); }

    const RunningCore core;
    double now = 1'000'000;
};

}  // namespace

TEST_F(StaminaOverTime, GrowsByAPointWhenItsCountdownIsOver) {
    player().m_Hp = 59;
    GameEntry::GetInstance()->HpCDCount(1);
    EXPECT_EQ(player().m_Hp, 60);
    EXPECT_EQ(player().m_CountDownOfRecoverHp, 299);
    GameEntry::GetInstance()->HpCDCount(1);
    EXPECT_EQ(player().m_CountDownOfRecoverHp, 299);
}

TEST_F(StaminaOverTime, IsCreditedForTheTimeAway) {
    struct Case {
        int away, hp, countdown, vip;
        int hpAfter, countdownAfter;
    };
    const Case cases[] = {
        {1000, 40, 100, 0, 43, 300}, {10, 40, 20, 0, 40, 10},    {0, 110, 20, 2, 100, 20},
        {36000, 40, 20, 1, 120, 20}, {-5000, 40, 20, 0, 40, 20},  // somebody set the clock back
    };
    for (const Case& one : cases) {
        player().m_Hp = one.hp;
        player().m_CountDownOfRecoverHp = one.countdown;
        player().m_VipLevel = one.vip;
        GameEntry::GetInstance()->DoPause();
        now += one.away;
        GameEntry::GetInstance()->DoResume();
        EXPECT_EQ(player().m_Hp, one.hpAfter) << one.away;
        EXPECT_EQ(player().m_CountDownOfRecoverHp, one.countdownAfter) << one.away;
    }
}
