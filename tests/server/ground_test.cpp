#include "server/rules/ground.h"

#include <gtest/gtest.h>

#include "server/rules/statues.h"
#include "server/web/saved_shape.h"
#include "tests/server/refusal_of.h"

using namespace server;

// The old hand has statue 1 on cell 1, 1, statue 9 in store and a weed on cell 1, 6.
TEST(Ground, RefusesWhatCannotBeArranged) {
    PlayerState player = firstState("old");
    EXPECT_EQ(refusalOf([&] { replaceStatue(player, 9, 999, {1, 1}); }), NotOwned);
    EXPECT_EQ(refusalOf([&] { replaceStatue(player, 9, 1, {2, 1}); }), BadRequest);
    EXPECT_EQ(refusalOf([&] { replaceStatue(player, 1, 9, {}); }), BadRequest);
    EXPECT_EQ(refusalOf([&] { storeStatue(player, 9); }), BadRequest);
    EXPECT_EQ(refusalOf([&] { clearWeed(player, {1, 1}); }), BadRequest);

    player.purse.money = weedPrice(3) - 1;
    EXPECT_EQ(refusalOf([&] { clearWeed(player, {1, 6}); }), TooLittleMoney);
    while (storedStatues(player).size() < storePlaces)
        gainStatue(player, 1);
    EXPECT_EQ(refusalOf([&] { storeStatue(player, 1); }), StatueStoreFull);
}

TEST(Ground, AReplacedStatueTakesThePlaceInTheStore) {
    PlayerState player = firstState("old");
    replaceStatue(player, 11, 1, {1, 1});
    EXPECT_EQ(statueAt(player, {1, 1})->id, 11);
    EXPECT_EQ(storedStatues(player).at(2).id, 1);
}
