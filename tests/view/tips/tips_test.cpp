#include <gtest/gtest.h>

#include <vector>

#include "Classes/Common/Settings.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/kernel/GameEntry.h"
#include "Classes/widgets/MessageWindow.h"
#include "engine/window.h"
#include "tests/player/player.h"

using namespace ZR;

namespace {

constexpr ink::Point kCorner{60, 60};  // beside every message window

// A screen with a button in the corner, which may ask something as soon as it is there.
class Asker : public Screen {
  public:
    void Initialization() override {
        m_pMenu = ink::Menu::create({ink::MenuItemImage::create(
            "btn_9_normal.png", "btn_9_selected.png", {this, [this] { ++m_Taps; }})});
        m_pMenu->setPosition(kCorner);
        addChild(m_pMenu);
        m_Touches.Add(m_pMenu);
        ShowConfirmView(*this, "是否花费10元宝?", {this, [this] { ++m_Confirmed; }},
                        {this, [this] { ++m_Cancelled; }});
    }
    void Update(const std::string&) { m_HasReply = true; }
    bool Retry() override { return ++m_Retries > 0; }

    ink::Ref<ink::Menu> m_pMenu;
    int m_Taps = 0;
    int m_Confirmed = 0;
    int m_Cancelled = 0;
    int m_Retries = 0;
    bool m_HasReply = false;
};

constexpr PackId kFreePack{12};  // the game sends nothing under it

bool Register(const char* name, TouchStyle touch) {
    return RegisterScreen<Asker>({.name = name,
                                  .touch = touch,
                                  .replies = {{kFreePack, &Asker::Update}},
                                  .layout = kBuiltInCode});
}
const bool registered = Register("EarlyAsker", {.priority = TOUCH_GUIDE}) &&
                        Register("PlainAsker", {}) &&
                        Register("LateAsker", {.afterOwnMenus = true}) &&
                        Register("ShyAsker", {.priority = TOUCH_CITY, .swallows = false});

// Puts a screen of that name on the scene, without what the real one would do there.
struct Bare : Screen {};
template <class T = Bare>
T* stand(const char* name) {
    const ink::Ref<T> screen = ink::make<T>();
    screen->SetClass(name, {.priority = TOUCH_CITY});
    GameEventProcessCenter::g_pScene->addChild(screen);
    return screen.get();
}

// As fast as the game hears of it.
void tapTwice(const ink::Node& menu) {
    const ink::Point middle = middleOf(*menu.children().front());
    for (int i = 0; i < 2; ++i) {
        ink::TouchDispatcher::instance().press(middle);
        ink::TouchDispatcher::instance().release(middle);
    }
}

// The events so far that lead away from the scene.
std::vector<unsigned> waysOut(const Player& player) {
    std::vector<unsigned> ways;
    for (const EVENT& event : player.posted()) {
        switch (event.id) {
            case EVENT_SHOW_BASE_SCENCE:
            case EVENT_RESET_BASE_SCENCE:
            case EVENT_SHOW_WORLD_SCENCE:
            case EVENT_SHOW_LOGIN_SCENCE:
            case EVENT_GC_STOP_GUIDE:
            case EVENT_SHOW_PAY_LAYER:
            case EVENT_RE_RES_DOWNLOAD:
            case EVENT_SHOW_BEGIN_LAYER:
                ways.push_back(event.id);
        }
    }
    return ways;
}

}  // namespace

TEST(ConfirmView, IsModalOverScreensOfEveryPriorityAndActsOnce) {
    for (const char* name : {"EarlyAsker", "PlainAsker", "LateAsker", "ShyAsker"}) {
        SCOPED_TRACE(name);
        Player player;
        auto* asker = dynamic_cast<Asker*>(player.open(name));
        ASSERT_TRUE(asker);
        player.wait(0.3);
        player.tap(kCorner);
        EXPECT_EQ(asker->m_Taps, 0);
        player.tap("MessageWindow", "m_pOKMenu");
        player.tap("MessageWindow", "m_pOKMenu");
        player.tap("MessageWindow", "m_pCancelMenu");
        EXPECT_EQ(asker->m_Confirmed, 1);
        EXPECT_EQ(asker->m_Cancelled, 0);
        player.wait(0.2);
        EXPECT_FALSE(player.screen("MessageWindow"));
        player.tap(kCorner);
        EXPECT_EQ(asker->m_Taps, 1);
    }
}

