#include "server/rules/fight.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <map>

#include "server/features/battle_replies.h"
#include "server/rules/dice.h"
#include "server/rules/stages.h"

using namespace server;

namespace {

enum Kind { Appear = 1, Move, WallHit, StatueHit, Duel, Skill, Dodge = 10 };

Json::Value replyOf(const Army& attacker, const Army& defender, int angle, int seed = 1) {
    PlayerState nobody;
    return battleReply(nobody,
                       {attacker, defender, fight::simulate(attacker, defender, angle, seed)});
}

// Referee reads a fight as the game does, knowing only the reply and the picture of the field, and
// objects to whatever the game could not replay or the player could see to be wrong.
class Referee {
  public:
    explicit Referee(const Json::Value& fight) : fight_(fight) {
        for (const Json::Value& ball : fight["soulDragonBoneData"])
            balls_[ball["soulDragonBoneId"].asString()] = {
                ball["side"].asInt(), ball["hpMax"].asInt(), ball["hpMax"].asInt()};
        EXPECT_EQ(balls_.size(), fight["soulDragonBoneData"].size());
        for (const Json::Value& statue : fight["stoneFighterData"]) {
            const int side = statue["side"].asInt();
            statues_[statue["stoneFighterId"].asString()] = {
                side, (side == 1 ? 19 : 245) + 24 * statue["xOfGround"].asInt(),
                156 - 24 * statue["yOfGround"].asInt()};
        }
        EXPECT_EQ(statues_.size(), fight["stoneFighterData"].size());
        walls_ = fullWalls_ = {0, fight["wallsData"]["attack"]["hp"].asInt(),
                               fight["wallsData"]["defense"]["hp"].asInt()};
    }

    void judge(std::map<int, int>& seen) {
        std::vector<std::pair<std::string, const Json::Value*>> all;
        for (const auto& [id, ball] : balls_) {
            const Json::Value& events = fight_["fightData"][id];
            ASSERT_EQ(events[0]["eventId"].asInt(), Appear);
            lastAppearance_ = std::max(lastAppearance_, events[0]["execTime"].asInt());
            for (const Json::Value& event : events)
                all.emplace_back(id, &event);
        }
        std::ranges::stable_sort(all, {}, [](auto& e) { return (*e.second)["endTime"].asInt(); });
        for (const auto& [id, event] : all) {
            ++seen[(*event)["eventId"].asInt()];
            follow(id, *event);
        }
        judgeEnd();
    }

  private:
    struct Ball {
        int side;
        int health;
        int full;
        int x = 0;
        int y = 0;
        int time = 0;
        int fell = -1;
    };
    struct Statue {
        int side;
        int x;
        int y;
        bool stands = true;
    };

    void follow(const std::string& id, const Json::Value& event) {
        Ball& ball = balls_.at(id);
        const int kind = event["eventId"].asInt();
        const int time = event["endTime"].asInt();
        const int begin = event["execTime"].asInt();
        const int struck = event["sideOfWall"].asInt();
        EXPECT_TRUE(kind == Appear || begin == ball.time) << "a gap in " << id;
        EXPECT_TRUE(kind == Move || begin == time) << "only a move takes time";
        EXPECT_TRUE(ball.fell < 0 || ball.fell == time) << id << " goes on after its fall";
        switch (kind) {
            case Move:
                move(ball, event["x"].asInt(), event["y"].asInt(), time);
                break;
            case WallHit:
                EXPECT_EQ(struck, 3 - ball.side);
                EXPECT_EQ(ball.x, ball.side == 1 ? 354 : 6);
                setWall(struck, event["hp"].asInt(), time);
                break;
            case StatueHit:
                EXPECT_EQ(struck, 3 - ball.side);
                hitStatue(ball, event, time);
                break;
            case Duel:
                EXPECT_GE(time, lastAppearance_ + 100);
                duel(id, fight_["vsData"][event["vsDataId"].asInt()], time);
                break;
            case Skill:
                EXPECT_GE(time, lastAppearance_ + 100);
                EXPECT_LE(++skills_[ball.side], 2);
                setWall(struck, event["hp"].asInt(), time);
                break;
        }
        ball.x = event["x"].asInt();
        ball.y = event["y"].asInt();
        ball.time = time;
    }

    void move(const Ball& ball, int x, int y, int time) {
        EXPECT_TRUE(x >= 6 && x <= 354 && y >= 6 && y <= 138) << x << ", " << y;
        const double length = std::hypot(x - ball.x, y - ball.y);
        EXPECT_NEAR(length, 0.18 * (time - ball.time), 1.7);
        EXPECT_FALSE(ball.side == 1 ? ball.x > 186 && x < 186 : ball.x < 174 && x > 174)
            << "back over the barrier";
        for (const auto& [id, statue] : statues_) {
            if (statue.side == ball.side || !statue.stands) continue;
            for (double way = 0; way < length; way += 4) {
                ASSERT_GE(std::max(std::abs(ball.x + (x - ball.x) * way / length - statue.x),
                                   std::abs(ball.y + (y - ball.y) * way / length - statue.y)),
                          17)
                    << "through statue " << id;
            }
        }
    }

