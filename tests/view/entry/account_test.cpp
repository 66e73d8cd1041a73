#include <gtest/gtest.h>

#include "Classes/Common/LookUpTools.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/services/ProtectedStorage.h"
#include "Classes/view/entry/CCRegisteredLayer.h"
#include "tests/player/player.h"

using namespace ZR;

namespace {

constexpr const char* kLogin = "CCLoginInfoLayer";
constexpr const char* kForm = "CCRegisteredLayer";

using Texts = std::vector<std::string>;

struct AccountTest : testing::Test {
    void open(EventId event) {
        Post(event);
        player.wait(0.1);
    }
    std::vector<ink::EditBox*> boxes(const char* screen) const {
        std::vector<ink::EditBox*> found;
        for (const auto& child : player.screen(screen)->children()) {
            if (auto* box = dynamic_cast<ink::EditBox*>(child.get())) found.push_back(box);
        }
        return found;
    }
    Texts texts(const char* screen) const {
        Texts found;
        for (const ink::EditBox* box : boxes(screen))
            found.push_back(box->text());
        return found;
    }
    void fill(const char* screen, const Texts& entries) {
        for (std::size_t i = 0; i < entries.size(); ++i) {
            player.tap(*boxes(screen).at(i));
            player.type(entries[i]);
        }
    }
    void closeTip() {
        player.wait(0.4);
        player.press("CCTipLayer", "m_pCloseMenu");
    }
    // "+" accepted, "-" refused, " " hidden.
    std::string marks() const {
        std::string found;
        for (const char* name : {"m_pNameStateSprite", "m_pPWDStateSprite", "m_pRPWDStateSprite"}) {
            const auto& mark = dynamic_cast<ink::Sprite&>(*player.node(kForm, name));
            const bool isTick =
                mark.texture() == ink::TextureCache::instance().load("duihao.png").get();
            found += !mark.isVisible() ? ' ' : isTick ? '+' : '-';
        }
        return found;
    }
    static Texts stored() {
        return {KGameRoot::s_pUserDefault->GetStringForKey("username"),
                ProtectedStorage::Read("userpwd")};
    }

    Player player;
};

}  // namespace

TEST_F(AccountTest, TheDialogRemembersAsItsSwitchSays) {
    open(EVENT_SHOW_LOGIN_INFO_LAYER);
    EXPECT_EQ(KGameRoot::s_pUserDefault->GetStringForKey("rememberPWD"), "0");
    fill(kLogin, {"liubei", "123"});
    player.tap(kLogin, "m_pControlButtonLogin");
    player.wait(0.1);
    EXPECT_TRUE(player.reads(Tools::GetLocalTipByKey(1)));
    EXPECT_TRUE(boxes(kLogin).empty());
    player.screen(kLogin)->onResolveCCBCCControlSelector("OnControlButtonLoginClicked")(nullptr, 0);
    closeTip();
    Post(EVENT_SHOW_TIP_MSG, "another matter");
    closeTip();
    ASSERT_EQ(texts(kLogin), (Texts{"", ""}));

    fill(kLogin, {"liubei", "peach1234"});
    player.savePicture("account");
    player.tap(kLogin, "m_pControlButtonLogin");
    EXPECT_EQ(KGameRoot::s_pUserDefault->GetIntegerForKey("logintype"), 2);
    open(EVENT_SHOW_LOGIN_INFO_LAYER);
    EXPECT_EQ(texts(kLogin), (Texts{"liubei", "peach123"}));

    player.tap(kLogin, "m_pMenuRememberPWD");
    EXPECT_EQ(stored(), (Texts{"", ""}));
    player.tap(kLogin, "m_pControlButtonLogin");
    EXPECT_EQ(stored(), (Texts{"liubei", "peach123"}));
    open(EVENT_SHOW_LOGIN_INFO_LAYER);
    EXPECT_EQ(texts(kLogin), (Texts{"liubei", ""}));
    EXPECT_FALSE(player.node(kLogin, "m_pPWDSign")->isVisible());
}

TEST_F(AccountTest, TheFormTellsTheFirstThingThatIsWrong) {
    open(EVENT_SHOW_LOGIN_INFO_LAYER);
    player.tap(kLogin, "m_pControlButtonRegister");
    ASSERT_TRUE(player.waitForScreen(kForm));
    struct Case {
        Texts entries;
        int tip;
        const char* marks;
    };
    for (const Case& given : {Case{{"liube", "1", "2"}, 3, "-  "},
                              {{"liubei", "1234", ""}, 1, "+--"},
                              {{"liu_bei", "1234", "1234"}, 3, "-  "},
                              {{"liubei", "123", "124"}, 2, "+--"},
                              {{"liubei", "123", "123"}, 1, "+--"},
                              {{"liubei", "12 4", "12 4"}, 1, "+--"}}) {
        SCOPED_TRACE(testing::PrintToString(given.entries));
        fill(kForm, given.entries);
        player.tap(kForm, "m_pControlButtonOk");
        closeTip();
        EXPECT_EQ(player.posted(EVENT_SHOW_TIP_MSG).back().Text(0),
                  Tools::GetLocalTipByKey(given.tip));
        EXPECT_EQ(marks(), given.marks);
    }
    player.savePicture("register");
    EXPECT_EQ(stored(), (Texts{"", ""}));
    fill(kForm, {"liubei88", "1234", "1234"});
    player.tap(kForm, "m_pControlButtonOk");
    EXPECT_FALSE(player.screen(kForm));
    EXPECT_EQ(stored(), (Texts{"liubei88", "1234"}));
    EXPECT_EQ(player.server.count("register"), 0);
}

TEST_F(AccountTest, RegisteringLeadsIntoTheGame) {
    open(EVENT_SHOW_REGISTERED_LAYER);
    CCRegisteredLayer::RequestRegistered("short", "1234");
    closeTip();
    EXPECT_FALSE(Game().m_pPlayerData);

    CCRegisteredLayer::RequestRegistered("liubei", "1234");
    ASSERT_TRUE(player.waitForScreen("CCSelectRoleLayer"));
    EXPECT_EQ(KGameRoot::s_pUserDefault->GetStringForKey("userid"), "10001");

    open(EVENT_SHOW_REGISTERED_LAYER);
    player.reply(PACK_REGISTERED, R"({"code": 1, "data": {"userId": "7", "avatarId": 4}})");
    EXPECT_EQ(player.posted(EVENT_SHOW_BASE_SCENCE).size(), 1u);
}
