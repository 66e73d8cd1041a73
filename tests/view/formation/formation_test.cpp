#include <gtest/gtest.h>

#include <set>

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/StoneSpriteInfo.h"
#include "Classes/records/UserGroundInfo.h"
#include "Classes/view/formation/CCPushStoneLayer.h"
#include "server/rules/statues.h"
#include "tests/player/player.h"

using namespace ZR;

namespace {

constexpr const char* kScreen = "CCPushStoneLayer";
constexpr const char* kPage = "getStoneFighterInfoByPage";

using Place = Formation::Place;

Place cell(int number) {
    return {false, number};
}
Place slot(int number) {
    return {true, number};
}

// The ids of the statues that are drawn at or below a node, and "weed" for each weed.
void collectGround(const ink::Node& node, std::multiset<std::string>& found) {
    if (auto* statue = dynamic_cast<const StoneStateSprite*>(&node))
        found.insert(statue->GetStoneId());
    if (dynamic_cast<const GroundInfor*>(&node) && node.childByTag(TAG_GROUND_WEED))
        found.insert("weed");
    for (const ink::Ref<ink::Node>& child : node.children())
        collectGround(*child, found);
}

// The old hand has statues 1 to 3 on cells 0 to 2, none on cell 3, a weed on cell 15, and statues
// 9 to 52 in store.
struct Drill {
    explicit Drill(const Player::Options& options = Player::as("old")) : player(options) {}

    void open() { player.show(EVENT_SHOW_PUSH_STONE_LAYER); }
    static CCPushStoneLayer& screen() { return *KGlobalObject::Live<CCPushStoneLayer>(); }
    static ink::Point middleOf(Place place) {
        const FormationBoard& board = screen().GetBoard();
        return (place.isStored ? board.GetStatueRect(place) : board.GetCellRect(place.number))
            .centre();
    }
    static std::string idAt(Place place) {
        const Formation::Statue* statue = screen().GetBoard().GetFormation().StatueAt(place);
        return statue ? statue->id : "";
    }
    void tap(Place place) { player.press(middleOf(place)); }
    void press(const char* member, const char* of = kScreen) { player.press(of, member); }
    void choose(Place place, const char* button) {
        tap(place);
        press(button);
    }
    bool shows(const char* member) const { return player.node(kScreen, member)->isVisible(); }
    std::size_t guideSteps() const { return player.posted(EVENT_GC_BEGIN_GUIDE).size(); }
    // Screen and server agree on every cell, and every statue is drawn on its own.
    void expectSameGround() {
        const server::PlayerState saved = player.server.player();
        for (int number = 0; number < kGroundCells; ++number) {
            const server::Statue* statue = statueAt(saved, server::Cell::numbered(number));
            ASSERT_EQ(idAt(cell(number)), statue ? std::to_string(statue->id) : "") << number;
            if (!statue) continue;
            const ink::Rect drawn = screen().GetBoard().GetStatueRect(cell(number));
            EXPECT_LT((drawn.centre() - middleOf(cell(number))).length(), 20) << number;
        }
    }

    std::multiset<std::string> onHomeMap() const {
        std::multiset<std::string> found;
        collectGround(*player.screen("CCBaseBackLayer"), found);
        return found;
    }

    Player player;
    PlayerData& me = player.enterCity();
};

struct FormationTest : testing::Test, Drill {};

}  // namespace

TEST_F(FormationTest, StatuesAreAddedReplacedSwappedAndHandedBackToTheCity) {
    open();
    player.savePicture("formation");
    choose(slot(1), "m_pControlButtonAdd");
    player.savePicture("formation-add");
    for (const Place noTarget : {cell(0), cell(15), slot(2)})
        tap(noTarget);
    press("m_pTurnRightItem");
    EXPECT_EQ(player.server.count("addStoneFighter") + player.server.count(kPage), 0);
    const std::size_t steps = guideSteps();
    tap(cell(3));
    EXPECT_GT(guideSteps(), steps);
    EXPECT_EQ(idAt(cell(3)), "10");
    EXPECT_EQ(idAt(slot(1)), "11") << "the others have moved up";
    EXPECT_FALSE(shows("m_pCancelItem"));

    choose(slot(7), "m_pControlButtonReplace");
    tap(cell(1));
    EXPECT_EQ(idAt(slot(7)), "2");
    choose(cell(0), "m_pControlButtonReplace");
    tap(cell(3));
    choose(cell(2), "m_pControlButtonReplace");
    tap(cell(2));
    EXPECT_EQ(idAt(cell(0)), "10");
    EXPECT_TRUE(player.posted(EVENT_SHOW_TIP_MSG).empty());
    expectSameGround();

    press("m_pControlButtonReturn");
    EXPECT_FALSE(player.screen(kScreen));
    EXPECT_EQ(Game().m_StoneSpriteInfos.size(), 9u);
    EXPECT_EQ(Game().m_pUserGroundInfo->m_Ground, "0_0_0_0_0_0_0_0_0_0_0_0_0_0_0_3_0_0");
    open();
    expectSameGround();
}

