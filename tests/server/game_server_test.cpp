#include "server/game_server.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include <climits>
#include <set>

#include "Classes/Common/ZBase64.h"
#include "server/rules/state.h"
#include "tests/server/visitor.h"
#include "tests/temp_folder.h"

using namespace server;
using namespace std::chrono_literals;

namespace {

constexpr const char* form = "application/x-www-form-urlencoded";

}  // namespace

TEST(GameServer, KeepsThePlayersOverARestart) {
    Options options;
    const TempFolder folder;
    options.stateFile = folder.path() / "state.json";
    options.prepare = [](PlayerState& player) { player.stamina.points = 50; };
    {
        GameServer server(options);
        Visitor visitor(server);
        const ink::Json login = visitor.login();
        EXPECT_EQ(login.integer("avatarId"), 0);
        EXPECT_EQ(login.integer("guideStep"), 39);
        const std::string name = "name=" + ZR::ZBase64::Encode("卧龙岗主");
        EXPECT_EQ(visitor.code("createRole", {"avatarId=7", name}), 100);
        EXPECT_EQ(visitor.code("createRole", {"avatarId=4", name}), 1);
        EXPECT_EQ(visitor.data("addHp").integer("gold"), 180);
        EXPECT_EQ(visitor.code("newBieGuideSkip", {"guideStep=40"}), 1);
    }
    GameServer server(options);
    Visitor visitor(server);
    const ink::Json login = visitor.login();
    EXPECT_EQ(login.integer("avatarId"), 4);
    EXPECT_EQ(login.integer("guideStep"), 40);
    EXPECT_EQ(visitor.data("getUserInfo").integer("gold"), 180);
    EXPECT_EQ(visitor.login("another").integer("avatarId"), 0);
}

TEST(GameServer, ChecksWhoAsks) {
    GameServer server;
    Visitor visitor(server);
    EXPECT_EQ(visitor.code("getUserInfo"), 104);
    visitor.login();
    EXPECT_EQ(visitor.code("getUserInfo"), 1);

    const Visitor good = visitor;
    visitor.signingKey.back() = '0';
    EXPECT_EQ(visitor.code("getUserInfo"), 100);
    visitor = good;
    visitor.userId = "10999";
    EXPECT_EQ(visitor.code("getUserInfo"), 100);
    visitor = good;
    visitor.clock = std::time(nullptr) - 3600;
    EXPECT_EQ(visitor.code("getUserInfo"), 101);
    visitor.clock += 7200;
    EXPECT_EQ(visitor.code("getUserInfo"), 101);
    server.skip(1h);
    EXPECT_EQ(visitor.code("getUserInfo"), 1);

    visitor = good;
    Visitor(server).login();
    EXPECT_EQ(visitor.code("getUserInfo"), 103);
}

TEST(GameServer, StaminaGrowsAndCanBeBoughtSoOftenADay) {
    Options options;
    options.newPlayers = "old";
    const std::time_t start = std::time(nullptr);
    options.clock = [=] { return start; };
    GameServer server(options);
    Visitor visitor(server);
    visitor.clock = start;
    visitor.login();
    server.skip(599s);
    EXPECT_EQ(visitor.data("getUserInfo").integer("hp"), 65);
    server.skip(1s);
    EXPECT_EQ(visitor.data("getUserInfo").integer("hp"), 66);
    server.skip(24h);
    EXPECT_EQ(visitor.data("getUserInfo").integer("hp"), 120);

    int bought = 0;
    const auto buy = [&] {
        server.edit([](PlayerState& player) { player.stamina.points = 0; });
        return visitor.code("addHp");
    };
    while (buy() == 1 && bought < 20)
        ++bought;
    EXPECT_GT(bought, 0);
    EXPECT_EQ(buy(), 210);
    EXPECT_EQ(visitor.data("getHpPrice").integer("addHpTimes"), bought);
    EXPECT_EQ(visitor.data("getHpPrice").integer("vipAddHpTimes"), bought);
    server.skip(24h);
    EXPECT_EQ(visitor.data("getHpPrice").integer("addHpTimes"), 0);
}

TEST(GameServer, MakesTroubleOnDemand) {
    GameServer server;
    Visitor visitor(server);
    visitor.login();
    Trouble once = Trouble::code(201);
    once.times = 1;
    server.trouble("getHpPrice", once);
    EXPECT_EQ(visitor.code("getHpPrice"), 201);
    EXPECT_EQ(visitor.code("getHpPrice"), 1);
    server.trouble("getHpPrice", {.refusal = 201, .times = 0});
    EXPECT_EQ(visitor.code("getHpPrice"), 1);

    server.trouble("*", *Trouble::read("empty"));
    EXPECT_FALSE(visitor.ask("getUserInfo"));
    server.trouble("*", *Trouble::read("nodata"));
    EXPECT_FALSE(visitor.data("getUserInfo"));
    server.trouble("*", *Trouble::read("late:50"));
    const auto start = std::chrono::steady_clock::now();
    EXPECT_TRUE(visitor.data("getUserInfo"));
    EXPECT_GE(std::chrono::steady_clock::now() - start, 50ms);
    EXPECT_EQ(server.count("getUserInfo"), 3);
}

