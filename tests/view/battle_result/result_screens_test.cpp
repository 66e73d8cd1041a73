#include <gtest/gtest.h>

#include <climits>

#include "Classes/dispatch/BattleKind.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/ActivityInfo.h"
#include "Classes/records/BattleInfo.h"
#include "Classes/records/ConstantInfo.h"
#include "Classes/records/StageData.h"
#include "engine/control_button.h"
#include "tests/player/player.h"

using namespace ZR;

namespace {

constexpr const char* kWin = "CCBattleWinLayer";
constexpr const char* kLost = "CCBattleLostLayer";
constexpr const char* kHome = "m_pControlButtonGoHome";
constexpr const char* kMap = "m_pControlButtonGoMap";
constexpr const char* kNext = "m_pControlButtonGoBattle";
constexpr const char* kRetry = "m_pControlButtonPK";
constexpr int kCost = 5;
constexpr int kEliteCost = 8;

// Somebody whose battle in region 2 (stages 45 to 88) has just ended. His third boss is locked.
// Requests stay on their way, so that what a button starts doesn't go on.
struct Fighter : Player {
    Fighter(int kind, int stage, ink::Size window = {1136, 640})
        : Player(as("old", window)), me(logIn()) {
        holdReplies();
        me.m_Hp = 20;
        me.m_HpMax = 30;
        me.m_CountDownOfRecoverHp = Countdown(600);
        Game().m_pConstantInfo.Make().m_FightUserHpCostOfStage = kCost;
        Game().m_pConstantInfo->m_FightUserHpCostOfBossStage = kEliteCost;
        Game().m_BattleType = kind;
        Game().m_StageDefId = stage;
        Game().m_StageChapter = 2;
        Game().m_StageIndex = 60;
        for (int row = 0; row < 11; ++row) {
            const StageData first{.m_StageState = row < 2 ? STAGE_DONE : STAGE_LOCKED,
                                  .m_SoulDefIdOfBoss = 100 + row,
                                  .m_BackgroundId = 1 + row % 2};
            Game().m_StageDataMap[row] = {first, {}, {}, {}};
            Game().m_BossStageDatas.push_back(first);
        }
    }

    void win() {
        open(kWin);
        wait(0.3);
    }
    bool seesCards() {
        return waitFor([&] { return node(kWin, "m_pChooseCardSprite")->opacity() > 0; });
    }
    void takeRewards() {
        ASSERT_TRUE(seesCards());
        tap(kWin, "m_pCard2");
        wait(1.1);
    }
    void lose() {
        open(kLost);
        wait(0.3);
    }
    // Home, map and next or retry: "+" works, "-" is disabled, " " is not seen.
    std::string buttons(const char* screen) const {
        std::string states;
        for (const char* name : {kHome, kMap, screen == kWin ? kNext : kRetry}) {
            const auto& button = dynamic_cast<ink::ControlButton&>(*node(screen, name));
            states += !button.isVisible() ? ' ' : button.isEnabled() ? '+' : '-';
        }
        return states;
    }
    std::string text(const char* label) const { return Player::text(kWin, label); }
    bool shows(const char* sprite, const char* picture) const {
        return dynamic_cast<ink::Sprite&>(*node(kWin, sprite)).texture() ==
               ink::TextureCache::instance().load(picture).get();
    }

    PlayerData& me;
};

}  // namespace

