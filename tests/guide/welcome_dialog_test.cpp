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