TEST(FormationWaysOut, TheHomeMapShowsTheNewGroundAtOnce) {
    for (const char* wayOut : {"m_pControlButtonReturn", "m_pCloseMenu"}) {
        SCOPED_TRACE(wayOut);
        Drill drill;
        EXPECT_EQ(drill.onHomeMap().count("weed"), 1u);
        drill.open();
        drill.tap(cell(15));
        drill.press("m_pOKMenu", "CCRemoveWeedLayer");
        drill.choose(slot(0), "m_pControlButtonAdd");
        drill.tap(cell(15));
        drill.choose(cell(0), "m_pControlButtonUnder");
        drill.choose(slot(1), "m_pControlButtonAdd");  // and left in the middle of it
        drill.press(wayOut);
        EXPECT_EQ(drill.onHomeMap(),
                  (std::multiset<std::string>{"2", "3", "4", "5", "6", "7", "8", "9"}));
        drill.open();
        drill.expectSameGround();
    }
}

TEST_F(FormationTest, AStoredStatueKnowsItsSlot) {
    player.server.edit([](server::PlayerState& saved) { saved.statues.resize(8 + 4); });
    open();
    choose(slot(1), "m_pControlButtonAdd");
    tap(cell(3));
    choose(cell(0), "m_pControlButtonUnder");
    EXPECT_EQ(idAt(slot(3)), "1");

    choose(slot(3), "m_pControlButtonDisCard");
    EXPECT_TRUE(player.reads("您是否要丢弃28级盾兵?"));
    player.tapText("取  消");
    player.wait(0.4);
    press("m_pControlButtonDisCard");
    player.tapText("确  定");
    player.wait(0.4);
    EXPECT_EQ(player.server.count("deleteStoneFighterId"), 1);

    choose(cell(1), "m_pControlButtonUnder");
    EXPECT_EQ(idAt(slot(0)), "9");
    EXPECT_EQ(idAt(slot(3)), "2");
    expectSameGround();
}

TEST_F(FormationTest, ARefusedDropIsTakenBack) {
    for (const char* command : {"addStoneFighter", "moveStoneFighter"})
        player.server.trouble(command, server::Trouble::code(5));
    open();
    struct Drop {
        Place statue;
        const char* button;
        Place target;
    };
    for (const Drop& drop : {Drop{slot(1), "m_pControlButtonAdd", cell(3)},
                             {slot(1), "m_pControlButtonReplace", cell(0)},
                             {cell(0), "m_pControlButtonReplace", cell(1)}}) {
        choose(drop.statue, drop.button);
        tap(drop.target);
        press("m_pCloseMenu", "CCTipLayer");
        EXPECT_EQ(idAt(slot(1)), "10");
        expectSameGround();
    }
}

TEST_F(FormationTest, ATakeOffOntoAFullPageAddsAPage) {
    player.server.edit([](server::PlayerState& saved) { saved.statues.resize(8 + 24); });
    open();
    choose(cell(1), "m_pControlButtonUnder");
    EXPECT_TRUE(player.reads("1/1")) << "it has room for 25";
    choose(cell(0), "m_pControlButtonUnder");
    EXPECT_FALSE(shows("m_pFunctionSpriteBg"));
    EXPECT_TRUE(player.reads("1/2"));
    press("m_pTurnRightItem");
    EXPECT_EQ(idAt(slot(0)), "1");
    expectSameGround();
}

