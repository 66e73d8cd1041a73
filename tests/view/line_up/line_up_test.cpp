#include "Classes/Common/LookUpTools.h"
#include "Classes/dispatch/BattleStart.h"
#include "Classes/view/line_up/CCSoulBallConfigLayer.h"
#include "tests/view/line_up/soul_screen.h"

using namespace ZR;
using server::Position;
using server::Trouble;

namespace {

constexpr const char* kScreen = "CCSoulBallConfigLayer";
constexpr const char* kList = "getSoulInfoForJuXianZhuang";
constexpr const char* kPage = "getSoulInfoForJuXianZhuangByPage";
constexpr const char* kToBall = "supportSoulOrWareHouseSoulToSoul";
constexpr const char* kToStore = "supportSoulAsWareHouseSoulReplaceSoul";

struct LineUpTest : SoulScreenTest {
    LineUpTest() : SoulScreenTest(kScreen) {}

    void open() {
        player.tap(ink::Point{150, 60});  // the bottom bar's strip
        player.wait(0.5);
    }
    void choose(int soul, const std::string& button) {
        player.tap(head(soul));
        player.wait(0.12);
        press("m_p" + button);
    }
    void expectTip(const char* text) {
        EXPECT_TRUE(player.reads(text)) << text;
        player.press("CCTipLayer", "m_pCloseMenu");
    }
    // Takes the balls from this one on away, with their souls.
    void lockFrom(int ball) {
        player.server.edit([ball](server::PlayerState& kept) {
            kept.level = 1;
            kept.exp = 0;
            kept.bones.resize(ball - 1);
            std::erase_if(kept.souls, [ball](const auto& soul) { return soul.ball >= ball; });
        });
        Game().m_DragonBoneInfos.resize(ball - 1);
        Game().m_SoulInfos.resize(ball - 1);
    }
};

}  // namespace

TEST_F(LineUpTest, AChangedLineUpFightsTheNextBattle) {
    open();
    player.savePicture("line-up");
    choose(2, "TopBtnToAid");
    choose(4, "TopBtnToStore");
    choose(5, "TopBtnToStore");
    EXPECT_EQ(positionOf(2), Position::Aid);
    EXPECT_EQ(positionOf(4), Position::Storehouse);

    choose(6, "LeftBtnToBattle");
    player.savePicture("line-up-choosing");
    const auto refreshes = player.posted(EVENT_UPDATE_BASE_INFO).size();
    press("m_pBall1");  // taken, so not marked
    press("m_pBall4");
    choose(14, "RightBtnToBattle");
    press("m_pBall2");
    EXPECT_EQ(player.posted(EVENT_UPDATE_BASE_INFO).size(), refreshes + 1);

    const int lists = player.server.count(kList);
    choose(1, "TopBtnReplace");
    player.savePicture("line-up-swapping");
    press("m_pBall4");
    EXPECT_EQ(player.server.count(kList), lists);
    EXPECT_EQ(lineUp(), (Balls{{1, 6}, {2, 14}, {3, 3}, {4, 1}}));
    EXPECT_EQ(head(6).GetOrderId(), 1);
    EXPECT_EQ(headsOf(6).size(), 1u);
    EXPECT_EQ(head(3).GetBgSprite()->children().size(), 2u);  // its name and one badge

    press("m_pMenuClose");
    EXPECT_FALSE(player.screen(kScreen));
    EXPECT_FALSE(player.reads("诸葛亮"));  // he has left the bar, too
    ASSERT_TRUE(
        StartStageBattle(BATTLE_KIND_NORMAL_STAGE, {.m_StageDefId = 1, .m_BackgroundId = 1}));
    ASSERT_TRUE(player.waitFor([] { return !Game().m_SoulDragonBoneDataMap.empty(); }));
    std::map<int, int> fighters;
    for (const auto& [key, ball] : Game().m_SoulDragonBoneDataMap) {
        if (ball.m_Side == SIDE_ATTACK) fighters[ball.m_OrderId] = ball.m_SoulDefId;
    }
    EXPECT_EQ(fighters, (std::map<int, int>{{1, 3}, {2, 63}, {3, 62}, {4, 60}}));
}

