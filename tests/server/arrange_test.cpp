/*
 * Moves souls between places and buys a ball directly on a PlayerState, with no server involved.
 * Each test builds its own state with firstState, and refusalOf turns a refused move into a code
 * that can be compared with Done. Within a test the calls share that state, so their order
 * matters.
 */
#include "server/rules/arrange.h"

#include <gtest/gtest.h>

#include "server/rules/souls.h"
#include "server/web/saved_shape.h"
#include "tests/server/refusal_of.h"

using namespace server;

TEST(Arranging, FullAreasTakeSoulsOnlyInExchange) {
    PlayerState player = firstState("old");
    // With the aid area and the storehouse both full, a bare move is refused, while a swap with
    // soul 14 needs no free place.
    for (int i = 0; i < storehousePlaces; ++i)
        gainSoul(player, 1);
    const auto fromBall = [&](const SoulPlace& to) {
        return refusalOf([&] { exchangePlaces(player, placeOnBall(player, 1), to); });
    };
    EXPECT_EQ(fromBall({Position::Aid}), AidAreaFull);
    EXPECT_EQ(fromBall({Position::Storehouse}), StorehouseFull);
    EXPECT_EQ(fromBall(placeOfSoul(player, 14)), Done);
    EXPECT_EQ(soulOnBall(player, 1)->id, 14);
    EXPECT_EQ(findSoul(player, 1).position, Position::Storehouse);
    EXPECT_EQ(findSoul(player, 1).ball, 0);
}

TEST(Arranging, ABallHasToBeOpenAndItsSoulTheOnlyOneOfItsKind) {
    PlayerState player = firstState("new");
    player.bones = {{.ball = 1}, {.ball = 2}};
    // The twin may replace the soul on ball 1 but not stand beside it on ball 2.
    const int twin = gainSoul(player, soulOnBall(player, 1)->kind).id;
    const auto put = [&](int soul, int ball) {
        return refusalOf(
            [&] { exchangePlaces(player, placeOfSoul(player, soul), placeOnBall(player, ball)); });
    };
    EXPECT_EQ(put(999, 2), NotOwned);
    EXPECT_EQ(put(2, 3), BallLocked);
    EXPECT_EQ(put(twin, 2), SameSoulTwice);
    EXPECT_EQ(put(twin, 1), Done);
    EXPECT_EQ(put(twin, 2), Done);
    EXPECT_FALSE(soulOnBall(player, 1));
}

TEST(Arranging, OnlyTheFifthBallIsSoldAndOnlyOnce) {
    PlayerState player = firstState("new");
    player.purse.gold = 2000;
    EXPECT_EQ(refusalOf([&] { buyBall(player, 4); }), BadRequest);
    EXPECT_EQ(buyBall(player, 5).level, 1);
    EXPECT_EQ(refusalOf([&] { buyBall(player, 5); }), BadRequest);
    // One sale was charged, 2000 - 998 = 1002, and the two refusals cost nothing.
    EXPECT_EQ(player.purse.gold, 1002);
}
