#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/PayInfo.h"
#include "Classes/view/shop/CCPayLayer.h"
#include "Classes/widgets/KeyboardNotificationLayer.h"
#include "engine/log.h"
#include "engine/user_defaults.h"
#include "server/rules/player.h"
#include "tests/player/player.h"
#include "tests/random_player/entrances.h"

using namespace ZR;

namespace {

constexpr const char* kPay = "CCPayLayer";
constexpr const char* kVip = "CCVipLayer";
constexpr const char* kInput = "CCBuyInputLayer";
constexpr const char* kExchange = "CCMoneyExchangeLayer";

class Shopper : public Player {
  public:
    explicit Shopper(const char* kind = "new", ink::Size window = {1136, 640})
        : Player(as(kind, window)) {}

    PlayerData& me = enterCity();

    void logInAtPlatform() {
        ink::UserDefaults::instance().setText("channelAccount", "tester");  // who is in the city
        Post(EVENT_SDK_INIT);
        Post(EVENT_SDK_LOGIN);
        ASSERT_TRUE(waitForScreen("CCPlayerServerLayer"));
        screen("CCPlayerServerLayer")->removeFromParent();
    }
    // Counted from the top.
    void pressRecharge(int row, float x = 692) {
        tap(node(kPay, "m_pBgSprite")->toWindow({x, 399 - 69.3f * float(row)}));
        wait(0.1);
    }
    void enterCard(const std::string& number, const std::string& password) {
        tap(kInput, "m_pNameInputBgSprite");
        type(number);
        tap(kInput, "m_pPWDInputBgSprite");
        type(password);
    }
};

void chooseProduct(int index) {
    Game().m_PayInfos = {{"gold300", "", 300, 35, 30, 15}};
    Game().m_PayIndex = index;
}

const bool entrance = addEntrance(kInput, [](Player&, server::Dice&) {
    chooseProduct(0);
    Post(EVENT_SHOW_BUY_INPUT_LAYER);
});

}  // namespace

TEST(Shop, PayingRaisesGoldAndVipLevel) {
    Shopper player;
    player.logInAtPlatform();
    player.show(EVENT_SHOW_VIP_LAYER);
    EXPECT_TRUE(player.reads("0/100"));
    player.press(kVip, "m_pMenuPay");
    const int gold = player.me.m_Gold;

    player.pressRecharge(1, 400);
    EXPECT_TRUE(player.posted(EVENT_SHOW_PAY_DETAIL_INFO).empty());
    const std::size_t covers = player.posted(EVENT_SHOW_LOADING_LAYER).size();
    player.pressRecharge(1);
    EXPECT_EQ(player.posted(EVENT_SHOW_PAY_DETAIL_INFO).at(0).Text(0), "gold300_30_30_1_300");
    EXPECT_TRUE(player.waitFor([&] { return player.reads("VIP2"); }));
    EXPECT_EQ(player.me.m_Gold, gold + 300 + 15 + 20);
    EXPECT_EQ(player.posted(EVENT_SHOW_LOADING_LAYER).size(), covers);
    EXPECT_TRUE(player.waitFor([&] { return player.reads("VIP1"); }));  // in the top bar
    EXPECT_EQ(player.me.m_HpMax, server::staminaLimit(player.server.player()));

    player.wait(0.1);
    player.tap(kPay, "m_pMenuClose");
    player.wait(0.1);
    EXPECT_EQ(player.posted(EVENT_RESET_BASE_SCENCE).size(), 1u);
}

TEST(Shop, ADoubleClickPaysOnceAndALaterClickAgain) {
    for (const bool isBillingSlow : {false, true}) {
        Shopper player;
        player.logInAtPlatform();
        player.show(EVENT_SHOW_PAY_LAYER);
        const ink::Point recharge = player.node(kPay, "m_pBgSprite")->toWindow({692, 399});
        player.holdReplies(isBillingSlow);
        player.click(recharge);
        EXPECT_TRUE(player.screen("NetIndicator"));
        player.click(recharge);
        player.wait(0.1);
        player.click(recharge);
        player.wait(0.4);
        if (isBillingSlow) player.click(recharge);
        player.holdReplies(false);
        player.wait(0.4);
        EXPECT_EQ(player.server.count("CREATE"), 1) << isBillingSlow;
        player.click(recharge);
        player.wait(0.4);
        EXPECT_EQ(player.server.count("CREATE"), 2) << isBillingSlow;
    }
}

