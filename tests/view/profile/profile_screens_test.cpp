#include <gtest/gtest.h>

#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "Classes/view/profile/CCSetInfoLayer.h"
#include "engine/sound.h"
#include "engine/sprite.h"
#include "tests/player/player.h"

using namespace ZR;
using server::Trouble;

namespace {

constexpr const char* kProfile = "CCRoleLayer";
constexpr const char* kPurchase = "CCPlayerInforOperateLayer";
constexpr const char* kSettings = "CCSetInfoLayer";
constexpr const char* kAbout = "CCAboutInfoLayer";
constexpr const char* kWindow = "MessageWindow";

// The profile's nameless buttons, from the middle of the window.
constexpr ink::Point kMoreStamina{396, 132};
constexpr ink::Point kCloseProfile{437, 267};

constexpr float kPopUp = 0.3f;

// A player who has come some way, on a bare ground. Screens open by their events.
class Lord : public Player {
  public:
    explicit Lord(ink::Size window = {1136, 640}) : Player(as("old", window)), me(logIn()) {
        me.m_AvatarId = 5;
        me.m_HpMax = 120;
        me.m_Name = "卧龙岗主";
        ink::Scene* scene = GameEventProcessCenter::SwitchToEmptyScene();
        const auto ground = ink::Sprite::create("bg_base1.jpg");
        ground->setPosition(scene->contentSize().width / 2, scene->contentSize().height / 2);
        scene->addChild(ground);
    }

    // Until the reply is there and what it opens has popped up.
    void waitForReply() {
        EXPECT_TRUE(waitUntilGone("NetIndicator"));
        wait(kPopUp);
    }
    void picture(const std::string& name, ink::Size window) const {
        savePicture(name + "-" + std::to_string(static_cast<int>(window.width)));
    }

    PlayerData& me;
};

}  // namespace

// The pictures are for people to look at.
TEST(ProfileScreens, ShowInEveryWindow) {
    for (const ink::Size window : kAllWindows) {
        Lord lord(window);
        const ink::Point middle{window.width / 2, window.height / 2};
        lord.show(EVENT_SHOW_ROLE_INFO_LAYER);
        lord.waitForReply();
        lord.picture("profile", window);
        lord.tap(middle + kMoreStamina);
        lord.waitForReply();
        lord.picture("stamina", window);
        lord.tap(kWindow, "m_pCloseMenu");
        EXPECT_TRUE(lord.waitUntilGone(kPurchase));
        lord.tap(middle + kCloseProfile);
        EXPECT_TRUE(lord.waitUntilGone(kProfile));
        lord.show(EVENT_SHOW_SET_INFO_LAYER);
        lord.picture("settings", window);
        lord.tap(kSettings, "m_pMenuClose");
        EXPECT_TRUE(lord.waitUntilGone(kSettings));
        lord.show(EVENT_SHOW_ABOUT_INFO_LAYER);
        lord.picture("about", window);
    }
}

TEST(Profile, ShowsTheServersFigures) {
    Lord lord;
    lord.server.trouble(
        "getUserInfo",
        {.reply = R"({"code":1,"data":{"level":9,"exp":1500,"expToCurrent":1000,"expToNext":2000,
            "hp":30,"hpMax":120,"attackMin":120,"attackMax":180,"userEquipmentNumber":3,
            "soulEquipmentDefNumber":12,"soulCollectionNumber":7,"soulDefNumber":9}})"});
    lord.holdReplies();
    lord.show(EVENT_SHOW_ROLE_INFO_LAYER);
    EXPECT_FALSE(lord.node(kProfile, "m_pBgSprite")->isVisible());
    lord.holdReplies(false);
    lord.waitForReply();
    for (const char* text : {"卧龙岗主", "500/1000", "120 - 180", "25%", "78%"})
        EXPECT_TRUE(lord.reads(text)) << text;
    EXPECT_EQ(lord.me.m_HpMax, 120);
}

// Nothing may be left that takes every touch.
TEST(Profile, GoesWhenThereIsNothingToShow) {
    const std::pair<Trouble, const char*> troubles[] = {
        {{.reply = "<html>"}, kBadNetwork},
        {{.reply = "{}"}, kBadNetwork},
        {{.reply = R"({"code":1})"}, kBadNetwork},
        {{.reply = R"({"code":1,"data":null})"}, kBadNetwork},
        {Trouble::code(105), ""},
    };
    for (const auto& [trouble, tip] : troubles) {
        Lord lord;
        lord.server.trouble("getUserInfo", trouble);
        lord.show(EVENT_SHOW_ROLE_INFO_LAYER);
        lord.waitForReply();
        EXPECT_FALSE(lord.screen(kProfile)) << *trouble.reply;
        ASSERT_EQ(lord.posted(EVENT_SHOW_TIP_MSG).size(), 1u);
        EXPECT_NE(lord.posted(EVENT_SHOW_TIP_MSG)[0].Text(0).find(tip), std::string::npos);
    }
}