    void setWall(int side, int health, int time) {
        EXPECT_TRUE(health >= 0 && health <= fullWalls_.at(side));
        // Two blows of one millisecond may have been sorted the other way round.
        if (walls_[side] > 0) walls_[side] = health;
        if (health == 0) lastFall_ = time;
    }

    void setHealth(Ball& ball, int health, int time) {
        EXPECT_LE(health, ball.health);
        ball.health = health;
        if (health == 0) ball.fell = lastFall_ = time;
    }

    void hitStatue(Ball& ball, const Json::Value& event, int time) {
        Statue& statue = statues_.at(event["stoneFighter"]["stoneFighterId"].asString());
        EXPECT_NE(statue.side, ball.side);
        EXPECT_EQ(std::max(std::abs(ball.x - statue.x), std::abs(ball.y - statue.y)), 18);
        if (event["stoneFighter"]["hp"].asInt() == 0) statue.stands = false;
        setHealth(ball, event["soulDragonBone"]["hp"].asInt(), time);
    }

    void duel(const std::string& id, const Json::Value& exchanges, int time) {
        EXPECT_LE(++duels_, 2);
        ASSERT_TRUE(exchanges.size() == 1 || exchanges.size() == 2);
        const Json::Value& last = exchanges[exchanges.size() - 1];
        EXPECT_EQ(last["attack"]["soulDragonBoneId"].asString(), id);
        Ball& one = balls_.at(id);
        Ball& other = balls_.at(last["defense"]["soulDragonBoneId"].asString());
        EXPECT_TRUE(one.side == 1 && other.side == 2 && other.health > 0);
        setHealth(one, last["attack"]["hp"].asInt(), time);
        setHealth(other, last["defense"]["hp"].asInt(), time);
        EXPECT_NE(one.health == 0, other.health == 0);
        const Ball& winner = one.health > 0 ? one : other;
        EXPECT_GE(30 * winner.health, winner.full) << "his bar looks empty";
    }

    void judgeEnd() {
        std::array<bool, 3> stands{};
        for (const auto& [id, ball] : balls_)
            stands[ball.side] |= ball.health > 0 && walls_[ball.side] > 0;
        const int end = stands[1] && stands[2] ? 30'000 : lastFall_;
        EXPECT_EQ(fight_["finishTime"].asInt(), end + 300);
        for (const auto& [id, ball] : balls_) {
            if (ball.time <= lastAppearance_ && ball.time > end) continue;  // it came too late
            EXPECT_EQ(ball.time, ball.fell >= 0 ? ball.fell : end) << id;
        }
        const bool leads = double(walls_[1]) / fullWalls_[1] > double(walls_[2]) / fullWalls_[2];
        EXPECT_EQ(fight_["winner"].asInt(), (stands[1] == stands[2] ? leads : stands[1]) ? 1 : 2);
    }