TEST(Shop, AnOrderWhoseReplyIsLostShowsItsGoldAfterTheTip) {
    Shopper player;
    player.logInAtPlatform();
    player.show(EVENT_SHOW_PAY_LAYER);
    const int gold = player.me.m_Gold;
    player.server.trouble("CREATE", {.isLost = true, .times = 1});
    player.pressRecharge(1);
    ASSERT_TRUE(player.waitForScreen("CCTipLayer"));
    player.wait(0.3);
    player.tap("CCTipLayer", "m_pCloseMenu");
    player.wait(1);
    EXPECT_FALSE(player.screen(kPay));
    EXPECT_GT(player.me.m_Gold, gold);
    EXPECT_EQ(player.me.m_Gold, player.server.player().purse.gold);
}

TEST(Shop, APaymentArrivesFarFromTheCityToo) {
    Shopper player;
    player.screen("CCBaseBackLayer")->removeFromParent();
    player.show(EVENT_SHOW_PAY_LAYER);
    player.server.edit([](server::PlayerState& kept) {
        kept.purse.gold = 7777;
        kept.vipLevel = 12;
    });
    player.show(EVENT_PAY_SUCESS_INFO);
    EXPECT_EQ(player.server.count("getUserGold"), 0);
    EXPECT_EQ(player.me.m_Gold, 7777);
    EXPECT_TRUE(player.reads("充值额度越高，越实惠！"));

    player.server.trouble("getPayMentPage", {.isLost = true, .times = 1});
    player.server.edit([](server::PlayerState& kept) { kept.purse.gold = 8888; });
    player.show(EVENT_PAY_SUCESS_INFO);
    player.tap("CCTipLayer", "m_pCloseMenu");
    player.wait(1);
    EXPECT_EQ(player.me.m_Gold, 8888);
}

TEST(Shop, APaymentIsSeenOnTheScreensThatCoverTheTopBar) {
    Shopper player("old");
    for (const auto& [event, screen] : {std::pair{EVENT_SHOW_PAY_LAYER, kPay},
                                        {EVENT_SHOW_TEAR_PACK_LAYER, "CCTearPackLayer"},
                                        {EVENT_SHOW_AUTO_MAT_LAYER, "CCAutoMatLayer"},
                                        {EVENT_SHOW_WORDS_WAR_LAYER, "CCWordsWarLayer"}}) {
        player.show(event);
        player.server.edit([](server::PlayerState& kept) { kept.purse.gold += 77; });
        player.show(EVENT_PAY_SUCESS_INFO);
        EXPECT_EQ(player.text(screen, "m_pOwnGoldLable"),
                  std::to_string(player.server.player().purse.gold))
            << screen;
        player.screen(screen)->removeFromParent();
    }
}

TEST(Shop, APaymentIsSeenOnTheScreenThatLedToIt) {
    Shopper player("old");
    player.server.edit([](server::PlayerState& kept) { kept.vipLevel = 1; });
    player.enterCity();
    player.show(EVENT_SHOW_ROLE_INFO_LAYER);
    player.show(EVENT_SHOW_TEAR_PACK_LAYER);
    player.show(EVENT_SHOW_PAY_LAYER);
    player.server.edit([](server::PlayerState& kept) {
        kept.purse.gold = 7777;
        kept.vipLevel = 5;
    });
    player.show(EVENT_PAY_SUCESS_INFO);
    EXPECT_EQ(player.text("CCRoleLayer", "m_pIngotNumber"), "7777");
    EXPECT_EQ(player.text("CCRoleLayer", "m_pVIPNumber"), "5");
    const std::string daily = player.text("CCTearPackLayer", "m_pRewardTip2Lable");
    EXPECT_EQ(player.text("CCTearPackLayer", "m_pRewardTip1Lable"),
              "你是VIP-5用户，每日登陆可获得:");
    player.screen("CCTearPackLayer")->removeFromParent();
    player.show(EVENT_SHOW_TEAR_PACK_LAYER);
    EXPECT_EQ(player.text("CCTearPackLayer", "m_pRewardTip2Lable"), daily);
}

TEST(Shop, TheGoldOfAPaymentIsNeverTakenForAHomeReply) {
    Shopper player;
    player.server.trouble("getUserGold", server::Trouble::code(100));
    player.show(EVENT_PAY_SUCESS_INFO);
    player.reply(PACK_BASE_HOME, R"({"code":1,"data":{"userGold":777}})");  // an older city's
    EXPECT_EQ(player.me.m_Gold, 777);
    EXPECT_TRUE(player.reads("777"));
    EXPECT_FALSE(player.screen("CCTipLayer") || player.screen("CCReTryLayer"));
}