TEST(Stamina, IsBoughtAndFillsTheProfilesBar) {
    Lord lord;
    lord.show(EVENT_SHOW_ROLE_INFO_LAYER);
    lord.waitForReply();
    const int gold = lord.me.m_Gold;
    ASSERT_LT(lord.me.m_Hp, lord.me.m_HpMax);
    lord.show(EVENT_SHOW_PLAYER_INFO_OPERATE_LAYER);
    lord.waitForReply();
    EXPECT_TRUE(lord.reads("您今日已经恢复0次体力,是否花费20元宝购买体力?"));
    lord.tap(kWindow, "m_pOKMenu");
    EXPECT_TRUE(lord.waitUntilGone(kPurchase));
    EXPECT_EQ(lord.me.m_Gold, gold - 20);
    EXPECT_EQ(lord.me.m_Hp, lord.me.m_HpMax);
    lord.wait(0.02);
    EXPECT_EQ(lord.posted(EVENT_UPDATE_PLAYER_INFO).size(), 1u);
    ASSERT_EQ(lord.posted(EVENT_TALKING_DATA_PURCHASE).size(), 1u);
    EXPECT_EQ(lord.posted(EVENT_TALKING_DATA_PURCHASE)[0].Text(0), "恢复满体力_1_20");

    // Also when the server tells nothing of it, or it could be paid for again.
    lord.me.m_Hp = 1;
    lord.server.trouble("addHp", {.reply = R"({"code":1,"data":null})"});
    lord.show(EVENT_SHOW_PLAYER_INFO_OPERATE_LAYER);
    lord.waitForReply();
    lord.tap(kWindow, "m_pOKMenu");
    EXPECT_TRUE(lord.waitUntilGone(kPurchase));
    EXPECT_EQ(lord.me.m_Gold, gold - 20);
    EXPECT_EQ(lord.me.m_Hp, lord.me.m_HpMax);
}

// Two dialogs would share one reply, and the other one would never go.
TEST(Stamina, OpensOnceForAHastyDoubleTap) {
    Lord lord;
    lord.show(EVENT_SHOW_ROLE_INFO_LAYER);
    lord.waitForReply();
    for (int i = 0; i < 2; ++i) {
        ink::TouchDispatcher::instance().press(ink::Point{568, 320} + kMoreStamina);
        ink::TouchDispatcher::instance().release(ink::Point{568, 320} + kMoreStamina);
    }
    lord.wait(0.1);
    lord.waitForReply();
    EXPECT_EQ(lord.server.count("getHpPrice"), 1);
}

// Both replies reach the newer one, and the older one would take every touch for ever.
TEST(ProfileScreens, ASecondOpeningLeavesNoOlderOneWaiting) {
    for (const auto& [event, name] : {std::pair{EVENT_SHOW_ROLE_INFO_LAYER, kProfile},
                                      {EVENT_SHOW_PLAYER_INFO_OPERATE_LAYER, kPurchase}}) {
        Lord lord;
        Post(event);
        lord.show(event);
        lord.waitForReply();
        ASSERT_TRUE(lord.screen(name));
        lord.screen(name)->removeFromParent();
        EXPECT_FALSE(lord.screen(name)) << name;
    }
}

TEST(Stamina, AsksFirstWhenABattleLacksIt) {
    Lord lord;
    lord.show(EVENT_SHOW_PLAYER_INFO_OPERATE_LAYER, 2);
    EXPECT_TRUE(lord.reads("体力不足,是否花费元宝购买体力?"));
    EXPECT_EQ(lord.server.count("getHpPrice"), 0);

    // A refused question may be asked again.
    lord.server.trouble("getHpPrice", {.refusal = 105, .times = 1});
    lord.tap(kWindow, "m_pOKMenu");
    lord.waitForReply();
    lord.tap("CCTipLayer", "m_pCloseMenu");
    EXPECT_TRUE(lord.waitUntilGone("CCTipLayer"));
    lord.server.trouble("getHpPrice",
                        {.reply = R"({"code":1,"data":{"addHpTimes":5,"vipAddHpTimes":5}})"});
    lord.tap(kWindow, "m_pOKMenu");
    lord.waitForReply();
    EXPECT_FALSE(lord.reads("体力不足"));
    EXPECT_TRUE(lord.reads("您的体力恢复次数已达5次上限！"));
    lord.tap(kWindow, "m_pOKMenu");
    EXPECT_TRUE(lord.waitUntilGone(kPurchase));
    EXPECT_EQ(lord.server.count("addHp"), 0);
}

