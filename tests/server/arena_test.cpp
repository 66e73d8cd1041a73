#include "server/rules/arena.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <chrono>

#include "server/web/saved_shape.h"
#include "tests/server/refusal_of.h"
#include "tests/server/visitor.h"

namespace server {
namespace {

using namespace std::chrono_literals;
using Kind = ArenaFight::Kind;

constexpr Time noon = 1'400'000'000;
constexpr int hour = 3600;

struct ArenaRules : testing::Test {
    PlayerState player = firstState("old");
    const Rivals& rivals = rivalsOf(player, 1);
    const Rival& weakest = rivals.front();
    const Rival& strongest = rivals.back();
    Dice dice{1};

    std::vector<int> offered(Difficulty difficulty) {
        std::vector<int> ids;
        for (const Opponent& opponent : offerOpponents(player, rivals, difficulty, dice))
            ids.push_back(opponent.rival->userId);
        return ids;
    }
};

TEST_F(ArenaRules, AnOldHandWinsMostEasyFightsAndLosesMostHardOnes) {
    struct Case {
        Difficulty difficulty;
        int least, most;  // of a hundred
    };
    for (const auto& [difficulty, least, most] : {Case{Difficulty::Easy, 72, 100},
                                                  {Difficulty::Normal, 35, 72},
                                                  {Difficulty::Hard, 5, 38}}) {
        player.today = {};
        player.today.arenaFightsBought = 100;
        for (int i = 0; i < 100; ++i) {
            const Rival& rival = findRival(rivals, offered(difficulty).at(i % 5));
            challenge(player, rival, difficulty, dice.between(-45, 45), noon);
        }
        EXPECT_GE(player.today.arenaWins, least) << int(difficulty);
        EXPECT_LE(player.today.arenaWins, most) << int(difficulty);
    }
    EXPECT_EQ(player.arena.log.size(), 30u);
    EXPECT_EQ(player.arena.log.front().id, player.arena.lastLogId - 29);
}

TEST_F(ArenaRules, AListHoldsUntilTheNextFightAndIsFullEvenForTheWeakest) {
    const std::vector<int> first = offered(Difficulty::Normal);
    EXPECT_EQ(offered(Difficulty::Normal), first);
    challenge(player, weakest, Difficulty::Easy, 0, noon);
    EXPECT_NE(offered(Difficulty::Normal), first);

    player = firstState("new");
    EXPECT_EQ(refusalOf([&] { offered(Difficulty::Easy); }), LevelTooLow);
    player.level = 10;
    EXPECT_EQ(offered(Difficulty::Easy).at(0), weakest.userId);
    const auto hard = offerOpponents(player, rivals, Difficulty::Hard, dice);
    EXPECT_EQ(hard.size(), 5u);
    EXPECT_EQ(std::ranges::count(hard, true, &Opponent::isStranger), 1);
}

TEST_F(ArenaRules, FightsBringPointsAndPrizesUntilTheyAreUsedUp) {
    const int before = player.arena.points;
    const auto claim = [&](int prize) {
        return refusalOf([&] { claimArenaPrize(player, prize); });
    };
    EXPECT_EQ(challenge(player, strongest, Difficulty::Hard, 0, noon).points, 2);
    EXPECT_EQ(challenge(player, weakest, Difficulty::Easy, 0, noon).points, 10);
    EXPECT_EQ(challenge(player, weakest, Difficulty::Normal, 0, noon).points, 15);
    EXPECT_EQ(claim(1), NothingToCollect);
    EXPECT_EQ(challenge(player, weakest, Difficulty::Hard, 0, noon).points, 20);
    EXPECT_EQ(player.arena.points, before + 47);
    EXPECT_EQ(claimArenaPrize(player, 1), (Reward{RewardKind::Money, 3000}));
    EXPECT_EQ(claim(1), AlreadyReceived);
    EXPECT_EQ(claim(4), BadRequest);

    player.today.arenaFights = 15;
    EXPECT_FALSE(arenaWaits(player));
    EXPECT_EQ(refusalOf([&] { challenge(player, weakest, Difficulty::Easy, 0, noon); }),
              DailyLimit);
    player.purse.gold = 39;
    buyArenaFights(player);
    buyArenaFights(player);  // costs nothing while some are left
    EXPECT_EQ(arenaFightsLeft(player), 15);
    EXPECT_EQ(player.purse.gold, 19);
    player.today.arenaFights = 30;
    EXPECT_EQ(refusalOf([&] { buyArenaFights(player); }), TooLittleGold);
}

// The last two come after a clock that was ahead.
TEST_F(ArenaRules, AttacksAreMadeUpForAndCostNothing) {
    const int points = player.arena.points;
    for (const auto& [hours, entries] :
         {std::pair{0, 5}, {3, 5}, {5, 6}, {8, 7}, {100, 12}, {9, 12}, {13, 13}}) {
        sufferAttacks(player, rivals, noon + hours * hour, dice);
        EXPECT_EQ(std::ssize(player.arena.log), entries) << hours;
    }
    EXPECT_EQ(player.arena.points, points);
    EXPECT_EQ(arenaFightsLeft(player), 15);
}

TEST_F(ArenaRules, TheLogKeepsNewFightsAfterAClockThatWasAhead) {
    player.arena.lastLogId = 30;
    for (int id = 1; id <= 30; ++id)
        player.arena.log.push_back({.id = id, .time = noon + hour});
    for (const int fight : {31, 32}) {
        challenge(player, weakest, Difficulty::Easy, 0, noon + fight);
        EXPECT_EQ(player.arena.log.size(), 30u);
        EXPECT_EQ(player.arena.log.at(fight - 31).id, fight);
    }
}

TEST_F(ArenaRules, ARevengeAnswersOneLostDefenceOnce) {
    player.arena.lastLogId = 3;
    player.arena.log = {{1, Kind::Beaten, weakest.userId},
                        {2, Kind::Beaten, strongest.userId},
                        {3, Kind::Held, weakest.userId}};
    EXPECT_EQ(refusalOf([&] { takeRevenge(player, weakest, 2, 0, noon); }), NotOwned);
    EXPECT_EQ(takeRevenge(player, weakest, 1, 0, noon).points, 15);
    EXPECT_EQ(takeRevenge(player, strongest, 2, 0, noon).points, 2);
    for (const int id : {1, 3})
        EXPECT_EQ(refusalOf([&] { takeRevenge(player, weakest, id, 0, noon); }), NotOwned);
    ASSERT_EQ(player.arena.log.size(), 3u);
    EXPECT_EQ(player.arena.log[1].kind, Kind::Avenged);
    EXPECT_EQ(player.arena.log[2].kind, Kind::Lost);
    EXPECT_EQ(arenaFightsLeft(player), 13);
}

TEST(ArenaCommands, BoughtFightsLastForTheDay) {
    Options options;
    options.newPlayers = "old";
    GameServer server(options);
    Visitor visitor(server);
    visitor.login();
    const auto played = [&] {
        return visitor.data("getFightPlayerHomeInfo")["fightPlayerInfo"].integer("playTimesToday");
    };
    server.edit([](PlayerState& player) { player.today.arenaFights = 15; });
    EXPECT_EQ(visitor.data("buyFightPlayerTimes").integer("playTimes"), 15);
    EXPECT_EQ(played(), 0);
    EXPECT_EQ(visitor.code("getFightPlayerVsInfo", {"vsUserId=7"}), BadRequest);
    server.skip(24h);
    visitor.login();
    EXPECT_EQ(played(), 0);
}

}  // namespace
}  // namespace server
