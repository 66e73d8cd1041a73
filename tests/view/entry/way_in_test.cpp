#include <gtest/gtest.h>

#include <string>

#include "Classes/Common/ZBase64.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "Classes/records/ConstantInfo.h"
#include "Classes/records/PlayerData.h"
#include "Classes/view/entry/CCBeginLayer.h"
#include "tests/player/player.h"

using namespace ZR;

namespace {

constexpr const char* kBegin = "CCBeginLayer";
constexpr const char* kTitle = "CCLoginLayer";
constexpr const char* kNotice = "CCWebViewLayer";
constexpr const char* kServers = "CCPlayerServerLayer";
constexpr const char* kWindow = "MessageWindow";
constexpr const char* kTip = "CCTipLayer";
constexpr const char* kHome = "CCBaseBackLayer";

const std::string kBadNetwork = "网络不给力";

class WayIn : public testing::Test {
  protected:
    static Player::Options nineServers(ink::Size window = {1136, 640}) {
        Player::Options options;
        options.window = window;
        options.server.servers = 9;
        return options;
    }

    static bool waitForEvent(Player& player, EventId event) {
        return player.waitFor([&] { return !player.posted(event).empty(); });
    }

    static void start(Player& player) {
        player.launch();
        player.wait(3.6);  // the logo
        closeNotice(player);
    }
    static void returnToTitle(Player& player) {
        player.wait(0.5);  // for what pops up over a city that has just come
        Post(EVENT_SHOW_LOGIN_SCENCE);
        closeNotice(player);
    }
    // The title screen opens with it.
    static void closeNotice(Player& player) {
        ASSERT_TRUE(player.waitForScreen(kNotice));
        EXPECT_TRUE(player.screen(kTitle));
        player.wait(0.3);
        player.tap(kNotice, "m_pMenuClose");
        ASSERT_TRUE(player.waitUntilGone(kNotice));
    }

    static void openServers(Player& player) {
        player.wait(3.1);  // no second tap counts for three seconds
        player.tap(kTitle, "m_pSpriteEnterGame");
        ASSERT_TRUE(player.waitFor([&] {
            const ink::Node* window = player.node(kServers, "m_pBgSprite");
            return window && window->isVisible();
        }));
        player.wait(0.3);
    }

    // A tip that says so, and closes.
    static void readTip(Player& player, const std::string& text) {
        EXPECT_TRUE(player.waitFor([&] { return player.reads(text); })) << text;
        player.wait(0.3);
        player.tap(kTip, "m_pCloseMenu");
        EXPECT_TRUE(player.waitUntilGone(kTip));
    }
};

}  // namespace

// The whole road in all three windows. The pictures are for people to look at.
TEST_F(WayIn, LeadsFromTheLogoIntoTheChosenServer) {
    for (const ink::Size window : kAllWindows) {
        SCOPED_TRACE(window.width);
        Player player(nineServers(window));
        const auto save = [&](const char* what) {
            player.savePicture("entry-" + std::string(what) + "-" +
                               std::to_string(int(window.width)));
        };
        player.launch();
        ASSERT_TRUE(player.waitForScreen(kBegin));
        player.wait(1);
        save("0-logo");
        player.wait(2.6);
        ASSERT_TRUE(player.waitForScreen(kNotice));
        player.wait(0.3);
        save("1-notice");
        closeNotice(player);
        player.wait(6);
        save("2-title");

        openServers(player);
        save("3-servers");
        player.tapText("虎牢雪刃");
        ASSERT_TRUE(player.waitForScreen("CCSelectRoleLayer"));  // who has no role yet
        EXPECT_EQ(player.server.last("loginByThirdParty").text("userIdThirdParty"), "player");
        EXPECT_EQ(Game().m_pConstantInfo->m_ServerId, "3");
        player.wait(0.5);
        save("4-arrival");

        returnToTitle(player);
        openServers(player);
        save("5-servers-again");
    }
}