TEST_F(FormationTest, LeafingSkipsNobodyWhenSomeHaveLeft) {
    player.server.edit([](server::PlayerState& saved) { saved.statues.resize(8 + 27); });
    open();
    choose(slot(0), "m_pControlButtonDisCard");
    player.tapText("确  定");
    player.wait(0.4);
    EXPECT_EQ(idAt(slot(24)), "34");
    press("m_pTurnRightItem");
    EXPECT_EQ(idAt(slot(0)), "35");
    choose(slot(0), "m_pControlButtonAdd");
    tap(cell(3));
    EXPECT_TRUE(player.reads("1/1")) << "the second page has gone";
    EXPECT_EQ(idAt(slot(24)), "34");
}

TEST_F(FormationTest, PagesTurnWithinTheirEndsAndStayWhenTheRequestFails) {
    open();
    const std::size_t nodes = screen().GetStoneBg()->children().size();
    press("m_pTurnLeftItem");
    player.server.trouble(kPage, {.reply = R"({"code": 1})", .times = 1});
    press("m_pTurnRightItem");
    EXPECT_TRUE(player.reads("1/2"));
    for (const char* arrow : {"m_pTurnRightItem", "m_pTurnLeftItem", "m_pTurnRightItem"}) {
        player.tap(kScreen, arrow);
        player.wait(0.04);  // the turn still runs
    }
    press("m_pTurnRightItem");
    EXPECT_EQ(player.server.count(kPage), 4);
    EXPECT_TRUE(player.reads("2/2"));
    EXPECT_EQ(idAt(slot(0)), "34");
    EXPECT_EQ(screen().GetStoneBg()->children().size(), nodes);
}

TEST_F(FormationTest, OnlyThePanelInFrontAnswers) {
    open();
    player.drag(middleOf(slot(0)), middleOf(slot(12)));
    EXPECT_FALSE(shows("m_pFunctionSpriteBg"));
    const auto pressTheOthers = [&] {
        for (const char* button : {"m_pCloseMenu", "m_pTurnRightItem"})
            press(button);
        player.press(screen().GetControlButtonReturn()->toWindow({75, 8}));
        ASSERT_TRUE(player.screen(kScreen));
        EXPECT_EQ(player.server.count(kPage), 0);
    };
    tap(cell(4));
    pressTheOthers();
    press("m_pControlButtonView");
    EXPECT_TRUE(player.reads(std::to_string(server::statueValues(7, 31).hp)));
    player.savePicture("formation-detail");
    pressTheOthers();
    tap(slot(0));
    press("m_pCloseDetailMenu");
    EXPECT_FALSE(shows("m_pFunctionSpriteBg"));
    press("m_pTurnRightItem");
    EXPECT_TRUE(player.reads("2/2"));

    choose(cell(0), "m_pControlButtonUnder");
    choose(slot(0), "m_pControlButtonView");
    player.tapText("强  化");
    EXPECT_TRUE(player.waitUntilGone(kScreen));
    EXPECT_EQ(player.posted(EVENT_SHOW_STRONG_LAYER).size(), 1u);
    open();
    expectSameGround();
}

// It lies over other statues, and hides.
TEST_F(FormationTest, FurtherClicksOnTheFunctionPanelReachNothingBeneath) {
    open();
    tap(cell(0));
    player.clickImpatiently();
    press("m_pControlButtonReplace");
    EXPECT_EQ(player.server.count("moveStoneFighter"), 0);
    EXPECT_TRUE(shows("m_pCancelItem"));
}

TEST_F(FormationTest, AWeedIsClearedAtThePriceShown) {
    open();
    const int money = me.m_Money;
    EXPECT_TRUE(player.reads("900铜钱开启"));
    player.drag(middleOf(cell(15)), middleOf(cell(3)));
    player.wait(0.4);
    EXPECT_EQ(player.posted(EVENT_SHOW_REMOVE_WEED_LAYER).at(0).Text(0), "0_15_3");
    press("m_pOKMenu", "CCRemoveWeedLayer");
    EXPECT_FALSE(player.reads("900铜钱开启"));
    EXPECT_EQ(me.m_Money, money - 900);
    EXPECT_EQ(player.server.player().purse.money, me.m_Money);

    choose(slot(0), "m_pControlButtonAdd");
    tap(cell(15));
    expectSameGround();
    press("m_pCloseMenu");
    EXPECT_EQ(Game().m_pUserGroundInfo->m_Ground.find('3'), std::string::npos);
}

