#include <gtest/gtest.h>

#include <atomic>

#include "Classes/Common/ZBase64.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/MessageInfo.h"
#include "Classes/widgets/ListView.h"
#include "engine/edit_box.h"
#include "server/rules/state.h"
#include "tests/player/player.h"
#include "tests/server/visitor.h"

using namespace ZR;

namespace {

constexpr const char* kChat = "CCTalkLayer";
constexpr const char* kOffer = "您今天的免费聊天已用完，是否花费10元宝购买10次聊天权限";
constexpr const char* kRead = "getChatMessageInfo";
constexpr const char* kSend = "addChatMessageInfo";
constexpr const char* kTimesUsed = R"({"code": 1141001})";

template <class T>
std::vector<T*> childrenOf(const ink::Node& node) {
    std::vector<T*> found;
    for (const auto& child : node.children()) {
        if (auto* one = dynamic_cast<T*>(child.get())) found.push_back(one);
    }
    return found;
}

// Game and server share a clock that only the test moves.
struct ChatTest : testing::Test {
    ChatTest() { player.enterCity(); }

    Player::Options options() {
        Player::Options old = Player::as("old");
        old.server.clock = [this] { return now.load(); };
        return old;
    }
    void open() { player.show(EVENT_SHOW_TALK_LAYER); }
    void write(const std::string& text) {
        player.tap(box());
        player.type(text);
    }
    void send(const std::string& text) {
        write(text);
        player.press(kChat, "m_pMenuSend");
    }
    void sayElsewhere(const std::string& text) {
        Visitor other(player.server);
        other.clock = now;
        other.login("neighbour");
        other.data(kSend, {"msg=" + ZBase64::Encode(text)});
        ++now;
    }
    ink::EditBox& box() { return *childrenOf<ink::EditBox>(*player.screen(kChat)).at(0); }
    ListView& list() { return *childrenOf<ListView>(*player.node(kChat, "m_pDownBox")).at(0); }
    static PlayerData& me() { return *Game().m_pPlayerData; }
    static std::vector<ChatInfo>& lines() { return Game().m_pTalkLayerInfo->m_ChatMessageInfo; }
    static long countOf(const std::string& text) {
        return std::ranges::count(lines(), text, &ChatInfo::m_Message);
    }

    std::atomic<std::int64_t> now = 1'800'000'000;
    Player player{options()};
};

}  // namespace

TEST_F(ChatTest, TwoPlayersTalkToEachOther) {
    player.holdReplies();
    open();
    EXPECT_FALSE(box().isVisible());
    player.holdReplies(false);
    player.wait(0.4);
    ASSERT_EQ(lines().size(), 20u);
    EXPECT_TRUE(list().GetItem(9) && list().GetItem(19));

    std::string longest;
    for (int i = 0; i < 25; ++i)
        longest += "好";
    send(longest + "多");
    EXPECT_TRUE(player.reads(me().m_Name + ":" + longest));
    EXPECT_EQ(list().GetItem(20)->color(), ink::kWhite);
    EXPECT_EQ(box().text(), "");
    sayElsewhere("久仰大名");
    player.wait(6);
    EXPECT_EQ(countOf(longest), 1);
    EXPECT_TRUE(player.reads("久仰大名"));
    EXPECT_EQ(list().GetItem(21)->color(), ink::kYellow);
    player.savePicture("chat");

    // A poll without news leaves the reader where he is.
    player.drag({560, 450}, {560, 300});
    player.wait(3);
    const ink::Point offset = list().contentOffset();
    EXPECT_LT(offset.y, -100);
    player.wait(6);
    EXPECT_EQ(list().contentOffset(), offset);

    player.tap(*player.node(kChat, "m_pBgSprite")->children().back()->children().front());
    EXPECT_TRUE(childrenOf<ink::EditBox>(*player.screen(kChat)).empty());
    EXPECT_TRUE(player.waitUntilGone(kChat));
}

