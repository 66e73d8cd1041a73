#include <gtest/gtest.h>

#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/kernel/Post.h"
#include "engine/menu.h"
#include "tests/player/player.h"

using namespace ZR;

namespace {

// A dialog with one button, modal and in front of its own menu.
class Dialog : public Screen {
  public:
    void Initialization() override {
        m_pMenu = ink::Menu::create({ink::MenuItemImage::create(
            "btn_9_normal.png", "btn_9_selected.png", {this, &Dialog::OnButton})});
        addChild(m_pMenu);
        m_Touches.Add(m_pMenu);
    }
    void OnButton() {
        ++s_Taps;
        ClosePanel(m_pMenu.get());
    }
    void Update(const std::string& reply) { m_Reply = reply; }
    void OnOpened(const EVENT& event) override { m_Argument = event.Text(0); }

    ink::Ref<ink::Menu> m_pMenu;
    std::string m_Reply;
    std::string m_Argument;
    static inline int s_Taps = 0;
};

constexpr PackId kFreePack{26};  // the game sends nothing under it

const bool registered = [] {
    RegisterScreen<Dialog>({.name = "TestDialog",
                            .touch = {.priority = TOUCH_DIALOG},
                            .replies = {{kFreePack, &Dialog::Update}},
                            .layout = kBuiltInCode});
    return true;
}();

}  // namespace

TEST(ScreenShell, AModalScreenKeepsItsTouchesAndActsOnce) {
    Player player;
    Dialog::s_Taps = 0;
    player.open("TestDialog");
    GameEventProcessCenter::OpenScreen("TestDialog");
    player.wait(0.02);
    const ink::Point middle{568, 320};
    player.tap(middle);
    EXPECT_EQ(Dialog::s_Taps, 1);
    player.tap(middle);  // the closing dialog takes it and does nothing
    EXPECT_EQ(Dialog::s_Taps, 1);
    player.wait(0.2);
    player.tap(middle);
    EXPECT_EQ(Dialog::s_Taps, 2);
}

TEST(ScreenShell, ADialogIsAskedBeforeTheScreenThatOpensIt) {
    for (const auto& [event, opener] : {std::pair{EVENT_SHOW_SET_INFO_LAYER, "CCSetInfoLayer"},
                                        {EVENT_SHOW_TEAR_PACK_LAYER, "CCTearPackLayer"},
                                        {EVENT_SHOW_PAY_LAYER, "CCPayLayer"}}) {
        Player player;
        player.enterCity();
        Post(event);
        ASSERT_TRUE(player.waitForScreen(opener));
        Dialog::s_Taps = 0;
        GameEventProcessCenter::OpenScreen("TestDialog");
        player.wait(0.5);
        player.tap(ink::Point{568, 320});
        EXPECT_EQ(Dialog::s_Taps, 1) << opener;
    }
}

TEST(ScreenShell, ADoubleClickReachesOnlyTheScreenInFront) {
    Player player;
    Dialog::s_Taps = 0;
    player.open("TestDialog");
    Screen* front = GameEventProcessCenter::OpenScreen("TestDialog");
    player.wait(0.4);
    const ink::Point middle{568, 320};
    player.click(middle);
    front->removeFromParent();  // at once, as some do
    player.wait(0.1);
    player.click(middle);
    EXPECT_EQ(Dialog::s_Taps, 1);
    player.wait(0.4);
    player.click(middle);
    EXPECT_EQ(Dialog::s_Taps, 2);
}

// A page arrow or a tab takes every click.
TEST(ScreenShell, ADoubleClickGivesACommandOnceButLooksUpTwice) {
    Player player;
    player.logIn();
    const ink::Point place{568, 320};
    for (const Act act : {LookUp("getVipInfo"), Act("addHp")}) {
        player.click(place);
        ServerRequest(kFreePack, act).User().Send();
        player.wait(0.1);
        EXPECT_FALSE(player.screen("NetIndicator"));
        EXPECT_EQ(ink::TouchDispatcher::instance().ignores(place), act.isCommand) << act.name;
    }
}

TEST(ScreenShell, AButtonHeldWhileItsScreenClosesDoesNothing) {
    Player player;
    Dialog::s_Taps = 0;
    Screen* dialog = player.open("TestDialog");
    ink::TouchDispatcher::instance().press({568, 320});
    player.wait(0.02);
    dialog->ClosePanel(nullptr);  // as a reply does
    ink::TouchDispatcher::instance().release({568, 320});
    player.wait(0.02);
    EXPECT_EQ(Dialog::s_Taps, 0);
}

TEST(ScreenShell, AReplyReachesTheNewestLiveScreen) {
    Player player;
    player.open("TestDialog");
    ink::Ref<Screen> old = GameEventProcessCenter::FindScreen("TestDialog");
    auto* dialog = dynamic_cast<Dialog*>(GameEventProcessCenter::OpenScreen("TestDialog"));
    old->removeFromParent();
    old = nullptr;  // its late death leaves the newer one's word alone
    ServerRequest(kFreePack, "getMarqueeMessage").Quiet().Send();
    EXPECT_TRUE(player.waitFor([&] { return !dialog->m_Reply.empty(); }));
}

TEST(ScreenShell, NoSceneForAScreenThatIsntBuilt) {
    Player player;
    player.open("TestDialog");
    EXPECT_FALSE(GameEventProcessCenter::SwitchScene("CCNobodysLayer"));
    EXPECT_EQ(GameEventProcessCenter::OpenScreen("CCNobodysLayer"), nullptr);
    player.wait(0.04);
    EXPECT_TRUE(player.screen("TestDialog"));
}