TEST(Tips, EveryButtonLeadsWhereItSays) {
    constexpr int noBattle = 0;
    constexpr int stage = 1;
    constexpr int arena = 8;
    const std::vector<unsigned> login = {EVENT_SHOW_LOGIN_SCENCE, EVENT_GC_STOP_GUIDE};
    const struct {
        EVENT event;
        int battle;
        bool guide;
        const char* button;
        std::vector<unsigned> leadsTo;
    } cases[] = {
        {{EVENT_SHOW_TIP_MSG, {"text"}}, noBattle, false, "m_pCloseMenu", {}},
        {{EVENT_SHOW_TIP_MSG, {"text", "202"}}, noBattle, false, "m_pCloseMenu", {}},
        {{EVENT_SHOW_TIP_MSG, {"text", "-2"}}, noBattle, false, "m_pCloseMenu", {}},
        {{EVENT_SHOW_TIP_MSG, {"text", ServerReply::LOST}},
         noBattle,
         false,
         "m_pCloseMenu",
         {EVENT_RESET_BASE_SCENCE}},
        {{EVENT_SHOW_TIP_MSG}, stage, false, "m_pCloseMenu", {EVENT_SHOW_WORLD_SCENCE}},
        {{EVENT_SHOW_SYSTEM_MSG}, arena, false, "m_pCloseMenu", {EVENT_SHOW_BASE_SCENCE}},
        {{EVENT_SHOW_TIP_MSG, {"text", "104"}}, noBattle, false, "m_pOKMenu", login},
        {{EVENT_SHOW_TIP_MSG, {"text", "2"}}, stage, false, "m_pCloseMenu", login},
        {{EVENT_SHOW_TIP_MSG, {"text"}}, noBattle, true, "m_pCloseMenu", login},
        {{EVENT_SHOW_PAY_MSG}, noBattle, false, "m_pOKMenu", {EVENT_SHOW_PAY_LAYER}},
        {{EVENT_SHOW_PAY_MSG}, noBattle, false, "m_pCancelMenu", {}},
        {{EVENT_SHOW_REDOWNLOAD_CLIENT_RES}, stage, false, "m_pOKMenu", {EVENT_RE_RES_DOWNLOAD}},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(testing::Message() << "event " << test.event.id << ", " << test.button);
        Player player;
        if (test.battle != noBattle) stand("CCBattleLayer");
        Game().m_BattleType = test.battle;
        Game().m_GuideMode = test.guide;
        GameEventProcessCenter::ProcessEvent(test.event);
        player.wait(0.3);
        tapTwice(*player.node("CCTipLayer", test.button));
        player.wait(0.04);
        EXPECT_EQ(waysOut(player), test.leadsTo);
    }
}

TEST(Tips, ACancelledTouchLeavesTheButtonAlive) {
    Player player;
    player.show(EVENT_SHOW_TIP_MSG, "text");
    const ink::Point close =
        player.node("CCTipLayer", "m_pCloseMenu")->children().front()->toWindow({20, 20});
    ink::TouchDispatcher::instance().press(close);
    player.wait(0.02);
    ink::TouchDispatcher::instance().cancel();
    player.wait(0.3);
    EXPECT_TRUE(player.screen("CCTipLayer"));
    player.tap(close);
    player.wait(0.2);
    EXPECT_FALSE(player.screen("CCTipLayer"));
}

TEST(Tips, WithoutANetworkTheGameWaitsForOne) {
    Player player;
    Settings settings = Settings::Get();
    settings.network = "none";
    Settings::Use(settings);
    player.launch();  // there is no scene yet
    player.wait(0.3);
    player.tap("CCTipLayer", "m_pOKMenu");
    EXPECT_TRUE(waysOut(player).empty());
    settings.network = "connected";
    Settings::Use(settings);
    player.tap("CCTipLayer", "m_pOKMenu");
    EXPECT_EQ(waysOut(player), std::vector<unsigned>{EVENT_SHOW_BEGIN_LAYER});
}

TEST(NetIndicator, GoesWithTheReplyWhateverTheScreenMakesOfIt) {
    Player player;
    auto* asker = dynamic_cast<Asker*>(player.open("EarlyAsker"));
    Post(EVENT_SHOW_NET_INDICATOR);  // a second one takes the place of the first
    ServerRequest(kFreePack, LookUp("checkVersion")).Send();
    player.wait(0.02);
    player.tap("MessageWindow", "m_pOKMenu");
    EXPECT_EQ(asker->m_Confirmed, 0);
    ASSERT_TRUE(player.waitFor([&] { return asker->m_HasReply; }));
    EXPECT_FALSE(player.screen("NetIndicator"));
}

TEST(NetIndicator, TakesTouchesAtOnceButIsSeenOnlyAfterAMoment) {
    Player player;
    auto* asker = dynamic_cast<Asker*>(player.open("EarlyAsker"));
    player.wait(0.3);
    const auto middle = [] { return ink::Window::instance().snapshot().at({568, 320}); };
    const ink::Color before = middle();
    Post(EVENT_SHOW_NET_INDICATOR);
    player.wait(0.02);
    player.tap("MessageWindow", "m_pOKMenu");
    EXPECT_EQ(asker->m_Confirmed, 0);
    player.wait(0.08);
    EXPECT_EQ(middle(), before);
    player.wait(0.06);
    EXPECT_NE(middle(), before);
}

TEST(ReTryLayer, RepeatsWhatTheScreenBeneathAskedFor) {
    Player player;
    auto* home = stand<Asker>("Home");
    stand("Bar");  // has nothing to repeat
    Post(EVENT_SHOW_RETRY_LAYER);
    Post(EVENT_SHOW_RETRY_LAYER);
    player.wait(0.04);
    player.tap("CCReTryLayer", "m_pOKMenu");
    EXPECT_EQ(home->m_Retries, 1);

    Game().m_GuideMode = true;
    player.tap("CCReTryLayer", "m_pOKMenu");
    EXPECT_EQ(home->m_Retries, 1);
    EXPECT_EQ(waysOut(player),
              (std::vector<unsigned>{EVENT_SHOW_LOGIN_SCENCE, EVENT_GC_STOP_GUIDE}));
    EXPECT_FALSE(player.screen("CCReTryLayer"));
}
