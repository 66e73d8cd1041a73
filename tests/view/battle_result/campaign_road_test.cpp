// Whole battles against the server, from one result screen to the next.

#include <gtest/gtest.h>

#include "Classes/dispatch/BattleStart.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/BattleInfo.h"
#include "Classes/records/ConstantInfo.h"
#include "Classes/widgets/MessageWindow.h"
#include "server/rules/achievements.h"
#include "server/rules/player.h"
#include "tests/player/player.h"
#include "tests/random_player/entrances.h"
#include "tests/view/campaign/stage_map.h"

using namespace ZR;

namespace {

constexpr const char* kWin = "CCBattleWinLayer";
constexpr const char* kLost = "CCBattleLostLayer";
constexpr const char* kTalk = "GCPromptTalk";
constexpr ink::Point kField{480, 320};

// From the city over both maps into the stage, which is made the open one.
void march(Player& player, int stage) {
    player.server.edit([&](server::PlayerState& state) {
        state.campaign.stageComplete = stage - 1;
        payAchievements(state);
    });
    Post(EVENT_SHOW_WORLD_SCENCE);
    player.wait(1);
    player.show(EVENT_SHOW_DUPLICATE_LAYER, (stage - 1) / kStagesPerRegion + 1);
    const StageData data{.m_StageDefId = stage, .m_BackgroundId = 1};
    StartStageBattle(IsBossStage(stage) ? BATTLE_KIND_BOSS_STAGE : BATTLE_KIND_NORMAL_STAGE, data);
}

// The number of lines that were spoken.
int listen(Player& player, const char* picture) {
    int lines = 0;
    for (; player.screen(kTalk) && lines < 20; ++lines) {
        if (lines == 1) player.savePicture(picture);
        player.tap(kField);
    }
    return lines;
}

// Fires, hears what a beaten boss has to say, and answers with the screen that the battle ends on.
std::string fight(Player& player) {
    player.wait(2);
    const int lines = listen(player, "road-opening");
    EXPECT_EQ(lines > 0, IsBossStage(Game().m_StageDefId));
    player.wait(0.3);
    player.tap(kField);
    const auto ends = [&] { return player.screen(kWin) || player.screen(kLost); };
    player.waitFor([&] { return player.screen(kTalk) || ends(); });
    EXPECT_FALSE(player.screen(kTalk) && ends());
    listen(player, "road-ending");
    if (!player.waitFor(ends)) return "";
    player.wait(0.3);
    return player.screen(kWin) ? kWin : kLost;
}

void takeRewards(Player& player) {
    ASSERT_TRUE(
        player.waitFor([&] { return player.node(kWin, "m_pChooseCardSprite")->opacity() > 0; }));
    ASSERT_TRUE(player.waitUntilGone("CCUpgradeLayer"));
    player.tap(kWin, "m_pCard3");
    player.wait(1.1);
}

// The random player meets the results with a loaded stage map, also after other kinds of battle.
void endBattle(Player& player, server::Dice& dice, EventId result) {
    march(player, dice.between(1, 44));
    player.wait(2);
    if (dice.below(3) == 0) Game().m_BattleType = BATTLE_KIND_ELITE_STAGE;
    if (dice.below(3) == 0)
        Game().m_BattleType = dice.between(BATTLE_KIND_SNATCH, BATTLE_KIND_GAUNTLET);
    Game().m_pWinData.Make().m_BonusMoney = dice.below(500);
    Post(result);
}

const bool entrances = addEntrance(kWin,
                                   [](Player& player, server::Dice& dice) {
                                       endBattle(player, dice, EVENT_SHOW_BATTLE_WIN_LAYER);
                                   }) &&
                       addEntrance(kLost,
                                   [](Player& player, server::Dice& dice) {
                                       endBattle(player, dice, EVENT_SHOW_BATTLE_LOST_LAYER);
                                   }) &&
                       addEntrance(kTalk, [](Player& player, server::Dice& dice) {
                           march(player, kStagesPerRow * dice.between(1, 143));
                       });

}  // namespace

TEST(CampaignRoad, NextLeadsFromAStageToItsBossAndHome) {
    Player player(Player::as("old"));
    const PlayerData& me = player.enterCity();
    march(player, 3);
    ASSERT_EQ(fight(player), kWin);
    takeRewards(player);
    player.savePicture("road-victory");

    player.tap(kWin, "m_pControlButtonGoBattle");
    ASSERT_EQ(fight(player), kWin);
    EXPECT_EQ(player.server.last("fightNormalStage").number("stageDefId"), 4);
    EXPECT_EQ(player.posted(EVENT_SHOW_BATTLE_DIALOG_ED).size(), 1u);
    takeRewards(player);
    EXPECT_TRUE(player.reads("抽奖币x1"));
    player.savePicture("road-boss");
    EXPECT_EQ(player.server.player().campaign.stageComplete, 4);
    EXPECT_EQ(me.m_Hp, player.server.player().stamina.points);

    player.tap(kWin, "m_pControlButtonGoHome");
    EXPECT_TRUE(player.waitForScreen("CCBaseBackLayer"));
}

