#include "Classes/records/Buildings.h"

#include <gtest/gtest.h>

#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "Classes/records/ConstantInfo.h"
#include "Classes/records/HomeStatus.h"
#include "Classes/view/buildings/ProducingLayer.h"
#include "engine/control_button.h"
#include "engine/menu.h"
#include "engine/touch.h"
#include "tests/player/player.h"

using namespace ZR;

namespace {

constexpr const char* kMill = "CCBaimufangLayer";
constexpr const char* kShop = "CCWujinpuLayer";
constexpr const char* kCamp = "CCZizhongyingLayer";
constexpr const char* kHeadquarters = "CCZhongjunzhangLayer";

// A player who can pay for everything, before his town.
struct BuildingsTest : testing::Test {
    BuildingsTest() : me(player.logIn()) {
        me.m_Gold = me.m_Money = me.m_Wood = me.m_Mineral = 100000;
        ConstantInfo& rules = Game().m_pConstantInfo.Make();
        rules.m_BaimufangLevelLimit = rules.m_WujinpuLevelLimit = 10;
        rules.m_ZizhongyingLevelLimit = rules.m_ZhongjunzhangLevelLimit = 10;
    }

    bool isSeen(const char* building, const char* member) const {
        const ink::Node* node = player.node(building, member);
        return node && node->isVisible();
    }
    bool waitToSee(const char* building, const char* member) {
        return player.waitFor([&] { return isSeen(building, member); });
    }
    bool open(const char* building) {
        player.open(building);
        return waitToSee(building, "m_pBgSprite");
    }
    // The server tells this of the mill, whatever it is.
    bool openMill(const std::string& data) {
        player.server.trouble("getBaiMuFangInfo",
                              {.reply = R"({"code": 1, "data": {)" + data + "}}"});
        return open(kMill);
    }
    bool isEnabled(const char* building, const char* member) const {
        return dynamic_cast<ink::ControlButton&>(*player.node(building, member)).isEnabled();
    }
    ink::Rect boxOf(const char* screen, const char* member) const {
        const ink::Node* node = player.node(screen, member);
        if (dynamic_cast<const ink::Menu*>(node)) node = node->children().front().get();
        return node->toWindow().apply({{}, node->contentSize()});
    }
    std::vector<std::string> toldAnalytics(EventId event) const {
        std::vector<std::string> texts;
        for (const EVENT& told : player.posted(event))
            texts.push_back(told.Text(0));
        return texts;
    }

    Player player;
    PlayerData& me;
};

}  // namespace