TEST_F(LineUpTest, AMenuHoldsTheScreenAndASoulThatWasLookedAtStays) {
    open();
    player.tap(head(14));
    player.wait(0.12);
    player.savePicture("line-up-menu");
    player.tap(head(6));
    press("m_pMenuClose");
    EXPECT_FALSE(node("m_pLeftMenu").isVisible());
    press("m_pRightBtnDetail");
    EXPECT_EQ(player.posted(EVENT_SHOW_SOUL_INFO_LAYER).back().Text(0), "14");
    EXPECT_EQ(player.posted(EVENT_SHOW_SOUL_INFO_LAYER).back().Text(1), "1");
    if (Screen* details = player.screen("CCSoulInfoLayer")) details->removeFromParent();
    EXPECT_EQ(head(14).scale(), 1);
    EXPECT_EQ(head(14).rotation(), 0);

    choose(6, "LeftBtnToStore");
    EXPECT_EQ(positionOf(6), Position::Storehouse);
    EXPECT_EQ(positionOf(14), Position::Storehouse);
    choose(15, "RightBtnToAid");
    EXPECT_EQ(positionOf(15), Position::Aid);
    EXPECT_EQ(positionOf(6), Position::Storehouse);
}

TEST_F(LineUpTest, EveryMenuFitsTheWindow) {
    open();
    const std::pair<int, std::string> taps[] = {{5, "Top"},    {6, "Left"},   {16, "Left"},
                                                {20, "Right"}, {35, "Right"}, {39, "Right"}};
    for (const auto& [soul, menu] : taps) {
        player.tap(head(soul));
        const ink::Rect box = node("m_p" + menu + "Menu").boundingBox();
        const ink::Rect window{{}, {1136, 640}};
        EXPECT_TRUE(window.contains(box.origin) &&
                    window.contains(box.origin + box.size.at({1, 1})))
            << soul;
        EXPECT_FALSE(box.contains(middleOf(head(soul)))) << soul;
        press("m_p" + menu + "BtnClose");
    }
}

TEST_F(LineUpTest, SaysWhyASoulCannotMove) {
    int twin = 0;
    player.server.edit([&](server::PlayerState& kept) {
        for (int i = 0; i < 6; ++i)
            twin = gainSoul(kept, 60).id;
    });
    open();
    choose(twin, "LeftBtnToBattle");
    expectTip("对不起！同样的武魂不可同时上阵。");
    choose(6, "LeftBtnToBattle");
    expectTip("上阵武魂已满，请先下阵");
    choose(14, "RightBtnToAid");
    expectTip("辅助区已满");
    player.server.trouble(kToStore, Trouble::code(861001));
    choose(6, "LeftBtnToStore");
    expectTip("仓库武魂已满");
    for (const int soul : {2, 3, 4, 5})
        choose(soul, "TopBtnToStore");
    choose(1, "TopBtnReplace");
    expectTip("没有武魂可以替换");
}

TEST_F(LineUpTest, ChoosingABallCanBeCancelledOrTriedAgain) {
    open();
    choose(2, "TopBtnToAid");
    choose(6, "LeftBtnToBattle");
    press("m_pMenuNextPage");
    EXPECT_EQ(player.server.count(kPage), 0);
    press("m_pBtnToBattleCancle");
    press("m_pBall2");
    EXPECT_EQ(player.server.count(kToBall), 0);

    for (const auto& [soul, then] : {std::pair{7, "m_pBtnToBattleCancle"}, {8, "m_pBall2"}}) {
        choose(soul, "LeftBtnToBattle");
        player.server.trouble(kToBall, {.refusal = 211, .times = 1});
        press("m_pBall2");
        expectTip("此物已不在囊中。");
        EXPECT_FALSE(lineUp().contains(2));
        press(then);
    }
    EXPECT_EQ(lineUp().at(2), 8);
}

TEST_F(LineUpTest, TurnsPagesAndDropsAfterAsking) {
    open();
    press("m_pMenuPrevPage");
    player.server.trouble(kPage, {.refusal = 3, .times = 1});
    press("m_pMenuNextPage");
    expectTip("服务器正在维护，请稍后再来。");
    press("m_pMenuNextPage");
    press("m_pMenuNextPage");
    EXPECT_EQ(player.server.count(kPage), 2);
    EXPECT_TRUE(player.reads("2 / 2"));
    EXPECT_TRUE(headsOf(14).empty());

    for (const char* answer : {"取  消", "确  定"}) {
        EXPECT_EQ(player.server.count("deleteSoul"), 0);
        choose(45, "RightBtnDrop");
        player.savePicture("line-up-drop");
        player.tapText(answer);
        player.wait(0.4);
    }
    EXPECT_EQ(player.server.last("deleteSoul").text("soulId"), "45");
    EXPECT_TRUE(player.reads("1 / 2"));
}