TEST(CampaignRoad, AVictoryEndsWithTheAchievementThatItCompletes) {
    Player player(Player::as("old"));
    const PlayerData& me = player.enterCity();
    player.server.edit([](server::PlayerState& state) { state.achievementsPaid.erase(101); });
    march(player, 1);
    ASSERT_EQ(fight(player), kWin);
    player.savePicture("road-figures");
    EXPECT_FALSE(player.screen("CCHaveGiftLayer")) << "the figures are still running";
    ASSERT_TRUE(player.waitForScreen("CCHaveGiftLayer"));
    EXPECT_TRUE(player.reads("恭喜您获得了“初出茅庐”成就"));
    EXPECT_EQ(me.m_Money, player.server.player().purse.money -
                              player.server.player().campaign.lastCounted.money -
                              player.server.player().campaign.lastBonus.money);
    player.savePicture("road-achievement");
    player.tap("CCHaveGiftLayer", "m_pCloseMenu");
    takeRewards(player);
}

TEST(CampaignRoad, NextLeadsFromEliteToEliteAsFarAsTheOpenBoss) {
    Player player(Player::as("old"));
    const PlayerData& me = player.enterCity();
    player.server.edit([](server::PlayerState& state) {
        state.campaign.stageComplete = kStagesPerRegion + 7;
        state.exp = server::experienceAt(state.level + 1) - 1;
    });
    player.show(EVENT_SHOW_DUPLICATE_LAYER, 2);
    player.tap("CCLevelLayer", "m_pControlButtonSpicialDisable");
    player.wait(0.2);
    player.tap(stageButton(0, 0));
    for (const int stage : {48, 52}) {
        ASSERT_EQ(fight(player), kWin);
        EXPECT_EQ(player.server.last("fightBossStage").number("stageDefId"), stage);
        takeRewards(player);
        EXPECT_EQ(player.posted(EVENT_SHOW_UPGRADE_LAYER).size(), 1u);
        EXPECT_EQ(me.m_Hp, player.server.player().stamina.points);
        player.tap(kWin, "m_pControlButtonGoBattle");
    }
    player.wait(0.5);
    EXPECT_TRUE(player.screen(kWin));
    EXPECT_EQ(player.server.count("bossStageSoulDragonBoneDefShow"), 2);
    EXPECT_EQ(player.server.player().campaign.stageComplete, 51);
}

TEST(CampaignRoad, ADefeatIsFoughtAgainAfterStaminaWasBought) {
    Player player(Player::as("old", {960, 640}));
    PlayerData& me = player.enterCity();
    player.server.edit([](server::PlayerState& state) {
        state.stamina.points = GetBattleCost(BATTLE_KIND_NORMAL_STAGE);
        for (server::Soul& soul : state.souls)
            soul.level = 1;
    });
    march(player, 501);
    ASSERT_EQ(fight(player), kLost);
    EXPECT_EQ(me.m_Hp, 0);
    player.savePicture("road-defeat");

    player.tap(kLost, "m_pControlButtonPK");
    for (int question = 0; question < 2; ++question) {  // whether he wants any, and the price
        player.wait(0.6);
        player.tapText(kCaptionOK);
    }
    ASSERT_TRUE(player.waitUntilGone("CCPlayerInforOperateLayer"));
    player.wait(0.5);

    player.tap(kLost, "m_pControlButtonPK");
    ASSERT_EQ(fight(player), kLost);
    EXPECT_EQ(player.server.count("fightNormalStage"), 2);
    EXPECT_EQ(me.m_Hp, player.server.player().stamina.points);
    player.tap(kLost, "m_pMenuClose");
    EXPECT_TRUE(player.waitForScreen("CCWorldTitleLayer"));
}

TEST(CampaignRoad, AFailedBattleCostsWhatTheServerTook) {
    Player player(Player::as("old"));
    const PlayerData& me = player.enterCity();
    for (const char* act : {"stageSoulDragonBoneDefShow", "fightNormalStage"}) {
        SCOPED_TRACE(act);
        player.server.trouble(act, server::Trouble::code(301));
        march(player, 1);
        player.wait(2);
        player.tap(kField);
        player.wait(2);
        player.tap("MessageWindow", "m_pCloseMenu");
        ASSERT_TRUE(player.waitForScreen("CCWorldTitleLayer"));
        EXPECT_EQ(me.m_Hp, player.server.player().stamina.points);
        player.server.mend(act);
    }
    // As after a fight whose reply was lost.
    player.server.edit([](server::PlayerState& state) { state.stamina.points -= 5; });
    player.show(EVENT_SHOW_DUPLICATE_LAYER, 1);
    EXPECT_EQ(me.m_Hp, player.server.player().stamina.points);
}

TEST(CampaignRoad, AShotOutlivesAClockThatIsSetMeanwhile) {
    Player player(Player::as("old"));
    player.enterCity();
    march(player, 1);
    player.wait(2);
    Game().m_pConstantInfo->m_ServerTimeOffset -= 3600;
    EXPECT_EQ(fight(player), kWin);
    EXPECT_TRUE(player.posted(EVENT_SHOW_TIP_MSG).empty());
}

TEST(CampaignRoad, TheServerPaysATutorialFight) {
    Player player(Player::as("new"));
    player.logIn();
    Game().m_GuideMode = true;
    Game().m_GuideBattleIndex = 1;
    player.open(kWin);
    takeRewards(player);
    EXPECT_EQ(player.server.player().campaign.stageComplete, 1);
    EXPECT_TRUE(player.node(kWin, "m_pWuhunBgSprite")->isVisible());
}
