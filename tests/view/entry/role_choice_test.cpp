#include <gtest/gtest.h>

#include "Classes/Common/TextTools.h"
#include "Classes/Common/ZBase64.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "engine/edit_box.h"
#include "tests/player/player.h"

using namespace ZR;

namespace {

constexpr const char* kChoice = "CCSelectRoleLayer";
constexpr const char* kWindow = "MessageWindow";

constexpr ink::Point kGo{820, 80};

class NewPlayer : public Player {
  public:
    explicit NewPlayer(ink::Size window = {1136, 640}) : Player({window, {}}), me(logIn()) {
        Post(EVENT_SHOW_SELECT_ROLE_SCENCE);
        wait(0.04);
    }
    // Types another name in place of the suggested one, and goes.
    void go(std::string_view name) {
        input().setText("");
        input().startEditing();
        type(name);
        tapGo();
    }
    void tapGo() { tap(kGo); }
    ink::EditBox& input() const {
        for (const auto& child : screen(kChoice)->children()) {
            if (auto* box = dynamic_cast<ink::EditBox*>(child.get())) return *box;
        }
        throw std::logic_error("no box for the name");
    }

    PlayerData& me;
};

}  // namespace

TEST(RoleChoice, FitsEveryWindow) {
    for (const ink::Size window : kAllWindows) {
        NewPlayer player(window);
        player.savePicture("role-" + std::to_string(static_cast<int>(window.width)));
    }
}

TEST(RoleChoice, CreatesTheRoleAndGoesOnToTheStory) {
    NewPlayer player;
    player.tap(kChoice, "m_pMenuMan2");
    player.go("卧龙岗主");
    EXPECT_TRUE(player.reads("“卧龙岗主”很适合亲哟！"));
    player.savePicture("role-name");
    player.type("又");  // goes nowhere while the question stands
    player.tap(kWindow, "m_pOKMenu");
    EXPECT_TRUE(player.waitUntilGone(kChoice));
    const server::Request sent = player.server.last("createRole");
    EXPECT_EQ(ZBase64::Decode(sent.text("name")), "卧龙岗主");
    EXPECT_EQ(sent.number("avatarId"), 2);
    EXPECT_EQ(player.me.m_AvatarId, 2);
    EXPECT_TRUE(player.waitForScreen("CCVideoLayer"));
}

TEST(RoleChoice, SuggestsNamesOfTheChosenSex) {
    NewPlayer player;
    EXPECT_TRUE(player.node(kChoice, "m_pMenuItem4Selected")->isVisible());
    const std::string first = player.input().text();
    EXPECT_GE(Tools::utf8_len(first), 2u);
    player.tap(kChoice, "m_pMenuWoman3");
    EXPECT_EQ(player.input().text(), first);
    player.tap(kChoice, "m_pMenuMan1");
    EXPECT_NE(player.input().text(), first);
    EXPECT_FALSE(player.node(kChoice, "m_pBoy1flagSprite")->isVisible());
    EXPECT_TRUE(player.node(kChoice, "m_pGirl3flagSprite")->isVisible());
}

TEST(RoleChoice, RefusesBadNames) {
    const struct {
        const char* name;
        const char* tip;  // "" for a good name
        bool isCleared;
    } cases[] = {
        {"", "昵称不能为空，请重新输入!", true},
        {"  ", "2~7个汉字", true},
        {"\u3000\u200b", "2~7个汉字", true},
        {"龙", "2~7个汉字", false},
        {"一二三四五六七八", "2~7个汉字", false},
        {"傻逼abc", "包含敏感字符", false},
        {"卧龙a", "2~7个汉字", true},
        {"卧，龙", "2~7个汉字", true},
        {"一二三四五六七", "", false},
        {"卧龙。", "", false},
    };
    NewPlayer player;
    for (const auto& [name, tip, isCleared] : cases) {
        SCOPED_TRACE(name);
        player.go(name);
        EXPECT_EQ(player.input().text(), isCleared ? "" : name);
        const bool isGood = !*tip;
        EXPECT_TRUE(player.reads(isGood ? "很适合亲哟" : tip));
        player.press(isGood ? kWindow : "CCTipLayer", "m_pCloseMenu");
        EXPECT_EQ(player.input().isEditing(), !isGood);
    }
}

TEST(RoleChoice, AFailureNeverLocksThePlayerOut) {
    for (const char* reply : {"<html>", "{}", R"({"code":105})"}) {
        SCOPED_TRACE(reply);
        NewPlayer player;
        player.server.trouble("createRole", {.reply = reply, .times = 1});
        player.go("卧龙岗主");
        player.tap(kWindow, "m_pOKMenu");
        EXPECT_TRUE(player.waitUntilGone("NetIndicator"));
        player.wait(0.3);
        EXPECT_EQ(player.me.m_AvatarId, 0);
        if (std::string_view(reply) != R"({"code":105})") {
            player.tap(kWindow, "m_pOKMenu");
            EXPECT_EQ(player.posted(EVENT_SHOW_LOGIN_SCENCE).size(), 1u);
            continue;
        }
        player.press("CCTipLayer", "m_pCloseMenu");
        player.tapGo();
        player.tap(kWindow, "m_pOKMenu");
        EXPECT_TRUE(player.waitForScreen("CCVideoLayer"));
    }
}
