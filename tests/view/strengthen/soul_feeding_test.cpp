#include "Classes/records/SoulInfo.h"
#include "engine/menu.h"
#include "server/rules/line_up.h"
#include "server/rules/souls.h"
#include "tests/view/strengthen/strengthen_stage.h"

using namespace ZR;

namespace {

constexpr const char* kFeed = "upgradeSoulForStrengthen";

struct SoulFeedingTest : StrengthenStage {
    SoulFeedingTest() { openTab("武魂强化", kSouls); }

    bool canFeed() {
        return dynamic_cast<ink::Menu&>(*player.node(kSouls, "m_pWeaponStrongMenu")).isEnabled();
    }
};

}  // namespace

TEST_F(SoulFeedingTest, FeedsUpToFourAndPlaysEachLevel) {
    const std::string food =
        idOnCell(3) + "_" + idOnCell(0) + "_" + idOnCell(1) + "_" + idOnCell(2);
    for (const int index : {3, 0, 1, 2, 4})
        tapCell(index);
    EXPECT_NE(idOnCell(4), "");
    player.savePicture("strengthen-souls");

    answer(kFeed, R"({"code":1,"data":{"level":37,"hpMax":1200,"exp":1,"nextLevelExp":0}})");
    press("强  化");
    EXPECT_EQ(sent(kFeed, "eatSoulIdList"), food);
    EXPECT_EQ(sent(kFeed, "soulId"), "1");
    player.wait(1);
    EXPECT_EQ(digits(), "36");
    EXPECT_FALSE(canFeed());
    EXPECT_FALSE(player.reads("1200/1200"));
    player.wait(1);
    EXPECT_EQ(digits(), "37");
    EXPECT_TRUE(canFeed());
    EXPECT_TRUE(player.reads("1200/1200"));
    EXPECT_EQ(Game().m_SoulInfos[0].m_SoulId, "1");
}

TEST_F(SoulFeedingTest, AnotherBallEndsThePlay) {
    for (const int index : {16, 17, 18, 19})
        tapCell(index);
    press("强  化");
    ASSERT_GT(Game().m_SoulInfos[0].m_Level, 35);
    EXPECT_EQ(player.server.player().souls.size(), 41u);
    EXPECT_FALSE(canFeed());
    tapBall(5);
    player.wait(1.5);
    EXPECT_EQ(digits(), "33");
    EXPECT_TRUE(canFeed());
}

TEST_F(SoulFeedingTest, ChosenSoulsAreOnNoPageUntilTheyAreGivenBack) {
    const std::string seventh = idOnCell(7);
    const std::string second = idOnCell(2);
    tapCell(7);
    tapCell(2);
    press("取  消");
    EXPECT_EQ(idOnCell(2), seventh);
    EXPECT_EQ(idOnCell(7), second);

    const std::string next = idOnCell(1);
    tapCell(0);
    turn(1);
    EXPECT_TRUE(player.reads("2/2"));
    turn(1);
    EXPECT_EQ(sent("getSoulForStrengthenByPage", "pageId"), "2");
    turn(-1);
    EXPECT_EQ(idOnCell(0), next);
    EXPECT_EQ(idOnCell(19), "");
}

TEST_F(SoulFeedingTest, ThePageNumberIsThatOfThePageShown) {
    const std::string first = idOnCell(0);
    answer("getSoulForStrengthenByPage", R"({"code":1,"data":{"soul":[null]}})");
    turn(1);
    EXPECT_TRUE(player.reads("1/2"));
    EXPECT_EQ(idOnCell(0), first);

    // Feeding has left one page only.
    const auto children = player.node(kSouls, "m_pWeaponUpBg")->children().size();
    answer("getSoulForStrengthenByPage",
           R"({"code":1,"data":{"soul":[],"pageInfo":{"totalPages":1}}})");
    turn(1);
    turn(1);
    EXPECT_EQ(sent("getSoulForStrengthenByPage", "pageId"), "2");
    EXPECT_EQ(player.node(kSouls, "m_pWeaponUpBg")->children().size(), children);
}

TEST_F(SoulFeedingTest, AFeedingFillsThePageAndChangesWhoeverFoughtBesideTheFood) {
    turn(1);
    int brother = 0;  // of the first two souls of the line-up
    while (brother < PagedGrid::kCells && idOnCell(brother) != "16")
        ++brother;
    tapBall(4);
    tapCell(brother);
    turn(-1);
    const std::string third = idOnCell(3);
    for (const int index : {0, 1, 2})
        tapCell(index);
    press("强  化");
    EXPECT_EQ(idOnCell(0), third);
    EXPECT_NE(idOnCell(19), "");
    const server::PlayerState saved = player.server.player();
    for (const int i : {0, 1, 3})
        EXPECT_EQ(Game().m_SoulInfos[i].m_AttackMax, soulStrength(saved, saved.souls[i]).attackMax);
}

TEST_F(SoulFeedingTest, WarnsOfANoblerSoulUntilTheFingerLifts) {
    Game().m_SoulInfos[0].m_Stars = 0;
    const ink::Node& warning = *player.node(kSouls, "m_pWarningSprite");
    const ink::Point edge = cell(0) + ink::Point{0, 37};
    ink::TouchDispatcher::instance().press(edge);
    player.wait(0.2);
    EXPECT_EQ(warning.scale(), 1);
    player.savePicture("strengthen-warning");
    ink::TouchDispatcher::instance().release(edge + ink::Point{0, 5});
    player.wait(0.2);
    EXPECT_EQ(warning.scale(), 0);

    tapCell(0);
    EXPECT_NE(idOnCell(0), "");
}

TEST_F(SoulFeedingTest, RefusedFoodGoesBack) {
    const std::string first = idOnCell(0);
    tapCell(0);
    answer(kFeed, R"({"code":306})");
    press("强  化");
    EXPECT_EQ(idOnCell(0), first);
    closeTip();
    tapCell(0);
    press("强  化");
    EXPECT_EQ(sent(kFeed, "eatSoulIdList"), first);
    EXPECT_NE(idOnCell(0), first);
}

TEST_F(SoulFeedingTest, WhatAReplyLeavesOutIsNothing) {
    turn(1);
    answer("getSoulForStrengthen",
           R"({"code":1,"data":{"soulInfo":[{"soulId":"1","orderId":1,"level":9}]}})");
    for (const char* level : {"9", "35"}) {
        openTab("龙骸升级", kDragon);
        openTab("武魂强化", kSouls);
        EXPECT_EQ(digits(), level);
        EXPECT_EQ(player.reads("1/1"), level == std::string("9"));
    }

    const std::string first = idOnCell(0);
    tapCell(0);
    feedWithBareReply(PACK_STRONG_WEAPON_INFO);
    EXPECT_NE(idOnCell(0), first);
}

TEST_F(SoulFeedingTest, AFullyGrownSoulIsNotFed) {
    tapCell(0);
    SoulInfo& soul = Game().m_SoulInfos[0];
    soul.m_Level = 10 * soul.m_Stars;
    press("强  化");
    EXPECT_TRUE(player.reads("武魂已达到最高等级！"));
    player.tap(kStrongPrompt, "m_pOKMenu");
    --soul.m_Level;
    press("强  化");
    EXPECT_EQ(player.server.player().souls.size(), 44u);
}
