#include "Classes/kernel/Variables.h"
#include "Classes/records/PromptKinds.h"
#include "Classes/records/SoulInfo.h"
#include "tests/random_player/entrances.h"
#include "tests/view/strengthen/strengthen_stage.h"

using namespace ZR;

namespace {

using StrongFrameTest = StrengthenStage;

void wantStatues() {
    SetVariable("StoneStrong", 1);
}

Entrance byTab(const char* menu) {
    return [menu](Player& player, server::Dice&) {
        player.show(EVENT_SHOW_STRONG_LAYER);
        if (player.screen(kFrame)) player.tap(kFrame, menu);
    };
}

const bool entrances = addEntrance(kDragon, byTab("m_pDragonStrong_menu")) &&
                       addEntrance(kSouls, byTab("m_pWeaponStrong_menu")) &&
                       addEntrance(kBuild, byTab("m_pStoneCreateMenu")) &&
                       addEntrance(kStatues, byTab("m_pStoneStrong_menu"));

}  // namespace

TEST_F(StrongFrameTest, LevelsTheBoneOfTheTappedBallUp) {
    openFrame();
    EXPECT_TRUE(player.reads("花费84100铜钱对龙骸进行等级提升"));
    tapBall(3);
    player.wait(1);
    player.savePicture("strengthen-dragon-bone");
    const auto guideSteps = player.posted(EVENT_GC_BEGIN_GUIDE).size();
    const int money = me.m_Money;

    press("升  级");
    EXPECT_TRUE(player.reads("铜钱：72900"));
    EXPECT_EQ(player.posted(EVENT_TALKING_DATA_EVENT).back().Text(1), "龙骸升级事件触发_1");
    player.press(kStrongPrompt, "m_pOKMenu");
    EXPECT_EQ(me.m_Money, money - 72900);
    EXPECT_EQ(text("m_pDragonGradeNumber"), "28");
    EXPECT_EQ(digits(), "27");
    EXPECT_EQ(player.posted(EVENT_GC_BEGIN_GUIDE).size(), guideSteps + 1);
    player.wait(0.6);
    EXPECT_EQ(digits(), "28");

    player.tap(kFrame, "m_pMenuClose");
    EXPECT_TRUE(player.waitUntilGone(kFrame));
}

TEST_F(StrongFrameTest, TheLevelUpButtonPromptsByLevelAndCopper) {
    openFrame();
    const struct {
        int level, copper, prompt;
        ink::Color color;
    } cases[] = {
        {49, 300, STRONG_PROMPT_UPGRADE_DRAGON_BONE, {0, 255, 0}},
        {49, 299, STRONG_PROMPT_LACK_COPPER, ink::kRed},
        {50, 300, STRONG_PROMPT_DRAGON_BONE_MAX_LEVEL, {0, 255, 0}},
    };
    for (const auto& [level, copper, prompt, color] : cases) {
        me.m_Money = copper;
        player.reply(PACK_STRONG_DRAGON_INFO,
                     R"({"code":1,"data":{"money":300,"level":)" + std::to_string(level) + "}}");
        EXPECT_EQ(player.node(kDragon, "m_pDragon_UpTTF4")->color(), color);
        press("升  级");
        EXPECT_EQ(player.posted(EVENT_SHOW_STRONG_PROMPT_LAYER).back().Int(0), prompt);
        player.tap(kStrongPrompt, "m_pCloseMenu");
    }
}

TEST_F(StrongFrameTest, NoPromptNamesThePriceOfAnotherBall) {
    openFrame();
    for (const char* reply : {"oops", R"({"code":211})", R"({"code":1,"data":null})"}) {
        SCOPED_TRACE(reply);
        tapBall(1);
        answer("getUpgradeDragonBonePriceInfo", reply);
        tapBall(3);
        player.wait(0.3);
        if (player.screen("CCTipLayer")) closeTip();
        EXPECT_FALSE(player.reads("84100"));
        press("升  级");  // asks again
        EXPECT_FALSE(player.screen(kStrongPrompt));
        press("升  级");
        EXPECT_TRUE(player.reads("铜钱：72900"));
        player.press(kStrongPrompt, "m_pCloseMenu");
    }
}

