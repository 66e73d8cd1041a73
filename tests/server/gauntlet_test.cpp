#include "server/rules/gauntlet.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "server/rules/rivals.h"
#include "server/web/saved_shape.h"
#include "tests/server/refusal_of.h"
#include "tests/server/visitor.h"

using namespace server;
using namespace std::chrono_literals;

namespace {

constexpr const char* kInfo = "getGuoGuanZhanJiangStageInfo";
constexpr const char* kShow = "guoGuanZhanJiangStageSoulDragonBoneDefShow";
constexpr const char* kFight = "guoGuanZhanJiangFightStage";

int flagAtHome(Visitor& visitor) {
    return visitor.data("getUserInfoForHome")["dynamicButtonInfo"].integer(
        "guoGuanZhanJiangStatus");
}

}  // namespace

TEST(Tuning, TheGauntletGrowsWithItsStages) {
    struct Case {
        PlayerState player;
        int stage;
        int least;  // per cent won, over all angles
        int most;
    };
    Dice dice(1);
    const PlayerState fresh = firstState("new");
    const PlayerState old = firstState("old");
    for (const auto& [player, stage, least, most] :
         {Case{fresh, 1, 70, 100}, Case{fresh, 10, 0, 5}, Case{old, 10, 95, 100},
          Case{old, old.gauntlet.stageComplete + 1, 40, 80}, Case{old, 70, 0, 5},
          Case{madeUpPlayer(60, dice), gauntletStages, 20, 90}}) {
        SCOPED_TRACE(testing::Message() << "level " << player.level << " at stage " << stage);
        const Army attacker = armyOf(player);
        const Army defender = gauntletArmy(stage);
        int won = 0;
        for (int angle = -45; angle <= 45; ++angle)
            won += fight::simulate(attacker, defender, angle, angle + 45).winner == fight::Attacker;
        EXPECT_GE(100 * won / 91, least);
        EXPECT_LE(100 * won / 91, most);
    }
}

TEST(Gauntlet, AWinPaysAndOpensTheNextStageForNoStamina) {
    PlayerState player = firstState("old");
    player.gauntlet = {};
    const PlayerState before = player;
    for (const int stage : {0, 2})
        EXPECT_EQ(refusalOf([&] { fightGauntlet(player, stage, 0); }), StageLocked);

    const auto [battle, spoils] = fightGauntlet(player, 1, 0);
    ASSERT_TRUE(battle.won());
    EXPECT_EQ(player.gauntlet.stageComplete, 1);
    EXPECT_GT(std::min({spoils.counted.money, spoils.counted.wood, spoils.counted.mineral}), 0);
    EXPECT_EQ(player.purse.wood, before.purse.wood + spoils.counted.wood);
    EXPECT_EQ(player.purse.gold, before.purse.gold);
    EXPECT_EQ(player.stamina.points, before.stamina.points);
    EXPECT_EQ(refusalOf([&] { fightGauntlet(player, 1, 0); }), StageLocked);

    player.souls.clear();
    EXPECT_EQ(refusalOf([&] { fightGauntlet(player, 2, 0); }), EmptyLineUp);
}

TEST(Gauntlet, ADefeatCostsFiveGoldUntilTheNextDay) {
    GameServer server;
    Visitor visitor(server);
    visitor.login();
    server.edit([](PlayerState& player) {
        player.guideStep = 40;
        player.gauntlet.stageComplete = 59;
        player.purse.gold = 9;
    });
    const ink::Json named = visitor.data(kInfo)["soulIdList"];
    const ink::Json shown = visitor.data(kShow)["defenseUserStageSoulDragonBoneInfo"]["soulIdList"];
    ASSERT_EQ(named.size(), 5u);
    for (int i = 0; i < 5; ++i)
        EXPECT_EQ(named[i].integer("soulDefId"), shown[i].integer("soulDefId"));
    EXPECT_EQ(flagAtHome(visitor), 1);

    // The server goes by its own flag.
    EXPECT_EQ(visitor.code(kFight, {"stageDefId=60", "isGameOver=1"}), 1);
    EXPECT_EQ(server.player().purse.gold, 9);
    EXPECT_EQ(visitor.data(kInfo)["guoGuanZhanJiangInfo"].integer("isGameOver"), 1);
    EXPECT_EQ(flagAtHome(visitor), 0);
    EXPECT_EQ(visitor.code(kFight, {"stageDefId=60", "isGameOver=0"}), 1);
    EXPECT_EQ(server.player().purse.gold, 4);
    EXPECT_EQ(visitor.code(kShow), 201);
    EXPECT_EQ(visitor.code(kFight, {"stageDefId=60"}), 201);

    server.skip(24h);
    EXPECT_EQ(flagAtHome(visitor), 1);
    EXPECT_EQ(server.player().gauntlet.stageComplete, 59);
}

TEST(Gauntlet, AFinishedRunBeginsAnewTheNextDay) {
    GameServer server;
    Visitor visitor(server);
    visitor.login();
    server.edit([](PlayerState& player) { player.gauntlet.stageComplete = gauntletStages; });
    EXPECT_EQ(visitor.code(kShow), 301);
    EXPECT_EQ(visitor.code(kFight, {"stageDefId=101"}), 301);
    EXPECT_EQ(flagAtHome(visitor), 0);
    server.skip(24h);
    EXPECT_EQ(visitor.data(kInfo)["guoGuanZhanJiangInfo"].integer("stageComplete"), 0);
}