TEST(Shop, ALaterPageReplacesTheListAndAnOrderNeedsAProductOfIt) {
    Shopper player;
    player.show(EVENT_SHOW_PAY_LAYER);
    player.pressRecharge(0);
    CCPayLayer& screen = *KGlobalObject::Live<CCPayLayer>();
    screen.RequestPayInfo(CCPayLayer::PAY_REQUEST_ORDER);
    player.wait(0.1);
    EXPECT_EQ(player.server.last("payMentByThirdParty").text("productId"), "gold60");
    EXPECT_NE(Game().m_PayOrderId, "");

    player.me.m_VipLevel = 12;
    player.server.trouble(
        "getPayMentPage",
        {.reply = R"({"data":{"productDefInfo":[{"originalPrice":1,"gold":9}]}})"});
    player.show(EVENT_PAY_SUCESS_INFO);
    EXPECT_TRUE(player.reads("1元=9"));
    EXPECT_TRUE(player.reads("充值额度越高，越实惠！"));
    EXPECT_FALSE(player.reads("6元=60") || player.reads("另送") || player.reads("RMB"));
    const std::size_t requests = player.posted(EVENT_SHOW_NET_INDICATOR).size();
    screen.RequestPayInfo(CCPayLayer::PAY_REQUEST_ORDER);
    player.wait(0.1);
    EXPECT_EQ(player.posted(EVENT_SHOW_NET_INDICATOR).size(), requests);
}

TEST(Shop, AFailedFirstReplyLeavesNoHiddenScreen) {
    Shopper player;
    for (const auto& [event, screen] : {std::pair{EVENT_SHOW_VIP_LAYER, kVip},
                                        {EVENT_SHOW_TEAR_PACK_LAYER, "CCTearPackLayer"},
                                        {EVENT_SHOW_PAY_LAYER, kPay}}) {
        for (const std::string reply : {"<html>", R"({"code":201})", R"({"code":3})", "{}"}) {
            if (screen == kPay && reply == "{}") continue;  // it takes that for a success
            player.server.trouble("*", {.reply = reply});
            player.show(event);
            EXPECT_FALSE(player.screen(screen) || player.screen("NetIndicator")) << screen << reply;
            ASSERT_TRUE(player.screen("CCTipLayer")) << screen << reply;
            player.screen("CCTipLayer")->removeFromParent();
        }
    }
}

TEST(Shop, TheVipScreenShowsProgressAndAllLevels) {
    Shopper player("old");
    player.server.edit([](server::PlayerState& kept) { kept.vipExp = 1265; });
    player.show(EVENT_SHOW_VIP_LAYER);
    EXPECT_TRUE(player.reads("1265/2000") && player.reads("74") && player.reads("VIP4"));
    player.tap(kVip, "m_pMenuClose");
    ASSERT_TRUE(player.waitUntilGone(kVip));

    player.server.edit([](server::PlayerState& kept) {
        kept.vipLevel = 12;
        kept.vipExp = 500000;
    });
    player.show(EVENT_SHOW_VIP_LAYER);
    EXPECT_FALSE(player.reads("再充值"));
    float filled = 0;
    for (const auto& child : player.node(kVip, "m_pBgSprite")->children()) {
        if (auto* bar = dynamic_cast<ink::ProgressBar*>(child.get())) filled = bar->percentage();
    }
    EXPECT_EQ(filled, 100);
    for (int i = 0; i < 6; ++i)
        player.drag({900, 200}, {200, 200});
    player.wait(1);
    player.savePicture("vip-highest");
    EXPECT_TRUE(player.reads("1.每日可购买体力14次\n2."));
}

TEST(Shop, ACardIsCheckedAndHandedOverUnlogged) {
    std::string log;
    Shopper player;
    chooseProduct(1);
    player.show(EVENT_SHOW_BUY_INPUT_LAYER);
    EXPECT_FALSE(player.screen(kInput));

    chooseProduct(0);
    player.show(EVENT_SHOW_BUY_INPUT_LAYER);
    ink::setLogListener([&](std::string_view line, bool) { log += line; });
    const struct {
        const char *number, *password;
        bool isNumberMissing;
    } faults[] = {{"", "x", true}, {"1 2", "x", false}, {"12", "", false}, {"12", "密", false}};
    for (const auto& fault : faults) {
        player.enterCard(fault.number, fault.password);
        player.press(kInput, "m_pControlButtonLogin");
        EXPECT_EQ(player.reads("充值卡号不能为空"), fault.isNumberMissing) << fault.number;
        player.press("MessageWindow", "m_pOKMenu");
    }
    const std::string password(40, 'p');
    player.enterCard("CARD8899", password + "more");
    player.savePicture("card-input");
    player.tap(kInput, "m_pControlButtonLogin");
    player.wait(0.1);
    ink::setLogListener({});
    ASSERT_EQ(player.posted(EVENT_SHOW_PAY_DETAIL_INFO).size(), 1u);
    EXPECT_EQ(player.posted(EVENT_SHOW_PAY_DETAIL_INFO)[0].Text(0),
              "gold300_30_35_1_300_CARD8899_" + password + "_30");
    EXPECT_FALSE(player.screen(kInput));
    EXPECT_THAT(log, testing::Not(testing::ContainsRegex("CARD8899|pppp")));
}