// The ways through all four screens, and what they differ in.
TEST_F(BuildingsTest, AreUpgradedAndHurriedAlike) {
    struct Building {
        const char* screen;
        EventId opens;
        const char* upgrade;
        const char* question;
        const char* pressed;
        std::vector<std::string> purchases;
        bool toldOfQuestion;
    };
    const Building buildings[] = {
        {kMill,
         EVENT_SHOW_BAIMUFANG_LAYER,
         "upgradeForBaiMuFang",
         "元宝结束建筑冷却时间？",
         "百木坊升级事件触发",
         {"清除百木坊升级冷却时间_1_1", "花元宝强制升级百木坊_1_18"},
         false},
        {kShop,
         EVENT_SHOW_WUJINPU_LAYER,
         "upgradeForWuJinPu",
         "元宝结束建筑冷却时间？",
         "五金铺升级事件触发",
         {"清除五金铺升级冷却时间_1_1", "花元宝强制升级五金铺_1_18"},
         true},
        {kCamp,
         EVENT_SHOW_ZIZHONGYING_LAYER,
         "upgradeForZiZhongYing",
         "元宝结束升级冷却时间？",
         "辎重营升级事件触发",
         {"清除升级辎重营冷却时间_1_1", "花元宝强制升级辎重营_1_18"},
         true},
        {kHeadquarters,
         EVENT_SHOW_ZHONGJUNZHANG_LAYER,
         "upgradeForZhongJunZhang",
         "元宝结束建筑冷却时间？",
         "中军帐升级事件触发",
         {"清除中军帐升级冷却时间_1_1", "花元宝强制升级中军帐_1_36"},
         true},
    };
    for (const Building& building : buildings) {
        SCOPED_TRACE(building.screen);
        const auto heard = [&](EventId event, std::size_t before) {
            const std::vector<std::string> all = toldAnalytics(event);
            return std::vector<std::string>(all.begin() + long(before), all.end());
        };
        const std::size_t presses = toldAnalytics(EVENT_TALKING_DATA_EVENT).size();
        const std::size_t purchases = toldAnalytics(EVENT_TALKING_DATA_PURCHASE).size();
        me.m_Money = me.m_Wood = me.m_Mineral = 100000;
        GameEventProcessCenter::SwitchToEmptyScene();
        Post(building.opens);
        ASSERT_TRUE(waitToSee(building.screen, "m_pBgSprite"));

        player.tap(building.screen, "m_pControlButtonUpdate");
        ASSERT_TRUE(waitToSee(building.screen, "m_pUpdateBgSprite"));
        EXPECT_FALSE(isEnabled(building.screen, "m_pControlButtonUpdate"));
        player.tap(building.screen, "m_pUpdateQuickControlButton");
        EXPECT_TRUE(player.reads(std::string("是否花费1") + building.question));
        player.wait(0.3);
        player.tap("MessageWindow", "m_pOKMenu");
        ASSERT_TRUE(player.waitFor([&] { return !isSeen(building.screen, "m_pUpdateBgSprite"); }));
        EXPECT_TRUE(isEnabled(building.screen, "m_pControlButtonUpdate"));
        ASSERT_TRUE(player.waitUntilGone("MessageWindow"));

        me.m_Wood = 0;  // the materials lack: gold alone will do
        player.tap(building.screen, "m_pControlButtonUpdate");
        EXPECT_TRUE(player.reads("升级所需材料不足，是否花费"));
        player.wait(0.3);
        player.tap("MessageWindow", "m_pOKMenu");
        ASSERT_TRUE(waitToSee(building.screen, "m_pUpdateBgSprite"));

        ASSERT_TRUE(player.waitUntilGone("MessageWindow"));
        EXPECT_EQ(player.server.count(building.upgrade), 1);
        EXPECT_EQ(heard(EVENT_TALKING_DATA_EVENT, presses),
                  std::vector<std::string>(building.toldOfQuestion ? 2 : 1, building.pressed));
        EXPECT_EQ(heard(EVENT_TALKING_DATA_PURCHASE, purchases), building.purchases);
        player.tap(building.screen, "m_pMenuClose");
        EXPECT_TRUE(player.waitUntilGone(building.screen));
    }
}

TEST_F(BuildingsTest, YieldGoodsAndThenRest) {
    BuildStatusInfo& ready = Game().m_pBuildStatusInfo.Make();
    struct Building {
        const char* screen;
        int BuildStatusInfo::*isReady;
        int PlayerData::*stock;
        bool goldEndsTheRest;
    };
    for (const Building& building :
         {Building{kMill, &BuildStatusInfo::m_GetWoodStatus, &PlayerData::m_Wood, true},
          Building{kShop, &BuildStatusInfo::m_GetMineralStatus, &PlayerData::m_Mineral, true},
          Building{kCamp, &BuildStatusInfo::m_GetMoneyStatus, &PlayerData::m_Money, false}}) {
        SCOPED_TRACE(building.screen);
        ready.*building.isReady = 1;
        ASSERT_TRUE(open(building.screen));
        player.wait(0.3);
        player.tap(building.screen, "m_pGainControlButton");
        ASSERT_TRUE(waitToSee(building.screen, "m_pGainBgSprite"));
        const int stock = me.*building.stock;
        EXPECT_LT(stock, 100000);  // the server's figure
        EXPECT_EQ(ready.*building.isReady, 0);
        const ink::Node& panel = *player.node(building.screen, "m_pUpGradeBg");
        const std::size_t parts = panel.children().size();
        player.wait(2);
        EXPECT_EQ(panel.children().size(), parts - 2);  // the goods have risen and gone

        player.tap(building.screen, "m_pGainQuickControlButton");
        EXPECT_TRUE(player.reads("是否花费1元宝结束收取冷却时间？"));
        player.wait(0.3);
        const ink::Rect upgrade = boxOf(building.screen, "m_pControlButtonUpdate");
        for (const char* answer : {"m_pOKMenu", "m_pCancelMenu"})
            EXPECT_FALSE(boxOf("MessageWindow", answer).intersects(upgrade)) << answer;
        const int gold = me.m_Gold;
        player.tap("MessageWindow", "m_pOKMenu");
        ASSERT_TRUE(player.waitFor([&] { return me.m_Gold != gold; }));
        EXPECT_EQ(isSeen(building.screen, "m_pGainBgSprite"), !building.goldEndsTheRest);
        EXPECT_EQ(ready.*building.isReady, building.goldEndsTheRest ? 1 : 0);
        EXPECT_EQ(me.*building.stock > stock, !building.goldEndsTheRest);
        EXPECT_EQ(panel.children().size() == parts, !building.goldEndsTheRest);  // goods rise again
    }
    EXPECT_EQ(toldAnalytics(EVENT_TALKING_DATA_PURCHASE).size(), 2u);  // none for the camp's copper
}

