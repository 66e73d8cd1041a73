#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/services/DeviceServices.h"
#include "Classes/services/desktop/CCWebViewLayer.h"
#include "server/rules/data.h"
#include "tests/player/player.h"

using namespace ZR;

namespace {

// A scene like the title screen's, with the platform started.
class DesktopViews : public testing::Test {
  protected:
    DesktopViews() {
        Post(EVENT_SDK_INIT);
        player.wait(0.1);
    }
    Player player;
};

}  // namespace

TEST_F(DesktopViews, AskForAnAccountAfterLoggingOut) {
    Post(EVENT_SDK_LOGOUT);
    ASSERT_TRUE(player.waitForScreen("CCWebViewLayer"));  // on the title screen
    player.wait(0.3);
    player.tap("CCWebViewLayer", "m_pMenuClose");
    Post(EVENT_SDK_LOGIN);
    ASSERT_TRUE(player.waitForScreen("CCChannelLoginLayer"));
    player.wait(0.5);
    player.savePicture("platform-login");
    player.tap("CCChannelLoginLayer", "m_pMenuClose");
    ASSERT_TRUE(player.waitUntilGone("CCChannelLoginLayer"));
    EXPECT_EQ(player.server.count("LOGIN"), 0);

    Post(EVENT_SDK_LOGIN);
    ASSERT_TRUE(player.waitForScreen("CCChannelLoginLayer"));
    player.wait(0.5);
    player.tap("CCChannelLoginLayer", "m_pAccountPlace");
    player.type("2");
    player.tap("CCChannelLoginLayer", "m_pMenuLogin");
    ASSERT_TRUE(player.waitFor([] { return Game().m_ThirdPartyUserId == "player2"; }));
    EXPECT_TRUE(player.waitUntilGone("CCChannelLoginLayer"));
    Post(EVENT_SDK_LOGIN);  // once known, the account is enough
    EXPECT_TRUE(player.waitFor([&] { return player.server.count("LOGIN") == 2; }));
}

TEST_F(DesktopViews, TheStoryEndsByItselfOrWithATap) {
    CCCGHelper::DoCG(CCCGHelper::START);
    ASSERT_TRUE(player.waitForScreen("CCVideoLayer"));
    player.wait(1);
    player.savePicture("platform-story");
    player.tap("CCVideoLayer", "m_pMenuSkip");
    player.wait(0.1);
    EXPECT_FALSE(player.screen("CCVideoLayer"));
    EXPECT_EQ(player.posted(EVENT_DO_CG_JUMP).size(), 1u);

    GameEventProcessCenter::SwitchToEmptyScene();
    CCCGHelper::DoCG(CCCGHelper::START);
    player.wait(17);
    EXPECT_FALSE(player.screen("CCVideoLayer"));
    EXPECT_EQ(player.posted(EVENT_DO_CG_OVER).size(), 1u);

    GameEventProcessCenter::SwitchToEmptyScene();
    CCCGHelper::DoCG(CCCGHelper::START);
    player.wait(1);
    CCCGHelper::DoCG(CCCGHelper::STOP);
    player.wait(17);
    EXPECT_EQ(player.posted(EVENT_DO_CG_OVER).size(), 1u);
}

TEST_F(DesktopViews, TheNoticeComesFromTheServerAndGoesWithTheServerList) {
    Post(EVENT_SHOW_LOGIN_ANNOUNCEMENT_LAYER);
    ASSERT_TRUE(player.waitForScreen("CCWebViewLayer"));
    player.wait(0.5);
    EXPECT_TRUE(player.reads("本周活动"));
    for (const char* hour : {"drinkFirstStartTime", "drinkSecondEndTime"})
        EXPECT_TRUE(player.reads(server::sample("constants")[hour].asString())) << hour;
    player.savePicture("platform-notice");
    player.tap("CCWebViewLayer", "m_pMenuClose");
    ASSERT_TRUE(player.waitUntilGone("CCWebViewLayer"));

    Post(EVENT_SHOW_LOGIN_ANNOUNCEMENT_LAYER);
    ASSERT_TRUE(player.waitForScreen("CCWebViewLayer"));
    Post(EVENT_SHOW_PLAYER_SERVER_LAYER);
    player.wait(0.1);
    EXPECT_FALSE(player.screen("CCWebViewLayer"));

    Post(EVENT_SHOW_LOGIN_ANNOUNCEMENT_LAYER);
    player.wait(0.02);
    GameEventProcessCenter::SwitchToEmptyScene();
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
    player.wait(0.1);
    EXPECT_FALSE(player.screen("CCWebViewLayer"));
}

TEST(WebPage, ReadsAsPlainLines) {
    EXPECT_EQ(ReadPage("<html><head><title>x</title></head><body class=a><h1>A &amp; B</h1>\n"
                       "<script>if (1<2) x='<p>';</script><style>p {}</style>"
                       "<p>one&nbsp;<b>two</b><br/>three</p><p>&nbsp;</p><ul>\n<li>四&#22235;</"
                       "li></ul>&lt;end"),
              (std::vector<PageLine>{{PageLine::Title, "A & B"},
                                     {PageLine::Text, "one two"},
                                     {PageLine::Text, "three"},
                                     {PageLine::Item, "四四"},
                                     {PageLine::Text, "<end"}}));
    EXPECT_TRUE(ReadPage("").empty());
}