    const Json::Value& fight_;
    std::map<std::string, Ball> balls_;
    std::map<std::string, Statue> statues_;
    std::array<int, 3> walls_{};  // by the reply's sides, 1 and 2
    std::array<int, 3> fullWalls_{};
    std::array<int, 3> skills_{};
    int duels_ = 0;
    int lastAppearance_ = 0;
    int lastFall_ = 0;
};

// One ball that always does the same, before a wall that outlasts it.
Army loneBall(std::vector<int> skills = {}) {
    const Ball ball{{}, {1000, 60, 60, 20, 20}, std::move(skills)};
    return {.balls = {ball}, .statues = {}, .wall = 10'000};
}

std::vector<Json::Value> eventsOf(const Json::Value& reply, int kind) {
    const Json::Value& fight = reply["fight"];
    std::vector<Json::Value> found;
    for (const Json::Value& event :
         fight["fightData"][fight["soulDragonBoneData"][0]["soulDragonBoneId"].asString()]) {
        if (event["eventId"].asInt() == kind) found.push_back(event);
    }
    return found;
}

TEST(Fight, EveryTimelineCanBeReplayedAndShowsWhoWon) {
    Dice dice(1);
    std::map<int, int> seen;
    int timeouts = 0;
    for (int seed = 0; seed < 150 && !HasFailure(); ++seed) {
        const int stage = dice.between(1, seed % 2 ? 40 : stageCount);
        Army attacker = armyOf(Stage{dice.between(std::max(1, stage - 30), stage)});
        Army defender = armyOf(Stage{stage});
        if (seed % 3 == 0) attacker.wall = defender.wall *= 20;
        const int angle = seed % 10 ? dice.between(-60, 60) : 0;
        SCOPED_TRACE(testing::Message() << "seed " << seed << ", angle " << angle);
        const Json::Value reply = replyOf(attacker, defender, angle, seed);
        Referee(reply["fight"]).judge(seen);
        timeouts += reply["fight"]["finishTime"].asInt() > 30'000;
    }
    EXPECT_GT(timeouts, 0);
    for (const int kind : {WallHit, StatueHit, Duel, Skill, Dodge})
        EXPECT_GT(seen[kind], 0) << "no fight had an event " << kind;
}

TEST(Fight, BallsDoNotHoldEachOtherOffUntilTheTimeIsUp) {
    Army army = loneBall();
    army.balls.resize(5, army.balls[0]);
    army.wall = 600;
    for (int seed = 0; seed < 300; ++seed)
        EXPECT_LT(fight::simulate(army, army, seed % 2 * 20, seed).finishTime, 25'000) << seed;
}

TEST(Fight, OnlyTheInputDecides) {
    const Army army = armyOf(Stage{200});
    EXPECT_EQ(replyOf(army, army, 45, 7), replyOf(army, army, 80, 7));
    EXPECT_NE(replyOf(army, army, 45, 7), replyOf(army, army, 45, 8));
    EXPECT_NE(replyOf(army, army, 45, 7), replyOf(army, army, 44, 7));
}

TEST(Fight, BothRepliesShowTheSameArmiesWithTheDefendersGroundMirrored) {
    Army army = armyOf(Stage{200});
    army.statues = {{.kind = 1, .cell = {3, 2}}, {.kind = 1, .cell = {1, 5}}};
    army.weeds[0] = 2;
    const Json::Value before = armiesReply(army, army);
    const Json::Value fight = replyOf(army, army, 10)["fight"];
    int ball = 0;
    int statue = 0;
    std::vector<int> columns;
    std::vector<std::string> ids;
    for (const std::string side : {"attack", "defense"}) {
        const Json::Value& half = before[side + "UserStageSoulDragonBoneInfo"];
        for (const Json::Value& shown : half["soulIdList"]) {
            const Json::Value& fought = fight["soulDragonBoneData"][ball++];
            EXPECT_EQ(shown["stageSoulDragonBoneDefId"], fought["soulDragonBoneId"]);
            EXPECT_EQ(shown["soulDefId"], fought["soulDefId"]);
        }
        for (const Json::Value& shown : half["stonefighterIdList"]) {
            const Json::Value& fought = fight["stoneFighterData"][statue++];
            EXPECT_EQ(shown["stageStoneFighterDefId"], fought["stoneFighterId"]);
            EXPECT_EQ(shown["x"], fought["xOfGround"]);
            columns.push_back(shown["x"].asInt());
            ids.push_back(fought["stoneFighterId"].asString());
        }
    }
    EXPECT_EQ(ball, 2 * int(army.balls.size()));
    EXPECT_EQ(columns, (std::vector{3, 1, 1, 3}));
    EXPECT_TRUE(std::ranges::is_sorted(ids)) << "lower rows are drawn later";
    EXPECT_EQ(fight["groundData"]["defense"].asString(), "0_0_2_0_0_0_0_0_0_0_0_0_0_0_0_0_0_0");
}

TEST(Fight, AStatueTakesABlowAndReturnsOne) {
    Army defender{.balls = {}, .statues = {}, .wall = 10'000};
    defender.statues = {{.kind = 1, .cell = {3, 3}}};
    struct Case {
        int Strength::*certain;
        int statueLeft;  // of 100; a blow is 60 * 60 / (60 + 15)
        int ballLeft;    // of 1000; 25 * 25 / (25 + 20)
    };
    for (const auto [certain, statueLeft, ballLeft] :
         {Case{nullptr, 52, 987}, Case{&Strength::criticalHit, 4, 987},
          Case{&Strength::block, 52, 994}, Case{&Strength::dodge, 52, 1000}}) {
        Army attacker = loneBall();
        if (certain) attacker.balls[0].strength.*certain = 100;
        const Json::Value hit = eventsOf(replyOf(attacker, defender, 3), StatueHit).at(0);
        EXPECT_EQ(hit["stoneFighter"]["hp"].asInt(), statueLeft);
        EXPECT_EQ(hit["soulDragonBone"]["hp"].asInt(), ballLeft);
    }
}

TEST(Fight, TheFifthHitCastsTheSoulsFirstSkill) {
    const Army wall{.balls = {}, .statues = {}, .wall = 10'000};
    // Skill 14 makes 66 of the attack.
    const Json::Value strike = eventsOf(replyOf(loneBall({14, 5, 6}), wall, 20), Skill).at(0);
    EXPECT_EQ(strike["soulSkillDefId"].asInt(), 5);
    EXPECT_EQ(strike["soulSkillType"].asInt(), 1);
    EXPECT_EQ(strike["sideOfWall"].asInt(), 2);
    EXPECT_EQ(strike["hp"].asInt(), 10'000 - (5 + 3) * 66);

    const Json::Value mend = eventsOf(replyOf(loneBall({6, 5}), wall, 20), Skill).at(0);
    EXPECT_EQ(mend["soulSkillType"].asInt(), 2);
    EXPECT_EQ(mend["sideOfWall"].asInt(), 1);
    EXPECT_EQ(mend["hp"].asInt(), 10'000);
}

}  // namespace
