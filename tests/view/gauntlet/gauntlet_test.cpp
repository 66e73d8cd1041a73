#include <gtest/gtest.h>

#include "Classes/Common/LookUpTools.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/ActivityInfo.h"
#include "Classes/records/SoulInfo.h"
#include "Classes/view/activity/CCActivityLayer.h"
#include "Classes/widgets/MessageWindow.h"
#include "server/rules/state.h"
#include "tests/player/player.h"
#include "tests/random_player/entrances.h"

using namespace ZR;

namespace {

constexpr const char* kStage = "CCGGZJLayer";
constexpr const char* kFinal = "CCGGZJWinLayer";
constexpr const char* kVictory = "CCBattleWinLayer";
constexpr const char* kDefeat = "CCBattleLostLayer";
constexpr const char* kFight = "guoGuanZhanJiangFightStage";
constexpr const char* kBadNetwork = "网络不给力，请稍后重试!";

// From the city over the activity bar.
void openGauntlet(Player& player, server::Gauntlet run) {
    player.server.edit([&](server::PlayerState& state) { state.gauntlet = run; });
    const ink::Sprite& bar = *KGlobalObject::Live<CCActivityLayer>()->GetActivityBg();
    player.press(ink::Point{10, bar.position().y});
    for (const ink::Ref<ink::Node>& child : bar.children()) {
        if (const ink::Node* icon = child->childByTag(ACTIVITY_GAUNTLET)) player.tap(*icon);
    }
    player.wait(0.5);
}

// The old hand, in the city.
class Runner : public Player {
  public:
    explicit Runner(ink::Size window = {1136, 640}) : Player(as("old", window)), me(enterCity()) {}

    void begin() { press(kStage, "m_pMenuBegin"); }
    // Fires, and answers with the screen that the battle ends on.
    std::string fight() {
        wait(2);
        tap(ink::Point{480, 320});
        if (!waitFor([&] { return screen(kVictory) || screen(kDefeat); })) return "";
        wait(0.3);
        return screen(kVictory) ? kVictory : kDefeat;
    }
    void goOnFromVictory() {
        waitFor([&] { return node(kVictory, "m_pChooseCardSprite")->opacity() > 0; });
        tap(kVictory, "m_pCard3");
        wait(1.1);
        press(kVictory, "m_pControlButtonGoBattle");
    }
    std::string stage() const { return text(kStage, "m_pPointsNumberLabel"); }

    PlayerData& me;
};

const bool entrances =
    addEntrance(kStage,
                [](Player& player, server::Dice& dice) {
                    openGauntlet(player, {dice.below(100), dice.chance(50)});
                }) &&
    addEntrance(kStage, [](Player&, server::Dice&) { Post(EVENT_SHOW_GGZJ_LAYER, 1); });

}  // namespace

TEST(GauntletScreens, TwoStagesInARowAndHome) {
    Runner player;
    openGauntlet(player, {});
    EXPECT_EQ(player.stage(), "1");
    EXPECT_EQ(player.server.count("getGuoGuanZhanJiangStageInfo"), 1);  // the bar's
    player.savePicture("gauntlet-first");
    for (const char* next : {"2", "3"}) {
        player.begin();
        ASSERT_EQ(player.fight(), kVictory);
        player.goOnFromVictory();
        EXPECT_EQ(player.stage(), next);
    }
    EXPECT_EQ(player.posted(EVENT_SHOW_BATTLE_SCENCE).size(), 1u);
    EXPECT_EQ(player.posted(EVENT_RESET_BATTLE_SCENCE).size(), 1u);
    player.savePicture("gauntlet-continued");
    player.tap(kStage, "m_pMenuClose");
    EXPECT_TRUE(player.waitForScreen("CCBaseBackLayer"));
}

TEST(GauntletScreens, ADefeatIsFoughtAgainForFiveGold) {
    Runner player({960, 640});
    player.me.m_Gold = 5;
    player.server.edit([](server::PlayerState& state) { state.purse.gold = 5; });
    openGauntlet(player, {.stageComplete = 98});
    for (const int soul : Game().m_pGGZJInfo->m_SoulIdList)
        EXPECT_TRUE(player.reads(Tools::GetWuhunNameByDefID(soul)));
    player.savePicture("gauntlet-960");
    player.begin();
    const auto askAfterDefeat = [&] {
        ASSERT_EQ(player.fight(), kDefeat);
        player.press(kDefeat, "m_pControlButtonPK");
        player.begin();
    };
    askAfterDefeat();
    player.savePicture("gauntlet-revival");
    player.tapText(kCaptionCancel);
    player.wait(0.5);
    EXPECT_EQ(player.me.m_Gold, 5);
    player.begin();
    player.tapText(kCaptionOK);
    askAfterDefeat();
    EXPECT_EQ(player.server.last(kFight).number("stageDefId"), 99);
    EXPECT_EQ(player.me.m_Gold, 0);
    EXPECT_EQ(player.server.player().purse.gold, 0);
    ASSERT_EQ(player.posted(EVENT_TALKING_DATA_PURCHASE).size(), 1u);
    EXPECT_EQ(player.posted(EVENT_TALKING_DATA_PURCHASE)[0].Text(0), "过关斬将_1_5");

    player.tapText(kCaptionOK);  // with an empty purse
    EXPECT_TRUE(player.waitUntilGone(kStage));
    EXPECT_EQ(player.posted(EVENT_SHOW_PAY_MSG).size(), 1u);
    EXPECT_EQ(player.posted(EVENT_RESET_BATTLE_SCENCE).size(), 1u);
}

