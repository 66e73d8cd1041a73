#include "server/rules/statues.h"

#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/records/PromptKinds.h"
#include "Classes/records/StoneStorage.h"
#include "tests/view/strengthen/strengthen_stage.h"

using namespace ZR;

namespace {

constexpr const char* kFeed = "upgradeStrengthenUserStoneFighter";

struct StatueBuildingTest : StrengthenStage {
    void keepStored(int count) {
        player.server.edit([count](server::PlayerState& state) {
            state.statues.clear();
            for (int i = 0; i < count; ++i)
                server::gainStatue(state, 4);
        });
    }
    void chooseKind(int kind) {
        const ink::Node& strip = *player.node(kBuild, "m_pDownBox");
        player.tap(strip.toWindow({101.f * float(kind) - 53, 48}));
        player.wait(0.1);
    }
    static const StoneCreateInfo& record() { return *Game().m_pStoneCreateInfo; }
};

struct StatueFeedingTest : StrengthenStage {
    StatueFeedingTest() { openTab("石像强化", kStatues); }

    std::string mainId() const { return idsAt(middleOf("m_pStoneSprite")); }
    void grow(int level) {
        tapCell(19);
        answer(kFeed,
               R"({"code":1,"data":{"exp":4,"hpMax":777,"level":)" + std::to_string(level) + "}}");
        press("强  化");
    }
};

}  // namespace

TEST_F(StatueBuildingTest, BuildsOnTheLastPageUntilAPieceIsMissing) {
    openTab("石像打造", kBuild);
    EXPECT_TRUE(player.reads("3/3"));
    chooseKind(2);
    player.savePicture("strengthen-building");
    chooseKind(3);
    press("打  造");
    EXPECT_EQ(player.server.player().statues.back().kind, 3);
    EXPECT_EQ(record().m_PageStoneFighterInfo.size(), 5u);
    EXPECT_EQ(record().m_StoneFighterPieceInfo[2].m_Amount, 1);

    const auto reports = player.posted(EVENT_TALKING_DATA_EVENT).size();
    press("打  造");
    EXPECT_TRUE(player.reads("石像碎片不足"));
    EXPECT_EQ(player.posted(EVENT_TALKING_DATA_EVENT).size(), reports);
}

TEST_F(StatueBuildingTest, TurnsToWhereTheNewStatueIs) {
    keepStored(20);
    openTab("石像打造", kBuild);
    press("打  造");
    EXPECT_TRUE(player.reads("2/2"));
    EXPECT_EQ(record().m_PageStoneFighterInfo.size(), 1u);

    turn(-1);
    answer("addNewStoneFighter", R"({"code":1,"data":{"pageStoneFighterInfo":[]}})");
    player.holdReplies();
    player.tapText("打  造");
    player.holdReplies(false);
    player.waitFor([&] { return player.reads("2/2"); });
    EXPECT_EQ(record().m_PageStoneFighterInfo.size(), 20u);  // the build's data is no page
    player.wait(0.3);
    EXPECT_EQ(record().m_PageStoneFighterInfo.size(), 1u);
    EXPECT_EQ(record().m_StoneFighterPieceInfo[1].m_Amount, 0);
}

TEST_F(StatueBuildingTest, TurnsToANewPageWhenTheLastIsFull) {
    keepStored(40);
    openTab("石像打造", kBuild);
    turn(-1);
    press("打  造");
    EXPECT_TRUE(player.reads("3/3"));
    EXPECT_EQ(record().m_PageStoneFighterInfo.size(), 1u);
}

