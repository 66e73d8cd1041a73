#include <gtest/gtest.h>

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "Classes/records/BattleInfo.h"
#include "tests/player/player.h"

using namespace ZR;

TEST(UpgradeLayer, PlaysThreeTimesAndLeadsOnToTheRewards) {
    Player player;
    for (const bool rewarded : {false, true}) {
        if (rewarded) {
            Game().m_pAchievementInfo.Make().m_AchievementRewards.resize(1);
        }
        Post(EVENT_SHOW_UPGRADE_LAYER);
        player.wait(2.3);
        EXPECT_TRUE(player.screen("CCUpgradeLayer"));
        player.wait(0.2);
        EXPECT_FALSE(player.screen("CCUpgradeLayer"));
        EXPECT_EQ(player.reads("成就"), rewarded);
    }
}