// The server refuses every request of a client whose clock has jumped since it got the constants.
TEST_F(WayIn, TheRoleChoiceAndTheRetryDialogLeadBackToAFreshLogin) {
    const std::tuple<const char*, const char*, const char*> cases[] = {
        {"new", "CCSelectRoleLayer", "m_pMenuBack"}, {"old", "CCReTryLayer", "m_pCloseMenu"}};
    for (const auto& [kind, screen, button] : cases) {
        SCOPED_TRACE(screen);
        Player::Options options = nineServers();
        options.server.newPlayers = kind;
        Player player(options);
        player.server.trouble("getUserInfoForHome", server::Trouble::code(101));
        start(player);
        for (const int login : {1, 2}) {
            openServers(player);
            player.tapText("虎牢雪刃");
            ASSERT_TRUE(player.waitForScreen(screen));
            EXPECT_EQ(player.server.count("getConstants"), login);
            player.wait(0.3);
            player.savePicture(std::string("entry-refused-") + kind);
            if (player.screen(kTip)) readTip(player, "");
            player.savePicture(std::string("entry-way-back-") + kind);
            player.tap(screen, button);
            closeNotice(player);
        }
    }
}

TEST_F(WayIn, ALateNoticeClosesOverTheSettings) {
    Player player;
    player.launch();
    player.enterCity();
    player.holdReplies();
    Post(EVENT_SHOW_LOGIN_ANNOUNCEMENT_LAYER);
    player.show(EVENT_SHOW_SET_INFO_LAYER);
    player.holdReplies(false);
    ASSERT_TRUE(player.waitForScreen(kNotice));
    player.wait(0.3);
    player.press(kNotice, "m_pMenuClose");
    EXPECT_FALSE(player.screen(kNotice));
    EXPECT_TRUE(player.screen("CCSetInfoLayer"));
}

TEST_F(WayIn, TheTitleSwitchesTheSoundAndTakesOneTapAtATime) {
    Player player;
    start(player);
    for (const float sound : {0.f, 1.f}) {
        player.tap(kTitle, "m_pMenuSound");
        EXPECT_EQ(KGameRoot::s_pUserDefault->GetFloatForKey("musicProgress"), sound);
        EXPECT_EQ(KGameRoot::s_pUserDefault->GetFloatForKey("soundProgress"), sound);
        EXPECT_EQ(player.node(kTitle, "m_pMenuItemSoundOn")->isVisible(), sound == 1);
    }
    EXPECT_TRUE(player.posted(EVENT_SDK_LOGIN).empty());
    player.tap(kTitle, "m_pSpriteEnterGame");
    player.tap(kTitle, "m_pSpriteEnterGame");
    EXPECT_EQ(player.posted(EVENT_SDK_LOGIN).size(), 1u);
}

TEST_F(WayIn, KnowsTheLastServerAndFetchesRulesForAnotherOrAfterAnExpiredRequest) {
    Player::Options options = nineServers();
    options.server.newPlayers = "old";
    Player player(options);
    start(player);
    openServers(player);
    player.tapText("虎牢雪刃");
    ASSERT_TRUE(player.waitForScreen(kHome));
    returnToTitle(player);
    openServers(player);
    player.tap(kServers, "m_pMenuChooseServer");
    ASSERT_TRUE(player.waitForScreen(kHome));
    EXPECT_EQ(player.server.count("getConstants"), 1);

    player.server.trouble("getUserInfo", server::Trouble::code(101));
    Post(EVENT_SHOW_ROLE_INFO_LAYER);
    returnToTitle(player);
    openServers(player);
    player.tap(kServers, "m_pMenuChooseServer");
    ASSERT_TRUE(player.waitForScreen(kHome));
    EXPECT_EQ(player.server.count("getConstants"), 2);

    returnToTitle(player);
    openServers(player);
    const ink::Node& table = *player.node(kServers, "m_pDownBox");
    player.drag(table.toWindow({300, 100}), table.toWindow({300, 300}));
    player.wait(1);
    player.tapText("赤壁夜火");  // alone in the last row
    ASSERT_TRUE(player.waitForScreen(kHome));
    EXPECT_EQ(player.server.count("getConstants"), 3);
    EXPECT_EQ(Game().m_pConstantInfo->m_ServerId, "1");
}