TEST(Victory, CountsRatesDealsAndPaysInThisOrder) {
    Fighter player(BATTLE_KIND_NORMAL_STAGE, 45);
    Game().m_pBattleResultInfo.Make() = {2, 87, 0, 100};
    WinData& won = Game().m_pWinData.Make();
    won.m_Exp = 30;
    won.m_Money = 50;
    won.m_Wood = -4;
    won.m_BonusMoney = 300;
    player.open(kWin);
    ASSERT_TRUE(player.waitFor([&] { return player.text("m_pBattleScoreOfTimeLabel") == "85"; }));
    EXPECT_EQ(player.node(kWin, "m_pBattleEvaluate")->opacity(), 0);
    ASSERT_TRUE(player.waitFor([&] { return player.text("m_pExpLable") == "29"; }));
    EXPECT_EQ(player.text("m_pBattleScoreOfTimeLabel"), "87");
    EXPECT_EQ(player.text("m_pTongqianLable"), "29");
    EXPECT_TRUE(player.shows("m_pBattleEvaluate", "zdjs6.png"));
    EXPECT_TRUE(player.shows("m_pCard3", "zdjs4.png"));

    ASSERT_TRUE(player.waitFor([&] { return player.node(kWin, "m_pCard1")->scale() > 0.5f; }));
    player.tap(kWin, "m_pCard1");  // too early
    ASSERT_TRUE(player.seesCards());
    EXPECT_EQ(player.text("m_pMucaiLable"), "0");
    EXPECT_EQ(player.buttons(kWin), "   ");
    player.wait(0.9);
    player.savePicture("victory-cards");

    player.tap(kWin, "m_pCard2");
    player.tap(kWin, "m_pCard4");  // too late
    player.wait(1.1);
    EXPECT_TRUE(player.shows("m_pCard2", "zdjs-zm.png"));
    EXPECT_FALSE(player.node(kWin, "m_pCard4")->isVisible());
    EXPECT_TRUE(player.reads("铜钱x300"));
    EXPECT_EQ(Game().m_pWinData->m_BonusMoney, 0);
    EXPECT_EQ(player.buttons(kWin), "+++");
    player.savePicture("victory-reward");
}

TEST(Victory, TheFirstFourRewardsLieUprightWhereTheCardsLay) {
    int rank = 0;
    for (const ink::Size window : kAllWindows) {
        Fighter player(BATTLE_KIND_NORMAL_STAGE, 45, window);
        Game().m_pBattleResultInfo.Make() = {std::array{5, 3, 4}[rank++], 60, 100, 75};
        WinData& won = Game().m_pWinData.Make();
        won.m_SoulDefIds = {6};
        won.m_StonePieceDefIds = {7};
        won.m_StoneDefIds = {3};
        won.m_SoulAmounts = won.m_StoneAmounts = {1};
        won.m_CardPackDefIds = won.m_StonePieceAmounts = {2};
        won.m_CardPackAmounts = {10};
        won.m_BonusMoney = won.m_FruitMachinePlayTimes = 1;
        player.win();
        player.takeRewards();
        player.savePicture("victory-" + std::to_string(int(window.width)));
        EXPECT_EQ(Game().m_pBattleResultInfo->m_Rank, (std::array{1, 3, 4}[rank - 1]));
        EXPECT_EQ(player.text("m_pWuhunLable"), "夏侯惇x1");
        EXPECT_EQ(player.text("m_pWuhun2Lable"), "枪兵石肩x2");
        EXPECT_EQ(player.text("m_pWuhun3Lable"), "盾兵x1");
        EXPECT_EQ(player.text("m_pWuhun4Lable"), "黄金包x10");
        EXPECT_TRUE(player.shows("m_pWuhun4Sprite", "icon-kabao2.png"));
        const ink::Point corner = player.node(kWin, "m_pWuhun4BgSprite")->toWindow({0, 0});
        EXPECT_LT((corner - player.node(kWin, "m_pCard1")->toWindow({0, 0})).length(), 1);
    }
}

TEST(Victory, AHugeAmountDoesNotHoldThePlayer) {
    Fighter player(BATTLE_KIND_NORMAL_STAGE, 45);
    Game().m_pBattleResultInfo.Make().m_ScoreOfWall = INT_MAX;
    Game().m_pWinData.Make().m_Money = INT_MAX;
    player.win();
    EXPECT_TRUE(player.seesCards());
    EXPECT_EQ(player.text("m_pTongqianLable"), "2147483647");
}

TEST(Victory, NextLeadsToTheFollowingStageOfTheRegion) {
    struct Case {
        int kind, stage, nextKind, nextStage, row;
    };
    for (const Case& c :
         {Case{1, 45, 1, 46, 0}, {1, 51, 2, 52, 1}, {2, 52, 1, 53, 2}, {3, 48, 3, 52, 1}}) {
        SCOPED_TRACE(c.stage);
        Fighter player(c.kind, c.stage);
        player.win();
        player.takeRewards();
        player.press(kWin, kNext);
        EXPECT_EQ(player.posted(EVENT_RESET_BATTLE_SCENCE).size(), 1u);
        EXPECT_EQ(Game().m_BattleType, c.nextKind);
        EXPECT_EQ(Game().m_StageDefId, c.nextStage);
        EXPECT_EQ(Game().m_StageValue, 100 + c.row);
        EXPECT_EQ(Game().m_BattleBgIndex, 1 + c.row % 2);
        EXPECT_EQ(Game().m_StageIndex, c.kind == BATTLE_KIND_ELITE_STAGE ? 60 : 61);
        EXPECT_EQ(player.me.m_Hp, 20) << "the server takes the stamina";
    }
}