TEST_F(ChatTest, CleansLinesAndWantsARestBetweenThem) {
    open();
    send("");
    send("  ");
    EXPECT_EQ(player.server.count(kSend), 0);
    box().setText("");
    send("你这尼玛");
    EXPECT_EQ(ZBase64::Decode(player.server.last(kSend).text("msg")), "你这***");
    now += 2;
    send("再来");
    EXPECT_EQ(player.server.count(kSend), 1);
    EXPECT_EQ(player.node(kChat, "m_pSendFightTTF")->opacity(), 255);
    player.savePicture("chat-haste");
    ++now;
    send("");
    EXPECT_EQ(countOf("再来"), 1);
}

TEST_F(ChatTest, APollThatCrossesASendDoublesNoLineAndLeavesTheIndicator) {
    open();
    sayElsewhere("只说一遍");
    player.holdReplies();
    player.wait(6);
    send("收到");
    const std::size_t removed = player.posted(EVENT_REMOVE_NET_INDICATOR).size();
    player.reply(PACK_REFRESH_TALK, R"({"code": 1})");
    player.holdReplies(false);
    player.wait(0.2);
    EXPECT_EQ(player.posted(EVENT_REMOVE_NET_INDICATOR).size(), removed + 1);
    EXPECT_EQ(countOf("只说一遍"), 1);
    EXPECT_EQ(countOf("收到"), 1);
}

TEST_F(ChatTest, APollLeavesTheFingerOnTheSendButtonAlone) {
    open();
    write("且慢");
    const ink::Point button =
        player.node(kChat, "m_pMenuSend")->children().at(0)->toWindow({50, 20});
    ink::TouchDispatcher::instance().press(button);
    player.reply(PACK_REFRESH_TALK, R"({"code": 1, "data": {"chatMessageInfo": []}})");
    ink::TouchDispatcher::instance().release(button);
    player.wait(0.2);
    EXPECT_EQ(countOf("且慢"), 1);
}

TEST_F(ChatTest, OffersMoreLinesOnce) {
    player.server.edit([](server::PlayerState& kept) { kept.today.chatLines = 10; });
    const int gold = me().m_Gold;
    open();
    send("还有话说");
    player.reply(PACK_REFRESH_TALK, kTimesUsed);
    ASSERT_TRUE(player.reads(kOffer));
    player.savePicture("chat-offer");
    player.tapText("确  定");
    player.wait(0.4);
    EXPECT_FALSE(player.reads(kOffer));
    EXPECT_EQ(me().m_Gold, gold - 10);
    player.reply(PACK_TALK_LAYER, R"({"code": 1, "data": {}})");
    EXPECT_EQ(me().m_Gold, gold - 10);
    EXPECT_EQ(box().text(), "还有话说");
    player.press(kChat, "m_pMenuSend");
    EXPECT_EQ(countOf("还有话说"), 1);
}

TEST_F(ChatTest, FailuresCloseItAndNoReplyLeavesItHidden) {
    struct Case {
        const char* reply;
        bool isFirst;
        bool stays;
    };
    for (const Case& given : {Case{"<html>", true, false},
                              {"{}", true, false},
                              {R"({"code": 1})", true, false},
                              {R"({"code": 1, "data": {}})", true, true},
                              {"<html>", false, true},
                              {R"({"code": 201})", false, true},
                              {R"({"code": 104})", false, false},
                              {"{}", false, true},
                              {R"({"code": 1})", false, true},
                              {kTimesUsed, true, true}}) {
        SCOPED_TRACE(given.reply);
        player.server.mend(kRead);
        if (given.isFirst) player.server.trouble(kRead, {.reply = given.reply});
        open();
        if (!given.isFirst) player.reply(PACK_REFRESH_TALK, given.reply);
        player.wait(0.4);
        ASSERT_EQ(player.screen(kChat) != nullptr, given.stays);
        ASSERT_EQ(player.screen("CCTipLayer") == nullptr, given.stays);
        if (given.stays) {
            EXPECT_TRUE(player.node(kChat, "m_pBgSprite")->isVisible());
            EXPECT_EQ(lines().empty(), given.isFirst);
        } else {
            player.screen("CCTipLayer")->removeFromParent();
        }
    }
    EXPECT_TRUE(player.reads(kOffer));
    EXPECT_TRUE(player.posted(EVENT_SHOW_PAY_MSG).empty());
}
