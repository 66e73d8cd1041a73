#include "server/rules/rivals.h"

#include <gtest/gtest.h>

#include <set>

#include "server/rules/army.h"
#include "server/rules/bones.h"
#include "server/rules/ranking.h"
#include "server/rules/statues.h"
#include "server/web/saved_shape.h"
#include "tests/server/refusal_of.h"

namespace server {
namespace {

TEST(Rivals, EachIsSomebodyOfItsOwnWithAnArmyThatTheGameCanDraw) {
    const Rivals& rivals = rivalsOf(firstState("new"), 1);
    std::set<std::string> names;
    for (const Rival& rival : rivals) {
        SCOPED_TRACE(rival.userId);
        names.insert(rival.name);
        EXPECT_EQ(rival.name.find_first_of("0123456789"), std::string::npos);
        EXPECT_EQ(&findRival(rivals, rival.userId), &rival);
        EXPECT_TRUE(rival.level >= 10 && rival.level <= 60);
        EXPECT_GE(lineUp(rival).size(), 2u);
        EXPECT_LE(rival.bones[0].level, highestBoneLevel);
        EXPECT_LE(groundStatues(rival).at(0).level, highestStatueLevel);
        EXPECT_LE(rival.arena.wins, rival.arena.fights);
    }
    EXPECT_EQ(names.size(), 200u);
    EXPECT_NE(rivals[0].name, rivalsOf(firstState("new"), 2)[0].name);
    EXPECT_EQ(refusalOf([&] { findRival(rivals, 10001); }), BadRequest);
}

TEST(Rivals, NoneBearsThePlayersName) {
    PlayerState player = firstState("new");
    const Rival& namesake = rivalsOf(player, 1)[7];
    player.name = namesake.name;
    const Rival& renamed = findRival(rivalsOf(player, 1), namesake.userId);
    EXPECT_NE(renamed.name, player.name);
    EXPECT_EQ(renamed.might, namesake.might);
}

TEST(Rivals, ANewPlayerRanksLastAndTheOldHandInTheUpperHalf) {
    const auto placeOf = [](const PlayerState& player) {
        return Ranking(rivalsOf(player, 1), player, Ranking::ArenaPoints).placeOf(player);
    };
    EXPECT_EQ(placeOf(firstState("new")), 201);
    EXPECT_LT(placeOf(firstState("old")), 100);
}

}  // namespace
}  // namespace server