TEST_F(BuildingsTest, CountTheirRestsDown) {
    ASSERT_TRUE(openMill(R"("cdEndTimeOfLevelUp": "2", "cdMaxEndTimeOfLevelUp": 8)"));
    const ink::Node& bar = *player.node(kMill, "m_pUpdateProgressSprite");
    EXPECT_EQ(bar.scaleX(), 0.25f);
    player.wait(1);
    EXPECT_EQ(player.text(kMill, "m_pUpdateTimeLable"), "0时0分1秒");
    player.wait(1);
    EXPECT_FALSE(isSeen(kMill, "m_pUpdateBgSprite"));

    ASSERT_TRUE(openMill(R"("cdEndTimeOfReceiving": 5)"));  // of unknown length
    EXPECT_EQ(player.node(kMill, "m_pGainProgressSprite")->scaleX(), 0);
}

// The one that was told before was for what was left of the rest before.
TEST_F(BuildingsTest, AskThePriceOfTheRestThatACollectionBegins) {
    ASSERT_TRUE(openMill(R"("cdEndTimeOfReceivingNeedGold": "77")"));
    player.wait(0.3);
    player.tap(kMill, "m_pGainControlButton");
    ASSERT_TRUE(waitToSee(kMill, "m_pGainBgSprite"));
    player.tap(kMill, "m_pGainQuickControlButton");
    EXPECT_TRUE(player.reads("是否花费1元宝结束收取冷却时间？"));
}

// When gold only shortens a rest, the bar of the headquarters begins anew.
TEST_F(BuildingsTest, GoOnWithAShortenedRest) {
    struct Building {
        const char* screen;
        const char* look;
        const char* hurry;
        float bar;
    };
    for (const Building& building :
         {Building{kMill, "getBaiMuFangInfo", "clearCoolingForBaiMuFang", 0.49f},
          Building{kHeadquarters, "getZhongJunZhangInfo", "clearCooling", 0.98f}}) {
        const auto tell = [&](const char* act, const std::string& data) {
            player.server.trouble(act, {.reply = R"({"code": 1, "data": {)" + data + "}}"});
        };
        tell(building.look, R"("cdEndTimeOfLevelUp": 90, "cdMaxEndTimeOfLevelUp": 100)");
        tell(building.hurry, R"("cdEndTimeOfLevelUp": 50, "userGold": 3)");
        ASSERT_TRUE(open(building.screen));
        player.wait(0.3);
        player.press(building.screen, "m_pUpdateQuickControlButton");
        player.tap("MessageWindow", "m_pOKMenu");
        ASSERT_TRUE(player.waitFor([&] { return me.m_Gold == 3; }));
        player.wait(1);
        const ink::Node& bar = *player.node(building.screen, "m_pUpdateProgressSprite");
        EXPECT_FLOAT_EQ(bar.scaleX(), building.bar);
        me.m_Gold = 100;
    }
}

TEST_F(BuildingsTest, ShowWhatTheNextLevelCosts) {
    me.m_Mineral = 80;
    me.m_Wood = 49;
    ASSERT_TRUE(openMill(R"("level": 9, "mineral": 80, "wood": 50, "money": 7)"));
    const ink::Color green{0, 255, 0};
    const ink::Color red{255, 0, 0};
    EXPECT_EQ(player.node(kMill, "m_pUpgradeCondition1Lable")->color(), green);
    EXPECT_EQ(player.node(kMill, "m_pUpgradeCondition2Lable")->color(), red);
    EXPECT_EQ(player.text(kMill, "m_pUpgradeCondition3Lable"), "7");

    // Wood that comes from elsewhere counts at once.
    me.m_Wood = 50;
    Post(EVENT_UPDATE_BASE_INFO);
    player.wait(0.02);
    EXPECT_EQ(player.node(kMill, "m_pUpgradeCondition2Lable")->color(), green);

    ASSERT_TRUE(openMill(R"("level": 10, "cdEndTimeOfLevelUp": 1)"));
    player.wait(3);
    EXPECT_TRUE(player.reads("恭喜你已满级!"));
    EXPECT_FALSE(isSeen(kMill, "m_pNextLevelBuildSprite"));
    EXPECT_FALSE(isSeen(kMill, "m_pUpgradeCondition1Lable"));
    EXPECT_FALSE(isEnabled(kMill, "m_pControlButtonUpdate"));
}