TEST_F(StatueBuildingTest, TurnsToANewPageAlsoWhenNobodyHasCountedTheStatues) {
    std::string statues;
    for (int i = 0; i < PagedGrid::kCells; ++i)
        statues += (i ? "," : "") + std::string(R"({"stoneFighterDefId":4,"level":1})");
    std::string pieces;
    for (int i = 1; i <= kPiecesPerStatue; ++i)
        pieces += (i > 1 ? "," : "") + std::string(R"({"amount":1,"stoneFighterPieceDefId":)") +
                  std::to_string(i) + "}";
    answer("getUserSynthesisStoneInit", R"({"code":1,"data":{"pageStoneFighterInfo":[)" + statues +
                                            R"(],"stoneFighterPieceInfo":[)" + pieces + "]}}");
    openTab("石像打造", kBuild);
    press("打  造");
    EXPECT_EQ(sent("getStoneFighterOfNextPage", "pageId"), "2");
}

TEST_F(StatueBuildingTest, ABrokenFirstReplyDrawsNothing) {
    answer("getUserSynthesisStoneInit", R"({"code":1,"data":{"pageStoneFighterInfo":[null],
        "stoneFighterPieceInfo":[{"stoneFighterPieceDefId":1,"amount":77}]}})");
    openTab("石像打造", kBuild);
    EXPECT_FALSE(player.reads("77"));
}

TEST_F(StatueBuildingTest, AnotherKindIsNotBuiltByTheFormerOnesPieces) {
    openTab("石像打造", kBuild);
    answer("getStoneFighterPieceOfstoneFighterDefId", R"({"code":211})");
    chooseKind(2);
    player.wait(0.3);
    closeTip();
    press("打  造");
    EXPECT_EQ(player.server.count("addNewStoneFighter"), 0);
}

TEST_F(StatueBuildingTest, AReplyWithoutACodeCountsAsCodeZero) {
    openTab("石像打造", kBuild);
    answer("addNewStoneFighter", "{}");
    press("打  造");
    ASSERT_TRUE(player.screen("CCTipLayer"));
    EXPECT_EQ(player.posted(EVENT_SHOW_TIP_MSG).back().Text(1), "0");
}

TEST_F(StatueBuildingTest, APieceLeadsToPlunderFromLevelTen) {
    openTab("石像打造", kBuild);
    me.m_Level = 9;
    player.press(kBuild, "m_pStoneCreateSprite2");
    EXPECT_TRUE(player.reads("10级以后才可以进行碎片抢夺"));
    player.tap(kStrongPrompt, "m_pOKMenu");

    struct SnatchList : Screen {};
    const auto list = ink::make<SnatchList>();
    list->SetClass("CCChipSnatchLayer", {});
    GameEventProcessCenter::g_pScene->addChild(list);
    me.m_Level = 10;
    player.tap(kBuild, "m_pStoneCreateSprite2");
    EXPECT_TRUE(player.posted(EVENT_SHOW_CHIP_SNAT_LAYER).empty());
    list->removeFromParent();
    player.tap(kBuild, "m_pStoneCreateSprite2");
    EXPECT_EQ(player.posted(EVENT_SHOW_CHIP_SNAT_LAYER).at(0).Int(0), 2);
}

TEST_F(StatueFeedingTest, TheDraggedStatueEatsTheTappedOnes) {
    player.savePicture("strengthen-statues-empty");
    player.drag(cell(2), cell(9));
    player.wait(0.2);
    EXPECT_EQ(idOnCell(2), "11");
    makeMain(2);
    EXPECT_EQ(mainId(), "11");
    EXPECT_EQ(digits(), "15");
    tapCell(1);
    player.drag(cell(0), cell(0) + ink::Point{8, 0});  // too short for a drag
    player.wait(0.2);
    player.savePicture("strengthen-statues");

    press("强  化");  // levels 8 and 12 give 19 more
    EXPECT_EQ(sent(kFeed, "stoneFighterIdArr"), "10_9");
    tapCell(5);
    EXPECT_NE(idOnCell(5), "");
    player.wait(7);  // a second a level, but never longer than this
    EXPECT_EQ(digits(), "34");
    EXPECT_EQ(text("m_pStoneLevelNumber"), "15");
    player.wait(1);
    EXPECT_EQ(text("m_pStoneLevelNumber"), "34");
    tapCell(5);
    EXPECT_EQ(idOnCell(5), "");
}

