#include "server/rules/messages.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "Classes/Common/ZBase64.h"
#include "server/web/saved_shape.h"
#include "tests/server/refusal_of.h"
#include "tests/server/visitor.h"

using namespace server;
using namespace std::chrono_literals;

namespace {

constexpr Time kNoon = 1'800'000'000;

std::vector<std::string> textsOf(const std::vector<ChatLine>& lines) {
    std::vector<std::string> texts;
    for (const ChatLine& line : lines)
        texts.push_back(line.text);
    return texts;
}

}  // namespace

TEST(Channel, PollsLoseNoLineAndBringNoneTwice) {
    SharedState shared;
    PlayerState player = firstState("old");
    std::vector<ChatLine> polled;
    for (Time now = kNoon + 6; now <= kNoon + 300; now += 6) {
        std::ranges::copy(readChat(shared, player, now - 6, now), std::back_inserter(polled));
        if (now % 60 == 6) say(shared, player, std::to_string(now), now);  // in the poll's second
    }
    EXPECT_EQ(polled.size(), 10u + 5u);
    EXPECT_EQ(textsOf(polled), textsOf(readChat(shared, player, kNoon, kNoon + 300)));
    EXPECT_EQ(readChat(shared, player, {}, kNoon + 300).size(), 20u);
    EXPECT_EQ(readChat(shared, player, -1, kNoon + 300).size(), 100u);

    player.today.chatLinesBought = 200;
    for (int i = 0; i < 120; ++i)
        say(shared, player, "好", kNoon + 300);
    EXPECT_EQ(shared.chat.size(), 100u);
}

TEST(Channel, TakesOnlyOneShortLineOfText) {
    SharedState shared;
    PlayerState player = firstState("old");
    for (const std::string& text :
         std::vector<std::string>{"", "  ", "😀", std::string(101, 'a'), "a\nb", "\x7f", "\xc2\x85",
                                  "\xe5\xa5", "\xc1\x81", "\xed\xa0\x80"}) {
        EXPECT_EQ(refusalOf([&] { say(shared, player, text, kNoon); }), BadRequest) << text;
    }
    say(shared, player, std::string(93, 'a') + "好𠮷", kNoon);
    EXPECT_EQ(chatLinesLeft(player), 9);
}

TEST(Channel, SellsLinesForTheDayAndIsSilentWithoutNews) {
    Options options;
    options.clock = [] { return kNoon; };
    options.prepare = [](PlayerState& player) { player.purse.gold = 15; };
    GameServer server(options);
    Visitor visitor(server);
    visitor.clock = kNoon;
    visitor.login();
    const std::string line = "msg=" + ZR::ZBase64::Encode("好");
    const std::string since = "lastTime=" + std::to_string(kNoon);
    for (int i = 0; i < 10; ++i)
        visitor.data("addChatMessageInfo", {line, since});
    EXPECT_EQ(visitor.code("addChatMessageInfo", {line, since}), NoChatLineLeft);
    EXPECT_FALSE(visitor.data("getChatMessageInfo", {since}).has("chatMessageInfo"));

    for (int i = 0; i < 2; ++i) {  // the second costs nothing: some are left
        const ink::Json bought = visitor.data("clearSendTimesToWorld");
        EXPECT_EQ(bought.integer("userGold"), 5);
        EXPECT_EQ(bought.integer("remainTimesToWorld"), 10);
    }
    for (int i = 0; i < 10; ++i)
        visitor.data("addChatMessageInfo", {line, since});
    EXPECT_EQ(visitor.code("clearSendTimesToWorld"), TooLittleGold);
    server.skip(24h);
    EXPECT_EQ(visitor.data("getChatMessageInfo").integer("remainTimesToWorld"), 10);
}

TEST(GameMaster, AnswersTheLastQuestionAfterAMinute) {
    PlayerState player = firstState("old");
    EXPECT_EQ(answerOfGameMaster(player, kNoon), "");
    askGameMaster(player, "一", kNoon);
    EXPECT_EQ(answerOfGameMaster(player, kNoon + 59), "");
    askGameMaster(player, "", kNoon + 59);
    EXPECT_NE(answerOfGameMaster(player, kNoon + 60), "");
    askGameMaster(player, "二", kNoon + 60);
    EXPECT_EQ(answerOfGameMaster(player, kNoon + 61), "");
    const std::string endless(1001, 'a');
    EXPECT_EQ(refusalOf([&] { askGameMaster(player, endless, kNoon); }), BadRequest);
}

TEST(Register, RefusesWhatTheFormWouldAndNamesThatAreTaken) {
    GameServer server;
    Visitor owner(server);
    owner.login("liubei1");
    Visitor guest(server);
    for (const auto& [name, password] : {std::pair{"short", "1234"},
                                         {"ninesigns", "1234"},
                                         {"liu_bei", "1234"},
                                         {"guanyu", "123"},
                                         {"guanyu", "12 34"}}) {
        EXPECT_EQ(guest.code("register", {std::string("username=") + name,
                                          std::string("password=") + password}),
                  BadRequest)
            << name << " " << password;
    }
    EXPECT_EQ(guest.code("register", {"username=liubei1", "password=1234"}), NameTaken);
    EXPECT_EQ(owner.code("getFeedback"), Done);
}
