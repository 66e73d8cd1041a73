#include "server/rules/plunder.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "server/rules/statues.h"
#include "server/web/saved_shape.h"
#include "tests/server/refusal_of.h"

using namespace server;

TEST(Plunder, EveryPieceHasHoldersNearThePlayersLevel) {
    const PlayerState player = firstState("old");
    const Rivals& rivals = rivalsOf(player, 1);
    for (int piece = 1; piece <= statueKinds * piecesPerStatue; ++piece) {
        const std::vector<const Rival*> holders = holdersNear(player, rivals, piece);
        EXPECT_EQ(holders.size(), 6u);
        for (const Rival* holder : holders) {
            EXPECT_GT(piecesOwned(*holder, piece), 0);
            EXPECT_NEAR(holder->level, player.level, 10);
        }
    }
    EXPECT_EQ(holdersNear(player, Rivals(2), 1).size(), 2u);  // although neither has it
    for (const int piece : {0, 51})
        EXPECT_EQ(refusalOf([&] { holdersNear(player, rivals, piece); }), BadRequest);
}

TEST(Plunder, ANewRaiderFindsEachFirstPieceWithSomebodyOfTwoBalls) {
    PlayerState player = firstState("new");
    player.level = 10;
    for (int serverId = 1; serverId <= 3; ++serverId) {
        const Rivals& rivals = rivalsOf(player, serverId);
        for (const int piece : piecesOfKind(1))
            EXPECT_EQ(holdersNear(player, rivals, piece).front()->bones.size(), 2u) << piece;
    }
}

TEST(Plunder, SixWinsInTenBringThePieceAndNoDefeatDoes) {
    const Rivals& rivals = rivalsOf(firstState("old"), 1);
    const auto piecesFrom = [&](PlayerState player, const Rival& holder, bool wins) {
        constexpr int fights = 100;
        const int piece = holder.pieces.begin()->first;
        player.level = 10;
        player.exp = 0;
        player.pieces.clear();
        player.stamina.points = 5 * fights;
        Dice dice(1);
        for (int i = 0; i < fights; ++i)
            EXPECT_EQ(plunder(player, rivals, holder.userId, piece, 0, dice).battle.won(), wins);
        EXPECT_EQ(player.stamina.points, 0);
        return piecesOwned(player, piece);
    };
    EXPECT_NEAR(piecesFrom(firstState("old"), rivals.front(), true), 60, 12);
    EXPECT_EQ(piecesFrom(firstState("new"), rivals.back(), false), 0);
}

TEST(Plunder, Refusals) {
    PlayerState player = firstState("old");
    const Rivals& rivals = rivalsOf(player, 1);
    const int holder = holdersNear(player, rivals, 7).front()->userId;
    const auto other =
        std::ranges::find(rivals, 0, [](const Rival& rival) { return piecesOwned(rival, 7); });
    Dice dice(1);
    const auto raid = [&](int rival) {
        return refusalOf([&] { plunder(player, rivals, rival, 7, 0, dice); });
    };
    EXPECT_EQ(raid(12), BadRequest);
    EXPECT_EQ(raid(other->userId), BadRequest);
    player.stamina.points = 4;
    EXPECT_EQ(raid(holder), TooLittleStamina);
    player.souls.clear();
    EXPECT_EQ(raid(holder), EmptyLineUp);
    player.level = 9;
    EXPECT_EQ(raid(holder), LevelTooLow);
}