TEST(GauntletScreens, AfterMidnightTheRevivalAskedForIsFree) {
    Runner player;
    openGauntlet(player, {.defeated = true});
    player.begin();
    player.server.edit([](server::PlayerState& state) { state.today.date = "yesterday"; });
    player.tapText(kCaptionOK);
    ASSERT_EQ(player.fight(), kVictory);
    EXPECT_EQ(player.me.m_Gold, player.server.player().purse.gold);
}

TEST(GauntletScreens, TheHundredthVictoryLeadsToTheFinalScreen) {
    Runner player({1024, 768});
    player.server.edit([](server::PlayerState& state) {
        for (server::Bone& bone : state.bones)
            bone.level = 999;
    });
    openGauntlet(player, {.stageComplete = 99});
    player.savePicture("gauntlet-1024");
    player.begin();
    ASSERT_EQ(player.fight(), kVictory);
    player.goOnFromVictory();
    for (const SoulInfo& soul : Game().m_SoulInfos)
        EXPECT_TRUE(player.reads(Tools::GetWuhunNameByDefID(soul.m_SoulDefId)));
    player.savePicture("gauntlet-final-1024");
    player.tap(kFinal, "m_pMenuClose");
    EXPECT_TRUE(player.waitForScreen("CCBaseBackLayer"));
    EXPECT_EQ(player.server.player().gauntlet.stageComplete, 100);
}

TEST(GauntletScreens, InTheCityTheFinalScreenOnlyStopsTheIconBlinking) {
    Runner player;
    openGauntlet(player, {.stageComplete = 100});
    player.savePicture("gauntlet-final");
    const ink::Sprite& bar = *KGlobalObject::Live<CCActivityLayer>()->GetActivityBg();
    EXPECT_TRUE(bar.childByTag(ACTIVITY_GAUNTLET));
    const std::size_t homecomings = player.posted(EVENT_SHOW_BASE_SCENCE).size();
    player.tap(kFinal, "m_pMenuClose");
    EXPECT_TRUE(player.waitUntilGone(kFinal));
    EXPECT_FALSE(bar.childByTag(ACTIVITY_GAUNTLET));
    EXPECT_EQ(player.posted(EVENT_SHOW_BASE_SCENCE).size(), homecomings);
}

TEST(GauntletScreens, AReplyThatLeavesNothingToShowClosesTheScreen) {
    struct Case {
        const char* reply;
        const char* tip;  // null: the stage is shown
    };
    Player player;
    player.logIn();
    player.holdReplies();
    const std::string refusal = Tools::GetErrorMessageTextByKey(301);
    for (const auto& [reply, tip] :
         {Case{"<html>", kBadNetwork}, Case{R"({"code":301})", refusal.c_str()},
          Case{R"({"code":1})", kBadNetwork},
          Case{R"({"data":{"soulIdList":[{},{},{},{},{},{},{}]}})", nullptr},
          Case{R"({"code":1})", nullptr}}) {
        SCOPED_TRACE(reply);
        const std::size_t tips = player.posted(EVENT_SHOW_TIP_MSG).size();
        Post(EVENT_SHOW_GGZJ_LAYER, 1);
        player.wait(0.1);
        player.reply(PACK_GGZJ_INFO, reply);
        player.wait(0.3);
        EXPECT_EQ(player.screen(kStage) == nullptr, tip != nullptr);
        ASSERT_EQ(player.posted(EVENT_SHOW_TIP_MSG).size(), tips + (tip != nullptr));
        if (tip) {
            EXPECT_EQ(player.posted(EVENT_SHOW_TIP_MSG).back().Text(0), tip);
        }
    }
}

TEST(GauntletScreens, NobodyFightsWithoutALineUp) {
    Runner player;
    openGauntlet(player, {.defeated = true});
    Game().m_SoulInfos.clear();
    player.begin();
    EXPECT_TRUE(player.reads("英雄！您还没有上阵武魂怎能冲锋杀敌?"));
    EXPECT_FALSE(player.reads(kCaptionCancel));
    EXPECT_TRUE(player.screen(kStage));
}
