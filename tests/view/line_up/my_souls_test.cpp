#include "Classes/view/line_up/CCMySoulLayer.h"
#include "tests/random_player/entrances.h"
#include "tests/view/line_up/soul_screen.h"

using namespace ZR;
using server::Position;

namespace {

constexpr const char* kFrame = "CCAstrologyLayer";
constexpr const char* kScreen = "CCMySoulLayer";
constexpr const char* kPage = "getSoulInfoForJuXianZhuangByPage";
constexpr const char* kToBall = "supportSoulOrWareHouseSoulToSoul";

void openTab(Player& player) {
    player.show(EVENT_SHOW_ASTROLOGY_LAYER);
    player.tap(kFrame, "m_pCangMenu");
    player.wait(0.2);
}

const bool entrance = addEntrance(kScreen, [](Player&, server::Dice&) {
    Post(EVENT_SHOW_ASTROLOGY_LAYER);
    Post(EVENT_REMOVE_SOUL_INN_LAYER);
    Post(EVENT_SHOW_MY_SOUL_LAYER);
});

struct MySoulsTest : SoulScreenTest {
    MySoulsTest() : SoulScreenTest(kScreen) { openTab(player); }

    ink::Point at(int soul) const { return middleOf(head(soul)); }
    ink::Point ball(int number) const { return middleOf(node("m_pBall" + std::to_string(number))); }
    // In the last row, which is free; columns from 0.
    ink::Point freeAidPlace(int column) const {
        const ink::Point first = middleOf(node("m_pHead1"));
        return first + (middleOf(node("m_pHead2")) - first) * column +
               (middleOf(node("m_pHead3")) - first) * 2;
    }
    bool isAt(int soul, ink::Point place) const { return (at(soul) - place).length() < 0.1f; }
    void drag(ink::Point from, ink::Point to) {
        player.drag(from, to);
        player.wait(0.3);
    }
    void closeTip() {
        ASSERT_TRUE(player.screen("CCTipLayer"));
        player.screen("CCTipLayer")->removeFromParent();
    }
    void turn(float side) {
        player.press(middleOf(node("m_pPageNumber")) + ink::Point{68 * side, 0});
    }
};

}  // namespace

TEST_F(MySoulsTest, EveryDropExchangesTwoPlaces) {
    player.savePicture("my-souls");
    EXPECT_TRUE(player.reads("5~5"));
    const std::pair<int, int> drops[] = {{1, 6},  {2, 14}, {7, 3}, {15, 4},
                                         {8, 17}, {18, 9}, {1, 14}};
    for (const auto& [picked, target] : drops) {
        SCOPED_TRACE(picked);
        const ink::Point from = at(picked), to = at(target);
        const Position was = positionOf(picked), other = positionOf(target);
        drag(from, to);
        EXPECT_TRUE(isAt(picked, to) && isAt(target, from));
        EXPECT_EQ(positionOf(picked), other);
        EXPECT_EQ(positionOf(target), was);
    }
    drag(ball(5), freeAidPlace(4));
    const server::Strength sum = lineUpStrength(player.server.player());
    EXPECT_TRUE(player.reads("4~5"));
    EXPECT_TRUE(player.reads(std::to_string(sum.attackMin) + "~" + std::to_string(sum.attackMax)));
    drag(ball(5), at(19));  // an empty ball fetches a soul
    EXPECT_EQ(lineUp(), (Balls{{1, 6}, {2, 1}, {3, 7}, {4, 15}, {5, 19}}));
    EXPECT_TRUE(player.posted(EVENT_SHOW_SOUL_INFO_LAYER).empty());

    player.tap(kFrame, "m_pCangMenu");
    player.wait(0.2);
    EXPECT_EQ(headsOf(5).size(), 1u);
    EXPECT_TRUE(isAt(19, ball(5)));
}

TEST_F(MySoulsTest, BallsExchangeTheirSoulsAndTheNextDropFindsThem) {
    drag(ball(1), ball(2));
    drag(ball(4), freeAidPlace(3));
    drag(ball(5), freeAidPlace(4));
    const int moves = player.server.count("soulToSoul");
    drag(ball(4), ball(5));  // both are empty
    EXPECT_EQ(player.server.count("soulToSoul"), moves);
    drag(ball(4), ball(1));  // an empty one fetches a soul
    drag(ball(3), ball(5));
    drag(at(14), ball(2));
    EXPECT_EQ(lineUp(), (Balls{{2, 14}, {4, 2}, {5, 3}}));
    EXPECT_TRUE(isAt(14, ball(2)) && isAt(2, ball(4)) && isAt(3, ball(5)));
}

