#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <thread>

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/quorvel_sdk1.0.8/DataModels.h"
#include "Classes/quorvel_sdk1.0.8/JniLogic.h"
#include "Classes/quorvel_sdk1.0.8/qvl_EventSystem.h"
#include "Classes/records/ConstantInfo.h"
#include "Classes/records/PlayerData.h"
#include "Classes/services/desktop/DesktopSide.h"
#include "tests/platform/platform_game.h"
#include "tests/server/visitor.h"

using namespace ZR;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

const std::string kIndicatorOn = "5", kIndicatorOff = "6", kServerList = "175";
const std::string kNoNetwork = "1 网络不给力，请稍后重试!";

class Platform : public PlatformGame {};

// What the Java half hears while the desktop's one answers as ever.
class Eavesdropper : public DesktopSide {
  public:
    explicit Eavesdropper(std::vector<std::string>& heard) : m_Heard(heard) {}
    void cToJavaCallBack(const std::string& notify) override {
        m_Heard.push_back(notify);
        DesktopSide::cToJavaCallBack(notify);
    }

  private:
    std::vector<std::string>& m_Heard;
};

}  // namespace

TEST_F(Platform, LogsInThroughTheAccountServer) {
    Post(EVENT_SDK_LOGIN);
    ASSERT_TRUE(waitForEvent(kIndicatorOff));
    EXPECT_THAT(events(), ElementsAre("132", kIndicatorOn, kServerList, kIndicatorOff));
    EXPECT_EQ(Game().m_ThirdPartyUserId, "player");
    EXPECT_EQ(Game().m_ThirdPartyToken, "account-player");
    EXPECT_EQ(player.server.lastBody("LOGIN"),
              R"(key={"commandId":4097,"act":"LOGIN","channelUserid":"player",)"
              R"("channelUsername":"","password":"","appCode":"ORCHARD","channelCode":"QX",)"
              R"("version":"","token":"desktop","clientType":"Unknown"})");
    EXPECT_THAT(log, Not(HasSubstr("account-player")));
    EXPECT_THAT(log, Not(HasSubstr(R"("desktop")")));
}

TEST_F(Platform, NoReplyLeavesThePlayerLockedOut) {
    const std::vector<std::pair<server::Trouble, std::vector<std::string>>> cases = {
        {server::Trouble::code(1), {"1 账号或令牌无效，请重新登录", kIndicatorOff}},
        {{.reply = R"({"commandId":-2147479551,"errorMsg":"x","userid":"7"})"},
         {"1 x", kIndicatorOff}},
        {{.reply = R"({"commandId":2147487745,"errorCode":"0"})"}, {kNoNetwork, kIndicatorOff}},
        {{.reply = ""}, {kIndicatorOff, kNoNetwork}},
        {{.reply = R"({"commandId":0})"}, {kIndicatorOff, kNoNetwork}},
        {{.reply = R"({"commandId":2147487750,"errorCode":0})"}, {kIndicatorOff, kNoNetwork}},
        {{.reply = R"({"commandId":2147487746,"errorCode":0})"}, {kIndicatorOff}},
    };
    for (const auto& [trouble, expected] : cases) {
        SCOPED_TRACE(trouble.reply.value_or("refused"));
        player.server.trouble("LOGIN", trouble);
        forget();
        Post(EVENT_SDK_LOGIN);
        ASSERT_TRUE(waitForEvent(kIndicatorOff));
        std::vector<std::string> all{"132", kIndicatorOn};
        all.insert(all.end(), expected.begin(), expected.end());
        EXPECT_EQ(events(), all);
        EXPECT_EQ(Game().m_ThirdPartyUserId, "");
    }
}

