#include <gtest/gtest.h>

#include "server/features/replies.h"
#include "server/rules/line_up.h"
#include "tests/server/visitor.h"

using namespace server;

TEST(Rankings, TheBestHundredAndThePlayersTruePlace) {
    GameServer server;
    Visitor visitor(server);
    visitor.login();
    const PlayerState player = server.player();
    const Strength strength = lineUpStrength(player);
    int type = 0;
    for (const int score : {strength.attackMax, strength.defenseMax, player.purse.money, 0}) {
        const ink::Json data = visitor.data("rankingList", {"rankType=" + std::to_string(++type)});
        SCOPED_TRACE(type);
        const ink::Json top = data["top"];
        ASSERT_EQ(top.size(), 100u);
        for (int i = 1; i < 100; ++i) {
            EXPECT_EQ(top[i].integer("ranking"), i + 1);
            EXPECT_LE(top[i].integer("score"), top[i - 1].integer("score"));
        }
        EXPECT_EQ(data["owner"].integer("score"), score);
        EXPECT_GT(data["owner"].integer("orderId"), 150);
    }
    for (const char* unknown : {"rankType=0", "rankType=5"})
        EXPECT_EQ(visitor.code("rankingList", {unknown}), 100);

    server.edit([](PlayerState& rich) { rich.purse.money = 99'000'000; });
    const ink::Json data = visitor.data("rankingList", {"rankType=3"});
    EXPECT_EQ(data["owner"].integer("orderId"), 1);
    EXPECT_EQ(data["top"][0].text("name"), encoded(player.name));
}