TEST_F(StatueFeedingTest, ThePagesCloseTheGapsThatAFeedingLeaves) {
    turn(1);
    turn(1);
    EXPECT_TRUE(player.reads("3/3"));  // with four statues
    makeMain(0);
    for (const int index : {1, 2, 3})
        tapCell(index);
    turn(-1);
    const std::string second = idOnCell(1);
    tapCell(0);
    turn(1);
    press("强  化");
    EXPECT_TRUE(player.reads("2/2"));
    EXPECT_EQ(idOnCell(0), second);
}

TEST_F(StatueFeedingTest, ANewMainStatueDoesNotShowTheFormerOnesValues) {
    makeMain(0);
    answer("getUserStoneFighterInfo", R"({"code":211})");
    makeMain(1);
    EXPECT_EQ(text("m_pStoneHpNumber"), "");
    EXPECT_EQ(digits(), "");
}

TEST_F(StatueFeedingTest, RefusedFoodGoesBack) {
    makeMain(0);
    const std::string second = idOnCell(1);
    tapCell(1);
    answer(kFeed, R"({"code":306})");
    press("强  化");
    EXPECT_EQ(idOnCell(1), second);
}

TEST_F(StatueFeedingTest, WhatAReplyLeavesOutIsNothing) {
    makeMain(0);
    const std::string health = text("m_pStoneHpNumber"), second = idOnCell(1);
    tapCell(1);
    feedWithBareReply(PACK_STONE_STRONG_INFO);
    EXPECT_NE(idOnCell(1), second);
    EXPECT_EQ(text("m_pStoneHpNumber"), health);
    player.reply(PACK_STONE_STRONG_INFO, R"({"code":1,"data":{"pageInfo":{"totalPages":1}}})");
    EXPECT_TRUE(player.reads("1/1"));
}

TEST_F(StatueFeedingTest, AFormerMainStatueTakesTheCellItMovesTo) {
    makeMain(0);
    turn(1);
    const std::string first = idOnCell(0);
    makeMain(5);
    EXPECT_EQ(idOnCell(5), "9");
    tapCell(5);
    press("取  消");
    EXPECT_EQ(idOnCell(5), "9");
    EXPECT_EQ(idOnCell(0), first);
}

TEST_F(StatueFeedingTest, APageThatArrivesEndsTheDrag) {
    turn(1);
    ink::TouchDispatcher& finger = ink::TouchDispatcher::instance();
    finger.press(cell(2));
    for (const int index : {1, 0}) {
        finger.move(cell(index));
        player.wait(0.05);
    }
    player.reply(PACK_STONE_STRONG_INFO, R"({"code":1,"data":{"pageStoneFighterInfo":[
        {"stoneFighterId":"77","stoneFighterDefId":1,"level":1}]}})");
    player.wait(0.2);
    finger.release(cell(0));
    player.wait(0.2);
    EXPECT_EQ(idOnCell(0), "77");
}

TEST_F(StatueFeedingTest, ALevelThatIsNoGainIsShownAtOnce) {
    for (const int level : {3, 2'000'000'000}) {
        openTab("龙骸升级", kDragon);
        openTab("石像强化", kStatues);
        makeMain(0);
        grow(level);
        EXPECT_EQ(text("m_pStoneHpNumber"), "777");
        tapCell(1);
        EXPECT_EQ(idOnCell(1), "");
    }
    press("强  化");
    EXPECT_TRUE(player.reads("该石像已满级"));
}

TEST_F(StatueFeedingTest, TheGuideLetsOnlyTheFirstBeDragged) {
    Game().m_GuideMode = true;
    player.drag(cell(1), middleOf("m_pStoneSprite"));
    player.wait(0.2);
    EXPECT_EQ(mainId(), "");
    player.holdReplies();
    makeMain(0);
    EXPECT_EQ(mainId(), "9");
}