TEST(Shop, GoldBecomesCopperOnceTheServerAgrees) {
    Shopper player;
    player.show(EVENT_SHOW_MONEY_EXCHANGE_LAYER);
    const PlayerData before = player.me;
    player.tapText("27500");
    player.wait(0.3);
    EXPECT_TRUE(player.reads("确认使用50元宝兑换27500铜钱么？"));
    player.server.trouble("runMoneyExchange", server::Trouble::code(100));
    player.press("MessageWindow", "m_pOKMenu");
    player.screen("CCTipLayer")->removeFromParent();
    EXPECT_EQ(player.me.m_Gold, before.m_Gold);

    player.server.mend("runMoneyExchange");
    player.tap("MessageWindow", "m_pOKMenu");
    EXPECT_TRUE(player.waitUntilGone("MessageWindow"));
    EXPECT_EQ(player.me.m_Gold, before.m_Gold - 50);
    EXPECT_EQ(player.me.m_Money, before.m_Money + 27500);
    EXPECT_EQ(player.server.player().purse.money, player.me.m_Money);
    ASSERT_EQ(player.posted(EVENT_TALKING_DATA_PURCHASE).size(), 1u);
    EXPECT_EQ(player.posted(EVENT_TALKING_DATA_PURCHASE)[0].Text(0), "27500铜钱_1_50");

    player.server.trouble("runMoneyExchange", {.reply = R"({"code":1})", .times = 1});
    player.tapText("5000");
    player.wait(0.3);
    player.tap("MessageWindow", "m_pOKMenu");
    EXPECT_TRUE(player.waitUntilGone("MessageWindow"));
    EXPECT_EQ(player.me.m_Money, before.m_Money + 32500);

    player.tapText("650000");
    player.wait(0.3);
    player.tap("MessageWindow", "m_pOKMenu");
    EXPECT_TRUE(player.waitUntilGone(kExchange));
    EXPECT_EQ(player.posted(EVENT_SHOW_PAY_MSG).size(), 1u);
}

TEST(Shop, ItsScreensCanBeClosedInEveryWindow) {
    for (const ink::Size window : kAllWindows) {
        Shopper player("old", window);
        for (const auto& [event, screen] : {std::pair{EVENT_SHOW_VIP_LAYER, kVip},
                                            {EVENT_SHOW_PAY_LAYER, kPay},
                                            {EVENT_SHOW_MONEY_EXCHANGE_LAYER, kExchange}}) {
            player.show(event);
            player.savePicture(screen + ("-" + std::to_string(int(window.width))));
            player.tap(screen, "m_pMenuClose");
            EXPECT_TRUE(player.waitUntilGone(screen));
        }
        EXPECT_TRUE(player.posted(EVENT_RESET_BASE_SCENCE).empty());
    }
}

TEST(TextInput, LinedUpWithALabelItHandsOverWhatWasTyped) {
    struct Input : KeyboardNotificationLayer {
        Input() { addChild(m_pInputField = ink::TextField::create("卡号", "Helvetica", 24)); }
        std::string Subtitle() const override { return ""; }
        void OnClickTrackNode(bool isOnField) override {
            isOnField ? m_pInputField->attachToKeyboard() : m_pInputField->detachFromKeyboard();
        }
    };
    Player player;
    const auto input = ink::make<Input>();
    GameEventProcessCenter::g_pScene->addChild(input);
    std::string typed;
    input->SetFunctionHandler({input.get(), [&](std::string text) { typed = text; }});
    const auto panel = ink::Node::create();
    panel->setPosition(200, 100);
    const auto label = ink::Label::create("卡号", "Helvetica", 24);
    label->setPosition(100, 80);
    InitialTextInput(*input, *label, *panel);
    player.wait(0.1);

    player.tap(ink::Point{300, 230});
    player.type("abc");
    player.tap(ink::Point{300, 180});
    EXPECT_EQ(typed, "abc");
}