TEST_F(WayIn, TheStartScreenOffersAWayOnWhateverTheServerSays) {
    Player player;
    const auto trouble = [&](const std::string& reply) {
        player.server.trouble("checkVersion", {.reply = reply, .times = 1});
    };
    trouble("");
    player.launch();
    player.wait(3.6);
    ASSERT_TRUE(player.waitFor([&] { return player.reads(kBadNetwork); }));
    player.savePicture("entry-6-no-network");
    trouble(R"({"code":3})");
    player.tapText("重新加载");
    ASSERT_TRUE(
        player.waitFor([&] { return player.screen(kWindow) && !player.reads(kBadNetwork); }));
    trouble(R"({"code":1,"data":{"versionId":"1.1.0","msg":")" + ZBase64::Encode("新版本") +
            R"(","url":")" + ZBase64::Encode("http://orchard/qx") + R"("}})");
    player.tapText("重新加载");
    ASSERT_TRUE(player.waitFor([&] { return player.reads("新版本"); }));
    player.tapText("前往下载");
    EXPECT_EQ(player.posted(EVENT_DO_UPDATE_APP_PACKET).at(0).Text(0), "http://orchard/qx");
    EXPECT_TRUE(player.reads("http://orchard/qx"));
    player.savePicture("entry-7-newer-client");
}

TEST_F(WayIn, EachFailureOnTheTitleSaysSoAndLeavesAWayOn) {
    Player player(nineServers());
    start(player);
    player.wait(3.1);
    const server::Trouble nonsense{.reply = "<html>", .times = 1};
    player.server.trouble("getServerList", nonsense);
    player.tap(kTitle, "m_pSpriteEnterGame");
    readTip(player, kBadNetwork);
    EXPECT_FALSE(player.screen(kServers));
    player.wait(3.1);
    player.server.trouble("getServerList", {.reply = R"({"code":3,"data":{}})", .times = 1});
    player.tap(kTitle, "m_pSpriteEnterGame");
    readTip(player, "服务器正在维护");

    openServers(player);
    player.server.trouble("getConstants", nonsense);
    player.tapText("虎牢雪刃");
    ASSERT_TRUE(player.waitFor([&] { return player.reads("数据加载失败，请稍后重试！"); }));
    player.wait(0.3);
    player.savePicture("entry-8-no-rules");
    player.server.trouble("loginByThirdParty", {.reply = R"({"code":1})", .times = 1});
    player.tap(kWindow, "m_pOKMenu");
    readTip(player, kBadNetwork);

    openServers(player);
    player.tapText("虎牢雪刃");
    EXPECT_TRUE(waitForEvent(player, EVENT_SHOW_SELECT_ROLE_SCENCE));
}

TEST_F(WayIn, ReportsASkippedStepOfTheGuide) {
    Player player(nineServers());
    start(player);
    openServers(player);
    player.server.trouble(
        "loginByThirdParty",
        {.reply = R"({"code":1,"data":{"userId":"7","avatarId":2,"guideStep":15}})"});
    player.server.trouble("newBieGuideSkip", {.reply = R"({"code":1})"});
    player.tapText("虎牢雪刃");
    ASSERT_TRUE(waitForEvent(player, EVENT_SHOW_BASE_SCENCE));
    EXPECT_EQ(player.server.last("newBieGuideSkip").number("guideStep"), 16);
    EXPECT_EQ(Game().m_ReportedGuideSteps.size(), 16u);
}

TEST_F(WayIn, VersionsCompareFromLeftToRight) {
    const struct {
        const char* server;
        bool isNewer;
    } cases[] = {{"1.5.3", false}, {"1.5.4", true},  {"1.6.0", true},   {"2.0.0", true},
                 {"1.4.9", false}, {"0.5.9", false}, {"1.5.3.1", true}, {"1.5", false},
                 {"", false},      {"1.5.10", true}};
    for (const auto& [server, isNewer] : cases)
        EXPECT_EQ(CCBeginLayer::IsNewer(server, "1.5.3"), isNewer) << server;
}