TEST_F(MySoulsTest, ARefusedDropIsTakenBack) {
    const ink::Point home = at(14);
    for (const ink::Point from : {home, ball(1)}) {
        player.server.trouble("*", {.refusal = 308, .times = 1});
        drag(from, ball(2));
        closeTip();
        EXPECT_TRUE(isAt(14, home) && isAt(1, ball(1)) && isAt(2, ball(2)));
        EXPECT_EQ(lineUp().at(2), 2);
    }
    drag(home, ball(2));
    EXPECT_EQ(lineUp().at(2), 14);
}

TEST_F(MySoulsTest, DropsThatSendNothing) {
    const auto requests = player.posted(EVENT_SHOW_NET_INDICATOR).size();
    const ink::Point home = at(6);
    for (const ink::Point to : {at(7), ball(1) + ink::Point{28, 0}, ball(1) + ink::Point{0, 30}}) {
        drag(home, to);
        EXPECT_TRUE(isAt(6, home));
    }
    drag(freeAidPlace(4), ball(1));

    const auto touch = ink::make<ink::Touch>(home);
    player.screen(kScreen)->ccTouchBegan(touch.get());
    touch->moveTo(ball(3));
    player.screen(kScreen)->ccTouchMoved(touch.get());
    EXPECT_TRUE(isAt(6, ball(3)));
    player.screen(kScreen)->ccTouchCancelled(touch.get());
    player.wait(0.2);
    EXPECT_TRUE(isAt(6, home));
    EXPECT_EQ(player.posted(EVENT_SHOW_NET_INDICATOR).size(), requests);

    player.tap(home);
    ASSERT_EQ(player.posted(EVENT_SHOW_SOUL_INFO_LAYER).size(), 1u);
    EXPECT_EQ(player.posted(EVENT_SHOW_SOUL_INFO_LAYER)[0].Text(0), "6");
}

TEST_F(MySoulsTest, TurnsPagesAndKeepsTheNumberTrue) {
    const ink::Point first = at(14), second = at(15);
    turn(-1);
    player.server.trouble(kPage, {.reply = R"({"code": 1})", .times = 1});
    turn(+1);
    EXPECT_TRUE(player.reads("1/4"));
    for (int i = 0; i < 4; ++i)
        turn(+1);
    EXPECT_TRUE(player.reads("4/4"));
    EXPECT_TRUE(headsOf(14).empty());
    EXPECT_TRUE(isAt(45, first));
    drag(first, ball(1));
    EXPECT_EQ(player.server.count(kPage), 4);  // whoever changes places moves nobody else
    drag(ball(2), second);
    EXPECT_EQ(lineUp().at(1), 45);
    EXPECT_TRUE(isAt(1, first) && isAt(2, second));
    turn(-1);
    EXPECT_TRUE(player.reads("3/4"));
}

TEST_F(MySoulsTest, LeafingSkipsNobodyWhenSomeHaveLeft) {
    for (int i = 0; i < 3; ++i)
        turn(+1);
    const ink::Point place = at(45);
    drag(place, freeAidPlace(0));
    EXPECT_TRUE(player.reads("4/4"));  // with room to put him back
    drag(freeAidPlace(0), place);
    EXPECT_TRUE(isAt(45, place));
    for (int i = 0; i < 3; ++i)
        turn(-1);
    drag(at(14), freeAidPlace(0));
    std::size_t seen = 0;
    for (int i = 0; i < 4; ++i) {
        for (const server::Soul& soul : soulsAt(player.server.player(), Position::Storehouse))
            seen += headsOf(soul.id).size();
        turn(+1);
    }
    EXPECT_EQ(seen, 30u);

    turn(-1);
    player.server.edit([](server::PlayerState& kept) { loseSoul(kept, 15); });
    turn(+1);  // to a page that has gone meanwhile
    EXPECT_TRUE(player.reads("3/3"));
}

TEST_F(MySoulsTest, TheGuideAllowsOneMoveAndEndsTheManor) {
    Game().m_GuideMode = true;
    const auto steps = player.posted(EVENT_GC_BEGIN_GUIDE).size();
    drag(at(7), ball(2));
    drag(at(6), ball(1));
    player.tap(at(6));
    EXPECT_EQ(player.server.count(kToBall), 0);
    EXPECT_TRUE(player.posted(EVENT_SHOW_SOUL_INFO_LAYER).empty());
    drag(at(6), ball(2));
    EXPECT_EQ(lineUp().at(2), 6);
    EXPECT_FALSE(player.screen(kFrame));
    EXPECT_EQ(player.posted(EVENT_GC_BEGIN_GUIDE).size(), steps + 1);
}