TEST(Victory, NextOffersStaminaAndStays) {
    Fighter player(BATTLE_KIND_ELITE_STAGE, 48);
    player.me.m_Hp = kEliteCost - 1;
    player.win();
    player.takeRewards();
    player.press(kWin, kNext);
    ASSERT_EQ(player.posted(EVENT_SHOW_PLAYER_INFO_OPERATE_LAYER).size(), 1u);
    EXPECT_EQ(player.posted(EVENT_SHOW_PLAYER_INFO_OPERATE_LAYER)[0].Int(0), 2);
    EXPECT_FALSE(player.screen(kWin)->IsClosing());
    EXPECT_EQ(Game().m_StageDefId, 48);
    EXPECT_EQ(Game().m_StageIndex, 60);
    EXPECT_EQ(player.me.m_Hp, kEliteCost - 1);
}

TEST(Victory, ButtonsFollowTheKindAndThePlaceOnTheMap) {
    struct Case {
        int kind, stage, floors;
        const char* buttons;
        const char* pressed;
        EventId event;
    };
    for (const Case& c : {Case{2, 88, 0, "++-", kMap, EVENT_SHOW_WORLD_SCENCE},    // the last stage
                          {3, 52, 0, "++-", kHome, EVENT_CHECK_CLIENT_RES_VALID},  // a locked boss
                          {1, 42, 0, "++-", kMap, EVENT_SHOW_WORLD_SCENCE},  // not on this map
                          {7, 88, 88, "+ +", kNext, EVENT_SHOW_GGZJ_LAYER},
                          {7, 99, 99, "- +", kNext, EVENT_SHOW_GGZJ_WIN_LAYER}}) {
        SCOPED_TRACE(c.stage);
        Fighter player(c.kind, c.stage);
        Game().m_pGGZJInfo.Make().m_StageComplete = c.floors;
        player.win();
        player.takeRewards();
        EXPECT_EQ(player.buttons(kWin), c.buttons);
        EXPECT_EQ(player.reads("完成"), c.floors == 99);
        player.press(kWin, c.pressed);
        EXPECT_EQ(player.posted(c.event).size(), 1u);
    }
}

TEST(Victory, TellsOfANewLevelBeforeAchievementsAndOfAnEscapedThief) {
    for (const bool levelUp : {true, false}) {
        Fighter player(levelUp ? BATTLE_KIND_NORMAL_STAGE : BATTLE_KIND_SNATCH, 45);
        Game().m_LevelUp = levelUp;
        Game().m_pAchievementInfo.Make().m_AchievementRewards = {{{1, 100}}};
        player.win();
        EXPECT_TRUE(player.posted(EVENT_SHOW_UPGRADE_LAYER).empty()) << "first the figures";
        EXPECT_TRUE(player.posted(EVENT_SHOW_HAVE_GIFT_LAYER).empty());
        ASSERT_TRUE(player.seesCards());
        player.tap(kWin, "m_pCard2");  // the news lie over the cards
        EXPECT_TRUE(player.node(kWin, "m_pCard1")->isVisible());
        EXPECT_EQ(player.me.m_Hp, levelUp ? 30 : 20);
        EXPECT_EQ(player.posted(EVENT_SHOW_UPGRADE_LAYER).size(), levelUp ? 1u : 0u);
        EXPECT_EQ(player.posted(EVENT_SHOW_HAVE_GIFT_LAYER).size(), levelUp ? 0u : 1u);
        EXPECT_EQ(player.posted(EVENT_SHOW_TIP_MSG).size(), levelUp ? 0u : 1u);
        EXPECT_EQ(player.node(kWin, "m_pExpLable")->isVisible(), levelUp);
    }
}