TEST(Stamina, SurvivesEveryAnswer) {
    const struct {
        const char* act;
        Trouble trouble;
        bool stays;
        EventId told;
    } cases[] = {
        {"getHpPrice", {.reply = "<html>"}, false, EVENT_SHOW_TIP_MSG},
        {"getHpPrice", {.reply = "{}"}, false, EVENT_SHOW_TIP_MSG},
        {"getHpPrice", {.refusal = 201}, false, EVENT_SHOW_TIP_MSG},
        {"addHp", {.reply = "{}"}, true, EVENT_SHOW_TIP_MSG},
        {"addHp", {.refusal = 105}, true, EVENT_SHOW_TIP_MSG},
        {"addHp", {.refusal = 201}, false, EVENT_SHOW_PAY_MSG},
    };
    for (const auto& [act, trouble, stays, told] : cases) {
        SCOPED_TRACE(std::string(act) + " " + trouble.reply.value_or("refused"));
        Lord lord;
        lord.server.trouble(act, trouble);
        lord.show(EVENT_SHOW_PLAYER_INFO_OPERATE_LAYER);
        lord.waitForReply();
        if (lord.screen(kPurchase)) {
            lord.tap(kWindow, "m_pOKMenu");
            lord.waitForReply();
        }
        EXPECT_EQ(lord.posted(told).size(), 1u);
        EXPECT_TRUE(lord.posted(EVENT_TALKING_DATA_PURCHASE).empty());
        EXPECT_EQ(lord.screen(kPurchase) != nullptr, stays);
        if (!stays) continue;
        lord.server.mend(act);
        lord.tap("CCTipLayer", "m_pCloseMenu");
        EXPECT_TRUE(lord.waitUntilGone("CCTipLayer"));
        lord.tap(kWindow, "m_pOKMenu");
        EXPECT_TRUE(lord.waitUntilGone(kPurchase));
        EXPECT_EQ(lord.posted(EVENT_TALKING_DATA_PURCHASE).size(), 1u);
    }
}

TEST(SettingsPanel, SwitchMusicAndEffects) {
    Lord lord;
    IUserDefault& store = *KGameRoot::s_pUserDefault;
    store.SetFloatForKey("musicProgress", 1);
    store.SetFloatForKey("soundProgress", 0);
    ink::Sound& sound = ink::Sound::instance();
    lord.show(EVENT_SHOW_SET_INFO_LAYER);
    EXPECT_TRUE(lord.node(kSettings, "m_pMenuItemMusicOn")->isVisible());
    EXPECT_TRUE(lord.node(kSettings, "m_pMenuItemEffectOff")->isVisible());

    lord.tap(kSettings, "m_pMenuMusic");
    EXPECT_EQ(store.GetFloatForKey("musicProgress"), 0);
    EXPECT_TRUE(lord.node(kSettings, "m_pMenuItemMusicOff")->isVisible());
    lord.tap(kSettings, "m_pMenuMusic");
    EXPECT_EQ(store.GetFloatForKey("musicProgress"), 1);
    EXPECT_TRUE(sound.isMusicPlaying());
    lord.tap(kSettings, "m_pMenuEffect");
    EXPECT_EQ(store.GetFloatForKey("soundProgress"), 1);
}

TEST(SettingsPanel, SpreadsTheServicesThatAreSeen) {
    Lord lord;
    lord.show(EVENT_SHOW_SET_INFO_LAYER, 1);
    ink::Node& forum = *lord.node(kSettings, "m_pMenuBBS");
    ink::Node& social = *lord.node(kSettings, "m_pMenuSocial");
    EXPECT_FALSE(forum.isVisible() || social.isVisible());
    forum.setVisible(true);
    social.setVisible(true);
    dynamic_cast<CCSetInfoLayer&>(*lord.screen(kSettings)).SpreadServices();
    const float width = lord.node(kSettings, "m_pBgSprite")->contentSize().width;
    EXPECT_FLOAT_EQ(forum.position().x, 0.33f * width);
    EXPECT_FLOAT_EQ(social.position().x, 0.66f * width);
    lord.savePicture("settings-services");
    lord.tap(kSettings, "m_pMenuSocial");
    EXPECT_EQ(lord.posted(EVENT_SDK_ENTER_PLATFORM).size(), 1u);
    EXPECT_TRUE(lord.waitUntilGone(kSettings));
}

TEST(AboutBox, AnyTapCloses) {
    Lord lord;
    lord.show(EVENT_SHOW_ABOUT_INFO_LAYER);
    EXPECT_TRUE(lord.reads(" 琉砂夜曲\n 版本号：1.0.0\n"));
    lord.tap(ink::Point{5, 5});
    EXPECT_FALSE(lord.screen(kAbout));
}