TEST(GameServer, SpoilsOneThingOfATrueReplyBySeed) {
    const std::string reply = R"({"code":1,"data":{"list":[{"a":5},{"a":6}],"name":"x"}})";
    std::set<std::string> seen;
    for (unsigned seed = 0; seed < 300; ++seed) {
        const std::string spoiled = spoilReply(reply, seed);
        EXPECT_NE(spoiled, reply);
        EXPECT_EQ(spoiled, spoilReply(reply, seed));
        seen.insert(spoiled);
    }
    EXPECT_TRUE(seen.contains(R"({"code":1,"data":{"list":[{"a":5},{"a":6}]}})"));
    EXPECT_TRUE(seen.contains(R"({"code":1,"data":{"list":[],"name":"x"}})"));

    GameServer server;
    Visitor visitor(server);
    const std::string list = visitor.text("getServerList");
    server.trouble("*", Trouble::spoiled(7));
    EXPECT_EQ(visitor.text("getServerList"), spoilReply(list, 7));
    EXPECT_EQ(visitor.text("getServerList"), list);
}

TEST(GameServer, TakesNoOrdersFromAWebPage) {
    GameServer server;
    httplib::Client client(server.host());
    const std::string order = "act=getServerList&how=201";
    EXPECT_EQ(client.Get("/admin/trouble?" + order)->status, 404);
    for (const char* path : {"/admin/trouble", "/order", "/user", "/Server/server/index.php"})
        EXPECT_EQ(client.Post(path, {{"Origin", "null"}}, order, form)->status, 403) << path;
    EXPECT_EQ(Visitor(server).code("getServerList"), 1);
    client.Post("/admin/trouble", order, form);
    EXPECT_EQ(Visitor(server).code("getServerList"), 201);
}

TEST(GameServer, AbsurdNumbersAndOrdersForNobodyChangeNothing) {
    GameServer server;
    Visitor visitor(server);
    const auto order = [&](const std::string& product, int amount) {
        const std::string body = R"(key={"act":"CREATE","userid":"tester","serverCode":"1",)"
                                 R"("commodity":")" +
                                 product + R"(","amount":)" + std::to_string(amount) + "}";
        const auto reply = httplib::Client(server.host()).Post("/order", body, form);
        return ink::Json::parse(reply->body).integer("errorCode");
    };
    EXPECT_NE(order("60元宝", 1), 0) << "there is no such player yet";
    visitor.login();
    EXPECT_NE(order("60元宝", -1), 0);
    EXPECT_NE(order("60元宝", INT_MAX), 0);
    EXPECT_NE(order("-60元宝", 1), 0);
    EXPECT_EQ(order("60元宝", 2), 0);
    EXPECT_EQ(server.player().purse.gold, 200 + 120);

    visitor.ask("newBieGuideSkip", {"guideStep=2147483647"});
    EXPECT_EQ(server.player().guideStep, 39);
}

// A bar reads ten entries between two requests and never goes back; a new one begins at the first.
TEST(GameServer, TheMarqueeHasNewsWhereTheBarReads) {
    GameServer server;
    Visitor visitor(server);
    visitor.login();
    const auto expectNewsFrom = [&](int place) {
        const std::string reply = visitor.text("getMarqueeMessage");
        EXPECT_LT(reply.size(), 500'000u);
        const ink::Json list = ink::Json::parse(reply)["data"];
        for (int i = place; i < place + 10; ++i)
            EXPECT_GT(list[i].integer("type"), 0) << i;
    };
    for (int request = 0; request < 30; ++request)
        expectNewsFrom(10 * request);
    constexpr int aWeekOfRequests = 7 * 24 * 12;
    server.edit([](PlayerState& player) { player.newsRequests = aWeekOfRequests; });
    expectNewsFrom(10 * aWeekOfRequests);
    visitor.data("getUserInfoForHome");
    expectNewsFrom(0);
}

TEST(GameServer, HasItsPortForItself) {
    GameServer server;
    Options options;
    options.port = std::stoi(server.url().substr(server.url().rfind(':') + 1));
    EXPECT_THROW(GameServer{options}, std::runtime_error);
}

TEST(GameServer, ListsAsManyServersAsAskedFor) {
    Options options;
    options.servers = 30;
    GameServer server(options);
    const ink::Json list = Visitor(server).data("getServerList")["serverInfo"];
    ASSERT_EQ(list.size(), 30u);
    EXPECT_TRUE(list[29].text("url").ends_with("/s30/Server/server/index.php?"));
}