TEST_F(LineUpTest, LocksTellTheirConditionAndTheFifthIsBought) {
    lockFrom(3);
    open();
    player.savePicture("line-up-locked");
    press("m_pChain3");
    EXPECT_TRUE(player.reads("需要12等级开启此锁!"));
    EXPECT_FALSE(player.reads("确  定"));
    player.tap("MessageWindow", "m_pCloseMenu");

    const auto buyWith = [&](int gold) {
        player.server.edit([gold](server::PlayerState& kept) { kept.purse.gold = gold; });
        press("m_pChain5");
        player.tapText("确  定");
        player.wait(0.4);
    };
    buyWith(997);
    expectTip("您的元宝不足，是否需要充值?");
    buyWith(1000);
    EXPECT_EQ(me.m_Gold, 2);
    EXPECT_FALSE(node("m_pChain5").isVisible());
    choose(6, "LeftBtnToBattle");
    press("m_pBall5");
    EXPECT_EQ(lineUp().at(5), 6);
}

TEST_F(LineUpTest, AFailedFirstReplyClosesIt) {
    for (const char* reply :
         {"<html>", R"({"code": 201})", R"({"code": 861001})", R"({"code": 3})"}) {
        player.server.trouble(kList, {.reply = reply});
        player.show(EVENT_SHOW_SOUL_BALL_CONFIG_LAYER);
        EXPECT_FALSE(player.screen(kScreen)) << reply;
        ASSERT_TRUE(player.screen("CCTipLayer")) << reply;
        player.screen("CCTipLayer")->removeFromParent();
    }
}

TEST_F(LineUpTest, ClosesWhenTheListAfterAMoveFails) {
    int soul = 1;
    for (const char* reply : {"<html>", R"({"code": 3})", R"({"code": 1})",
                              R"({"code": 1, "data": {"supportSoulInfo": [null]}})"}) {
        SCOPED_TRACE(reply);
        open();
        player.server.trouble(kList, {.reply = reply, .times = 1});
        choose(soul, "TopBtnToAid");
        EXPECT_FALSE(player.screen(kScreen));
        ASSERT_TRUE(player.screen("CCTipLayer"));
        player.press("CCTipLayer", "m_pCloseMenu");
        EXPECT_FALSE(player.reads(Tools::GetWuhunNameByDefID(59 + soul)));  // on the bar
        ++soul;
    }
}

TEST_F(LineUpTest, SortsTheAidByStarsAndLeavesOutWhatHasNoPlace) {
    std::string souls = R"({"soulId": "100", "soulDefId": 1, "stars": 1})";
    for (int id = 101; id <= 115; ++id)
        souls += R"(, {"soulDefId": 2, "stars": 3, "soulId": ")" + std::to_string(id) + "\"}";
    player.server.trouble(kList, {.reply = R"({"data": {"supportSoulInfo": [)" + souls + "]}}"});
    open();
    EXPECT_EQ(head(101).GetSpriteNumber(), 0);
    EXPECT_EQ(head(115).GetSpriteNumber(), 14);
    EXPECT_TRUE(headsOf(100).empty());
}

TEST_F(LineUpTest, TheGuideLeadsAnAidSoulToTheSecondBallByHand) {
    open();
    choose(2, "TopBtnToStore");
    auto& screen = *KGlobalObject::Live<CCSoulBallConfigLayer>();
    Game().m_GuideMode = true;
    Game().m_GuideStep = 20;
    const auto steps = player.posted(EVENT_GC_BEGIN_GUIDE).size();
    const auto touchOn = [](const ink::Node* node) {
        return ink::make<ink::Touch>(middleOf(*node));
    };
    const auto feed = [&](ink::TouchDelegate& target, const ink::Ref<ink::Touch>& touch) {
        EXPECT_TRUE(target.ccTouchBegan(touch.get()));
        target.ccTouchEnded(touch.get());
        player.wait(0.3);
    };

    EXPECT_FALSE(screen.GC_TouchAidSoulRect(touchOn(screen.GetLeftPosHead2()).get()));
    EXPECT_TRUE(screen.GC_TouchAidSoulRect(touchOn(screen.GetLeftPosHead1()).get()));
    feed(screen, touchOn(screen.GetLeftPosHead1()));
    EXPECT_TRUE(screen.GC_TouchEndLeftMenuToBattleRect(touchOn(screen.GetLeftBtnToBattle()).get()));
    feed(*screen.GetLeftBtnToBattle(), touchOn(screen.GetLeftBtnToBattle()));
    EXPECT_TRUE(screen.GC_TouchBattelSoulRect2(touchOn(screen.GetBall2()).get()));
    feed(screen, touchOn(screen.GetBall2()));
    EXPECT_TRUE(player.server.last(kToBall).has("guideStep"));
    feed(*screen.GetMenuClose(), touchOn(screen.GetMenuClose()->children().at(0).get()));
    EXPECT_EQ(player.posted(EVENT_GC_BEGIN_GUIDE).size(), steps + 4);
    EXPECT_TRUE(lineUp().contains(2));
}