TEST_F(StrongFrameTest, AFirstReplyThatShowsNothingClosesIt) {
    const struct {
        bool onStatues;
        const char* reply;
        bool hasTip;
    } cases[] = {
        {false, "oops", true},
        {false, R"({"code":1})", false},
        {true, R"({"code":211})", true},
        {true, "{}", false},
        {true, R"({"code":1,"data":{"pageStoneFighterInfo":[null]}})", false},
    };
    for (const auto& [onStatues, reply, hasTip] : cases) {
        if (onStatues) wantStatues();
        answer(onStatues ? "getStrengthenUserStoneInit" : "getUpgradeDragonBonePriceInfo", reply);
        openFrame();
        EXPECT_FALSE(player.screen(kFrame)) << reply;
        ASSERT_EQ(player.screen("CCTipLayer") != nullptr, hasTip) << reply;
        if (hasTip) closeTip();
    }

    openFrame();
    player.reply(PACK_STRONG_DRAGON_INFO, "{}");
    player.wait(0.3);
    EXPECT_TRUE(player.screen(kFrame));
}

TEST_F(StrongFrameTest, ATabWhoseFirstListWasRefusedAsksAgain) {
    const struct {
        const char* tab;
        const char* content;
        const char* act;
    } cases[] = {{"武魂强化", kSouls, "getSoulForStrengthen"},
                 {"石像打造", kBuild, "getUserSynthesisStoneInit"},
                 {"石像强化", kStatues, "getStrengthenUserStoneInit"}};
    for (const auto& [tab, content, act] : cases) {
        SCOPED_TRACE(tab);
        answer(act, R"({"code":3})");
        openTab(tab, content);
        closeTip();
        EXPECT_EQ(player.server.count(act), 1);
        openTab(tab, content);
        openTab(tab, content);
        EXPECT_EQ(player.server.count(act), 2);
    }
}

TEST_F(StrongFrameTest, OpensEmptyWithoutAnyDragonBone) {
    Game().m_DragonBoneInfos.clear();
    player.holdReplies();
    openFrame();
    EXPECT_FALSE(player.screen("NetIndicator"));
    press("升  级");
    EXPECT_FALSE(player.screen(kStrongPrompt));
}

TEST_F(StrongFrameTest, LockedBallsStayLockedAndTheFirstTabsLightTheColumn) {
    Game().m_DragonBoneInfos.resize(2);
    Game().m_SoulInfos.resize(1);
    wantStatues();
    openFrame();
    ASSERT_TRUE(player.screen(kStatues));
    const auto isLit = [&](const char* ball) {
        return player.node(kFrame, ball)->color() == ink::kWhite;
    };
    EXPECT_FALSE(isLit("m_pBall1"));
    openTab("武魂强化", kSouls);
    EXPECT_TRUE(isLit("m_pBall1"));
    EXPECT_FALSE(player.screen(kStatues));

    openTab("石像打造", kBuild);
    EXPECT_FALSE(player.node(kFrame, "m_pChain2")->isVisible());
    tapBall(2);
    tapBall(3);
    openTab("龙骸升级", kDragon);
    EXPECT_TRUE(isLit("m_pBall2"));
    EXPECT_EQ(sent("getUpgradeDragonBonePriceInfo", "dragonBoneId"), "2");
    EXPECT_FALSE(player.node(kFrame, "m_pChain1")->isVisible());
    EXPECT_TRUE(player.node(kFrame, "m_pChain2")->isVisible());

    const Screen* content = player.screen(kDragon);
    openTab("龙骸升级", kDragon);
    EXPECT_EQ(player.screen(kDragon), content);
    EXPECT_EQ(player.posted(EVENT_SHOW_STRONG_DRAGON_LAYER).size(), 1u);
    openTab("武魂强化", kSouls);
    player.savePicture("strengthen-empty-ball");
}