TEST_F(FormationTest, AFirstReplyWithNothingToShowClosesIt) {
    std::size_t tips = 0;
    for (const char* reply : {"?", R"({"code": 100})", R"({"code": 1})", R"({"data": {}})",
                              R"({"code": 1, "data": {"pageStoneFighterInfo": [null]}})"}) {
        player.server.trouble("getStoneFighterInfo", {.reply = reply});
        open();
        EXPECT_FALSE(player.screen(kScreen)) << reply;
        EXPECT_EQ(player.posted(EVENT_SHOW_TIP_MSG).size(), ++tips) << reply;
    }
}

TEST_F(FormationTest, WhatHasNoPlaceIsLeftOut) {
    Game().m_pUserGroundInfo->m_Ground = "0_2_0_0";
    Game().m_StoneSpriteInfos[1].m_X = 4;  // would be cell 3
    player.server.trouble("getStoneFighterInfo", {.reply = R"({"code": 1, "data": {}})"});
    open();
    EXPECT_TRUE(player.reads("0铜钱开启"));
    EXPECT_EQ(screen().GetBoard().GetFormation().GetStatues(false).size(), 2u);
}

TEST(FormationWindows, TheFunctionPanelOpensBesideItsStatue) {
    for (const ink::Size window : kAllWindows) {
        Drill drill(Player::as("old", window));
        drill.open();
        for (const Place place : {slot(24), slot(0), cell(0), cell(14)}) {
            const ink::Point statue = drill.middleOf(place);
            drill.tap(place);
            const ink::Node& panel = *drill.player.node(kScreen, "m_pFunctionSpriteBg");
            const ink::Rect box = panel.toWindow().apply({{}, panel.contentSize()});
            EXPECT_EQ(box.intersection({{}, window}), box);
            EXPECT_FALSE(box.contains(statue));
            EXPECT_TRUE(box.intersects({statue.x - 70, statue.y, 140, 1}));
            drill.player.savePicture("formation-" + std::to_string(int(window.width)));
            drill.press("m_pControlButtonClose");
        }
    }
}

TEST_F(FormationTest, TheGuideLeadsThroughFourTaps) {
    player.server.edit([](server::PlayerState& saved) { loseStatue(saved, 5); });  // from cell 6
    std::erase_if(Game().m_StoneSpriteInfos,
                  [](const StoneSpriteInfo& info) { return info.m_StoneFighterId == "5"; });
    open();
    Game().m_GuideMode = true;
    const auto touchAt = [](ink::Point place) { return ink::make<ink::Touch>(place); };
    const auto touchOn = [&](const ink::Node& node) { return touchAt(node.toWindow({20, 20})); };
    for (const Place other : {slot(1), cell(0), cell(15)})
        EXPECT_FALSE(screen().ccTouchBegan(touchAt(middleOf(other)).get()));

    const auto statue = touchAt(middleOf(slot(0)));
    EXPECT_TRUE(screen().ccTouchBegan(statue.get()));
    EXPECT_TRUE(screen().GC_TouchEndStone1Rect(statue.get()));
    EXPECT_FALSE(screen().GC_TouchEndControlButtonAddRect(statue.get()));
    screen().ccTouchEnded(statue.get());

    const auto add = touchOn(*screen().GetControlButtonAdd());
    EXPECT_TRUE(screen().GetControlButtonAdd()->ccTouchBegan(add.get()));
    EXPECT_TRUE(screen().GC_TouchEndControlButtonAddRect(add.get()));
    EXPECT_FALSE(screen().GC_TouchEndStone1Rect(add.get()));
    screen().GetControlButtonAdd()->ccTouchEnded(add.get());

    EXPECT_FALSE(screen().ccTouchBegan(touchAt(middleOf(cell(3))).get()));
    const auto ground = touchAt(middleOf(cell(6)));
    EXPECT_TRUE(screen().ccTouchBegan(ground.get()));
    EXPECT_TRUE(screen().GetLeftChooseRect().contains(ground->location()));
    screen().ccTouchEnded(ground.get());
    Game().m_GuideMode = false;
    player.wait(0.3);
    EXPECT_EQ(idAt(cell(6)), "9");
    expectSameGround();

    const auto back = touchOn(*screen().GetControlButtonReturn());
    screen().GetControlButtonReturn()->ccTouchBegan(back.get());
    screen().GetControlButtonReturn()->ccTouchEnded(back.get());
    EXPECT_TRUE(player.waitUntilGone(kScreen));
}