TEST(Victory, InTheGuideTheShowWaitsForTheReward) {
    Fighter player(BATTLE_KIND_GUIDE, 45);
    Game().m_GuideMode = true;
    player.win();
    EXPECT_FALSE(player.node(kWin, "m_pBgSprite")->isVisible());
    player.reply(PACK_GUIDE_BATTLE_INFO, R"({"code":1,"data":{"wood":12,"bonusGold":5}})");
    Post(EVENT_REMOVE_NET_INDICATOR);
    player.takeRewards();
    EXPECT_EQ(player.text("m_pBattleScoreOfWallLabel"), "90");
    EXPECT_EQ(player.text("m_pMucaiLable"), "12");
    EXPECT_TRUE(player.reads("元宝x5"));
    EXPECT_EQ(player.buttons(kWin), "+--");
    player.press(kWin, kHome);
    EXPECT_EQ(player.posted(EVENT_SHOW_BASE_SCENCE).size(), 1u);
    EXPECT_TRUE(player.posted(EVENT_CHECK_CLIENT_RES_VALID).empty());
}

TEST(Victory, AFailedGuideRewardEndsInATip) {
    for (const std::string text : {"<html>", "{}", R"({"code":1})", R"({"code":301})"}) {
        SCOPED_TRACE(text);
        Fighter player(BATTLE_KIND_GUIDE, 45);
        Game().m_GuideMode = true;
        player.win();
        player.reply(PACK_GUIDE_BATTLE_INFO, text);
        EXPECT_FALSE(player.screen("NetIndicator"));
        EXPECT_EQ(player.posted(EVENT_SHOW_TIP_MSG).size(), 1u);
        EXPECT_EQ(player.posted(EVENT_SHOW_ERROR_VIEW).size(), text.ends_with("301}") ? 1u : 0u);
    }
}

TEST(Defeat, AdvisesByRegionAndTellsOfANewLevelAndAchievements) {
    for (const int region : {2, 4, -1}) {
        Fighter player(BATTLE_KIND_NORMAL_STAGE, 45, {region == 2 ? 960.f : 1136.f, 640});
        Game().m_StageChapter = region;
        if (region == -1) Game().m_pAchievementInfo.Make().m_AchievementRewards = {{{1, 100}}};
        Game().m_LevelUp = region == 4;
        player.lose();
        EXPECT_EQ(player.screen("CCUpgradeLayer") != nullptr, region == 4);
        EXPECT_EQ(player.me.m_Hp, region == 4 ? 30 : 20);
        EXPECT_TRUE(player.reads("建议您返回家园升级龙骸"));
        EXPECT_EQ(player.reads("建议您返回家园升级中军帐"), region != 2);
        EXPECT_EQ(player.reads("建议您返回家园强化武魂"), region != 2);
        EXPECT_EQ(player.posted(EVENT_SHOW_HAVE_GIFT_LAYER).size(), region == -1 ? 1u : 0u);
        if (region > 0) player.savePicture("defeat-" + std::to_string(region));
    }
}

TEST(Defeat, EveryWayLeadsOnAndOnlyARetryNeedsStamina) {
    struct Case {
        int kind;
        bool guided;
        int stamina;
        const char* buttons;
        const char* pressed;
        EventId event;
    };
    for (const Case& c : {Case{2, false, kCost, "+++", kRetry, EVENT_RESET_BATTLE_SCENCE},
                          {3, false, 9, "+++", kRetry, EVENT_RESET_BATTLE_SCENCE},
                          {1, false, 4, "+++", kRetry, EVENT_SHOW_PLAYER_INFO_OPERATE_LAYER},
                          {7, false, 0, "+-+", kRetry, EVENT_SHOW_GGZJ_LAYER},
                          {1, false, 0, "+++", kHome, EVENT_SHOW_BASE_SCENCE},
                          {1, false, 0, "+++", kMap, EVENT_SHOW_WORLD_SCENCE},
                          {1, false, 0, "+++", "m_pMenuClose", EVENT_SHOW_WORLD_SCENCE},
                          {1, true, 0, "+-+", "m_pMenuClose", EVENT_SHOW_BASE_SCENCE},
                          {6, false, 0, "+--", "m_pMenuClose", EVENT_SHOW_BASE_SCENCE}}) {
        SCOPED_TRACE(std::to_string(c.kind) + c.pressed);
        Fighter player(c.kind, 48);
        Game().m_GuideMode = c.guided;
        player.me.m_Hp = c.stamina;
        player.lose();
        EXPECT_EQ(player.buttons(kLost), c.buttons);
        player.press(kLost, c.pressed);
        EXPECT_EQ(player.posted(c.event).size(), 1u);
        EXPECT_EQ(player.me.m_Hp, c.stamina);
        EXPECT_EQ(Game().m_StageDefId, 48);
    }
}