TEST_F(Platform, PaysOnlyForOrdersThatTheBillingServerTook) {
    std::vector<std::string> heard;
    JavaSide::Set(std::make_unique<Eavesdropper>(heard));
    Post(EVENT_SDK_LOGIN);
    ASSERT_TRUE(waitForEvent(kIndicatorOff));
    Visitor visitor(player.server);
    visitor.login("player");
    const int gold = visitor.data("getUserGold").integer("userGold");
    Game().m_pPlayerData.Make().m_UserId = "10001";
    Game().m_pConstantInfo.Make().m_ServerId = "1";

    forget();
    Post(EVENT_SHOW_PAY_DETAIL_INFO, "gold\"60_6_10_3_60_card0815_cardsecret_1");
    ASSERT_TRUE(waitForEvent(kIndicatorOff));
    EXPECT_EQ(player.server.lastBody("CREATE"),
              R"(key={"commandId":4101,"act":"CREATE","userid":"player","roleid":"10001",)"
              R"("amount":3,"commodity":"60元宝","commodityId":"gold\"60","unitPrice":6,)"
              R"("money":18,"appCode":"ORCHARD","serverCode":"1","channelCode":"QX"})");
    EXPECT_EQ(heard.back(), R"({"notifyType":257,"notifyCode":0})");
    EXPECT_THAT(JniLogic::GetOrderParam(), HasSubstr(R"({"payOrderId":"QX)"));
    EXPECT_TRUE(player.waitFor([&] { return log.find("notifyType:263") != std::string::npos; }));
    EXPECT_THAT(log, Not(HasSubstr("card")));
    EXPECT_EQ(visitor.data("getUserGold").integer("userGold"), gold + 180);

    forget();
    player.server.trouble("CREATE", server::Trouble::code(7));
    Post(EVENT_SHOW_PAY_DETAIL_INFO, "gold30_3_5_1_30");
    ASSERT_TRUE(waitForEvent(kIndicatorOff));
    EXPECT_EQ(heard.back(), R"({"notifyType":257,"notifyCode":1})");
    EXPECT_EQ(events().back(), "1 平台繁忙，请稍后再试");
    EXPECT_EQ(JniLogic::GetOrderParam(),
              R"({"payOrderId":"","roleId":"10001","serverCode":"1","productId":"gold30",)"
              R"("productName":"30元宝","amount":1,"unitPrice":3,"totalMoney":3})");

    Post(EVENT_SHOW_PAY_DETAIL_INFO, "gold30_3_5_1");
    player.wait(0.02);
    EXPECT_EQ(player.server.count("CREATE"), 2);
    JavaSide::Set(std::make_unique<DesktopSide>());
}

TEST_F(Platform, JavaHandsOverOrdersAndNotifies) {
    EXPECT_EQ(JniLogic::GetInitInfo(),
              R"({"is_target_android":true,"m_platform_type":2,"m_platform_own_type":-1,)"
              R"("m_game_type":0,"m_execute_type":1,"m_orientation_type":0,"s_rotate_type":false,)"
              R"("cp_channel_id":3,"cp_channel_code":"QX"})");
    JniLogic::SetPayParam(
        R"({"roleId":7,"amount":2,"serverCode":"s","productId":"p","productName":"n",)"
        R"("unitPrice":0.5,"totalMoney":1234567})");
    EXPECT_EQ(JniLogic::GetOrderParam(),
              R"({"payOrderId":"","roleId":"","serverCode":"s","productId":"p",)"
              R"("productName":"n","amount":2,"unitPrice":0.5,"totalMoney":1.23457e+06})");

    forget();
    JniLogic::javaToCCallBack("no json");
    JniLogic::javaToCCallBack(R"({"notifyType":769,"notifyCode":7})");
    player.wait(0.04);
    EXPECT_THAT(events(), ElementsAre());
    std::thread([] { JniLogic::javaToCCallBack(R"({"notifyType":769,"notifyCode":0})"); }).join();
    player.wait(0.04);
    // The title screen opens and asks for its notice.
    EXPECT_THAT(events(), ElementsAre("108", "24", "147"));
}

TEST(PlatformRecords, TravelAsJson) {
    sp_platform::BillingCheckData order;
    order.cardInfo.cardNo = "123";
    order.cardInfo.cardType = sp_platform::CARD_TYPE_CU;
    EXPECT_THAT(WriteJson(order),
                testing::EndsWith(R"(,"cardInfo":{"cardType":"CU","cardValue":"","cardNo":"123",)"
                                  R"("cardPassword":"","reserved":""}})"));
    EXPECT_EQ(WriteJson(sp_platform::QueryResultOrder{.act = "a\n", .orderId = "QX\"1"}),
              R"({"commandId":4102,"act":"a\n","orderId":"QX\"1"})");
    sp_platform::ModefyUserInfoBean change;
    change.userName = "沙";
    EXPECT_EQ(WriteJson(change),
              R"({"commandId":0,"act":"","userId":"","userName":"沙","nickName":"","password":"",)"
              R"("email":""})");
    const auto reply = sp_platform::CreateBeanForJson<sp_platform::QueryResultOrderHandle>(
        ink::Json::parse(R"({"commandId":2147487750,"errorCode":0,"orderId":17})"));
    EXPECT_EQ(reply.orderId, "17");
    EXPECT_EQ(reply.commandId, -2147479546);
    const auto account = sp_platform::CreateBeanForJson<sp_platform::LoginCheckDataHandle>(
        ink::Json::parse(R"({"errorCode":0,"userId":"the channel's","userid":"7"})"));
    EXPECT_EQ(account.userid, "7");
}

TEST(PlatformEvents, AreDeliveredInOnePass) {
    http_net::qvl_EventSystem queue;
    std::string seen;
    queue.RegisterEvent(0, [&](const http_net::EVENT& event) {
        queue.PushEvent(1, "b", 2);
        seen += event.params.at(0);
    });
    queue.RegisterEvent(1, [&](const http_net::EVENT& event) { seen += event.params.at(1); });
    queue.PushEvent(0, "a");
    queue.PushEvent(2, "unknown");
    queue.ProcessEvent();
    EXPECT_EQ(seen, "a2");
}