// Only the mill itself sees that there is too little gold for the end of a rest.
TEST_F(BuildingsTest, OfferGoldWhenThereIsTooLittle) {
    const std::string resting = R"("cdEndTimeOfLevelUp": 90, "cdEndTimeOfLevelUpNeedGold": "2")";
    for (const int gold : {2, 1}) {
        me.m_Gold = gold;
        ASSERT_TRUE(openMill(resting));
        player.wait(0.3);
        player.tap(kMill, "m_pUpdateQuickControlButton");
        EXPECT_EQ(player.screen("MessageWindow") != nullptr, gold == 2);
        EXPECT_EQ(player.posted(EVENT_SHOW_PAY_MSG).size(), gold == 2 ? 0u : 1u);
    }
}

// The guide presses "harvest" itself, and has the player upgrade the headquarters.
TEST_F(BuildingsTest, ReportTheGuidesStep) {
    Game().m_GuideMode = true;
    Game().m_GuideStep = 7;
    ASSERT_TRUE(open(kMill));
    dynamic_cast<ProducingLayer&>(*player.screen(kMill)).GCOnTouchGainControlButton();
    ASSERT_TRUE(waitToSee(kMill, "m_pGainBgSprite"));
    EXPECT_EQ(player.server.last("getWoodForBaiMuFang").number("guideStep"), 7);
    Game().m_GuideStep = 8;
    ASSERT_TRUE(open(kHeadquarters));
    player.wait(0.3);
    player.tap(kHeadquarters, "m_pControlButtonUpdate");
    ASSERT_TRUE(waitToSee(kHeadquarters, "m_pUpdateBgSprite"));
    EXPECT_EQ(player.server.last("upgradeForZhongJunZhang").number("guideStep"), 8);
}

// Whatever goes wrong, the player is told and gets on.
TEST_F(BuildingsTest, LockNobodyOut) {
    for (const char* trouble : {"nonsense", "empty", "205", "201"}) {
        SCOPED_TRACE(trouble);
        player.server.trouble("getBaiMuFangInfo", *server::Trouble::read(trouble));
        player.open(kMill);
        EXPECT_TRUE(player.waitUntilGone(kMill));
        EXPECT_FALSE(player.screen("NetIndicator"));
    }
    EXPECT_EQ(player.posted(EVENT_SHOW_TIP_MSG).size(), 3u);
    EXPECT_EQ(player.posted(EVENT_SHOW_PAY_MSG).size(), 1u);
    player.server.trouble("getBaiMuFangInfo", *server::Trouble::read("nodata"));
    EXPECT_TRUE(open(kMill));
    player.server.mend("getBaiMuFangInfo");

    // Opened twice, and two buttons pressed before the busy indicator is there.
    GameEventProcessCenter::SwitchToEmptyScene();
    Post(EVENT_SHOW_BAIMUFANG_LAYER);
    Post(EVENT_SHOW_BAIMUFANG_LAYER);
    ASSERT_TRUE(waitToSee(kMill, "m_pBgSprite"));
    player.wait(0.3);
    player.server.trouble("getWoodForBaiMuFang", *server::Trouble::read("nonsense"));
    for (const char* button : {"m_pGainControlButton", "m_pControlButtonUpdate"}) {
        const ink::Point place = middleOf(*player.node(kMill, button));
        ink::TouchDispatcher::instance().press(place);
        ink::TouchDispatcher::instance().release(place);
    }
    EXPECT_TRUE(player.waitFor([&] { return player.server.count("getWoodForBaiMuFang") > 0; }));
    EXPECT_TRUE(player.waitUntilGone("NetIndicator"));
    EXPECT_EQ(player.server.count("getWoodForBaiMuFang"), 1);
    EXPECT_EQ(player.server.count("upgradeForBaiMuFang"), 0);
}
