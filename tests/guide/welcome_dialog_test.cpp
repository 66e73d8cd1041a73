#include <gtest/gtest.h>

#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/guide/GCWelcomDialog.h"
#include "tests/player/player.h"

using namespace ZR;

TEST(WelcomeDialog, GoesWithATapAnywhereAndTellsTheGuide) {
    Player player;
    {
        const auto bubble = getWelcomDialog("欢迎来到琉砂，主公！");
        bubble->createArrow();
        GameEventProcessCenter::SwitchToEmptyScene()->addChild(bubble);
    }
    player.wait(0.3);
    EXPECT_TRUE(player.reads("欢迎来到琉砂，主公！"));
    player.savePicture("welcome");
    player.tap(ink::Point{5, 5});
    EXPECT_FALSE(player.screen("GCWelcomDialog"));
    player.wait(0.02);
    EXPECT_EQ(player.posted(EVENT_GC_BEGIN_GUIDE).size(), 1u);
}

TEST(WelcomeDialog, WithAButtonOnlyThatClosesIt) {
    Player player;
    GameEventProcessCenter::g_pScene->addChild(getWelcomDialog("主公，请！", "出发", true));
    player.wait(0.1);
    player.savePicture("welcome-button");
    player.tap(ink::Point{5, 5});
    EXPECT_TRUE(player.screen("GCWelcomDialog"));
    player.tapText("出发");
    EXPECT_FALSE(player.screen("GCWelcomDialog"));
}

TEST(WelcomeDialog, RevealsTheArenaToWhoeverWasNotToldOfIt) {
    Player player(Player::as("old"));
    const PlayerData& me = player.enterCity();
    const ink::Node& arena = *player.node("CCBaseMenuBottomLayer", "m_pMenuBottomAthletics");
    for (const int told : {1, 0}) {
        KGameRoot::s_pUserDefault->SetIntegerForKey(me.m_UserId, told);
        GameEventProcessCenter::g_pScene->addChild(getWelcomDialog("主公！"));
        player.tap(ink::Point{5, 5});
        EXPECT_EQ(player.screen("GCPromptStep") == nullptr, told == 1);
    }
    EXPECT_EQ(arena.opacity(), 0);
    player.wait(1.2);
    EXPECT_EQ(arena.opacity(), 255);
    EXPECT_FALSE(player.screen("GCPromptStep"));
}
