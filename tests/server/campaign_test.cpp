/*
 * Checks the campaign on three levels: the balance of simulated fights, the tables behind the
 * stages, and the requests a player sends. The tuning tests build armies from player states and
 * stages, then count victories over many angles and seeds. The command tests share a fixture that
 * puts the player just before a stage, fights it through the server and compares the answer with
 * the saved state. Fights change that state, so values to compare with are read before them.
 */
#include "server/rules/campaign.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <set>
#include <sstream>

#include "server/rules/achievements.h"
#include "server/rules/arrange.h"
#include "server/rules/bones.h"
#include "server/rules/data.h"
#include "server/rules/player.h"
#include "server/rules/souls.h"
#include "server/rules/statues.h"
#include "server/web/saved_shape.h"
#include "tests/server/visitor.h"

using namespace server;

namespace {

// --- Who can win what ---------------------------------------------------------------------------

PlayerState trained() {
    // A new player who has strengthened just the first soul and the bone of ball 1, by ten levels
    // each.
    PlayerState player = firstState("new");
    player.souls[0].level += 10;
    boneOf(player, 1).level += 10;
    return player;
}

// Five-star souls, bones and buildings of level 50, but no weapon.
PlayerState master() {
    PlayerState player = firstState("old");
    // The old souls must go first: they would occupy the balls and might be of the same kinds as
    // those put there below.
    player.souls.clear();
    player.weapons.clear();
    for (Building& building : player.buildings)
        building.level = 50;
    for (int ball = 1; ball <= ballCount; ++ball) {
        // Each ball takes a different entry of the list, as two souls of one kind can't stand in
        // the line-up together. Entry 0 is passed over, so the list needs at least ballCount + 1
        // kinds.
        putOnBall(player, gainSoul(player, soulKindsWithStars(5)[ball], 50).id, ball);
        boneOf(player, ball).level = 50;
    }
    return player;
}

// Counts the fights of one series. quick includes lost fights too, since it is about their length
// and not about who won.
struct Tally {
    int fights = 0;
    int won = 0;
    int quick = 0;

    void add(const fight::Outcome& outcome) {
        ++fights;
        won += outcome.winner == fight::Attacker;
        quick += outcome.finishTime <= 15'000;
    }
};

TEST(Tuning, StagesAreAsHardAsTheirPlayersAreStrong) {
    struct Case {
        const char* who;
        PlayerState player;
        Stage stage;
        int least;  // per cent won, over all angles
        int most;
    };
    Tally all;
    const PlayerState fresh = firstState("new");
    const PlayerState old = firstState("old");
    // The same state is measured against easy and hard stages, so the bounds hold the difficulty
    // from both sides: a new player must win at least 65 per cent at stage 4, but at most 25 per
    // cent at its elite form.
    for (const auto& [who, player, stage, least, most] : {
             Case{"new", fresh, {1}, 95, 100},
             Case{"new", fresh, {2}, 95, 100},
             Case{"new", fresh, {3}, 95, 100},
             Case{"new", fresh, {4}, 65, 100},
             Case{"new", fresh, {4, true}, 0, 25},
             Case{"new", fresh, {12}, 1, 25},
             Case{"trained", trained(), {12}, 65, 100},
             Case{"old", old, {167}, 95, 100},
             Case{"old", old, {572, true}, 20, 65},
             Case{"master", master(), {572, true}, 80, 100},
         }) {
        SCOPED_TRACE(testing::Message() << who << " at stage " << stage.number);
        const Army attacker = armyOf(player);
        const Army defender = armyOf(stage);
        Tally tally;
        for (int angle = -45; angle <= 45; ++angle) {
            // The running total serves as the seed, so no two fights of the whole table share one,
            // and repeated runs give the same results.
            const fight::Outcome outcome = fight::simulate(attacker, defender, angle, all.fights);
            tally.add(outcome);
            all.add(outcome);
        }
        // Multiplies instead of dividing, so nothing is rounded away. With 91 angles and a least
        // of 65, 60 victories pass (6000 >= 5915) and 59 fail (5900).
        EXPECT_GE(100 * tally.won, least * tally.fights);
        EXPECT_LE(100 * tally.won, most * tally.fights);
    }
    // Taken over the whole table, not for each case: ten cases of 91 angles make 910 fights, of
    // which 728 must be quick.
    EXPECT_GE(100 * all.quick, 80 * all.fights);
}

TEST(Tuning, AimingDecidesAnEvenFight) {
    // Both sides get the same army, so strength can't explain a difference between the angles.
    const Army army = armyOf(firstState("old"));
    std::vector<int> wins;
    for (int angle = -45; angle <= 45; angle += 9) {
        Tally tally;
        // The same hundred seeds are used for each of the 11 angles. A hundred fights also make
        // the number won a percentage.
        for (int seed = 0; seed < 100; ++seed)
            tally.add(fight::simulate(army, army, angle, seed));
        wins.push_back(tally.won);
    }
    EXPECT_GE(std::ranges::max(wins), 50);
    EXPECT_GE(std::ranges::max(wins), 2 * std::ranges::min(wins));
}

TEST(Tuning, SixteenStagesBringANewPlayerNearLevelFive) {
    int exp = 0;
    for (int stage = 1; stage <= 16; ++stage)
        exp += usualSpoils({stage}, Rating::A).exp;
    EXPECT_NEAR(exp, experienceAt(5), 100);
}

// --- The stages ---------------------------------------------------------------------------------

TEST(Stages, EachHasAnArmyThatTheGameCanDrawAndPayThatItCanCount) {
    // Stops after the first stage that fails, so that one broken rule isn't reported for hundreds
    // of stages.
    for (int number = 1; number <= stageCount && !HasFailure(); ++number) {
        SCOPED_TRACE(number);
        // With four stages to a place this makes 4, 12, 20 and so on elite and leaves 8, 16, 24
        // ordinary, so boss stages are tried in both forms.
        const Stage stage{number, number % 8 == 4};
        const Army army = armyOf(stage);
        // An assertion and not an expectation, because balls[0] is read right after it.
        ASSERT_TRUE(!army.balls.empty() && army.balls.size() <= ballCount);
        // Works in both directions: the boss leads the army at a boss stage, and must not lead it
        // at another one.
        EXPECT_EQ(army.balls[0].soul.kind == bossOf(stage.place()), stage.isBoss());
        ASSERT_FALSE(army.statues.empty());
        EXPECT_LE(army.statues[0].level, highestStatueLevel);
        EXPECT_GE(army.headquarters, 1);
        const auto [exp, counted, card, newLevel] = usualSpoils(stage, Rating::S);
        EXPECT_LE(std::max({exp, counted.money, counted.wood, counted.mineral}), 200);
    }
}

TEST(Stages, EveryBossTellsHisOwnStory) {
    // Both dialog tables go into one map, so a story and the lines it names are found whichever
    // table holds them. Where a key appears twice, the row read later wins.
    std::map<std::string, Row> rows;
    for (const char* name : {"FightDialogVCText", "FightDialogText"}) {
        for (const Row& row : table(name))
            rows[row.text(0)] = row;
    }
    ASSERT_EQ(table("StageNameText").size(), stageCount / stagesPerPlace);
    for (const Row& place : table("StageNameText")) {
        // The boss stands at the last stage of his place, so place 22 leads to stage 88.
        const Stage stage{place.number(0) * stagesPerPlace};
        EXPECT_EQ(place.number(2), stage.region());
        const Row& story = rows.at("juqing_" + std::to_string(stage.number));
        for (const int part : {1, 2}) {
            std::set<std::string> speakers;
            // The column holds keys separated by '|', which are split here and looked up for their
            // speakers. A key without a row makes at() throw, which fails the test.
            std::istringstream keys(story.text(part));
            for (std::string key; std::getline(keys, key, '|');)
                speakers.insert(rows.at(key).text(2));
            EXPECT_TRUE(speakers.contains(place.text(3))) << stage.number;
        }
    }
}

// --- The commands -------------------------------------------------------------------------------

class CampaignCommands : public testing::Test {
  protected:
    // The visitor is already constructed when this body runs, so each test begins logged in.
    CampaignCommands() { visitor.login(); }

    // Strong enough for whatever these tests fight.
    void advanceTo(int stageComplete) {
        server.edit([&](PlayerState& player) {
            const PlayerState strong = master();
            player.souls = strong.souls;
            player.bones = strong.bones;
            // Goes along with the souls, so that a soul gained later can't receive the id of one
            // copied here.
            player.lastId = strong.lastId;
            player.campaign.stageComplete = stageComplete;
            // Settles what the edit itself has earned, so that the next fight reports just the
            // achievements it brings about.
            payAchievements(player);
        });
    }

    ink::Json fight(const std::string& act, int stage) {
        return visitor.data(act, {"fireAngle=20", "stageDefId=" + std::to_string(stage)});
    }

    // Declared before the visitor, which is built from it and must be destroyed first.
    GameServer server;
    Visitor visitor{server};
};

TEST_F(CampaignCommands, TheMapsEndAtTheOpenStage) {
    // A region has 44 stages. After 43 the first is still unfinished, 44 opens the second, and 572
    // = 13 * 44 must not open a fourteenth.
    for (const auto& [stageComplete, regions] : {std::pair{43, 1}, {44, 2}, {572, 13}}) {
        advanceTo(stageComplete);
        const ink::Json list = visitor.data("getCastleDef");
        ASSERT_EQ(int(list.size()), regions);
        EXPECT_EQ(list[regions - 1].integer("castleDefId"), regions);
        EXPECT_EQ(
            visitor.code("getStageInfo", {"type=1", "castleDefId=" + std::to_string(regions + 1)}),
            StageLocked);
    }
    // The guide's request carries the stages of a region too. Region 2 starts at 44 + 1 = 45 and
    // has 11 places of four stages, so its last is 88, in place 22.
    const ink::Json rows =
        visitor.data("newBieGuideCenter", {"type=1", "castleDefId=2"})["stageInfo"];
    ASSERT_EQ(rows.size(), 11u);
    EXPECT_EQ(rows[0][0].integer("stageDefId"), 45);
    EXPECT_EQ(rows[10][3].integer("stageDefId"), 88);
    EXPECT_EQ(rows[10][3].integer("placeDefId"), 22);
    EXPECT_EQ(rows[10][3].integer("soulDefIdOfBoss"), 63);
}

TEST_F(CampaignCommands, LineUpAndFightRefuseAlike) {
    // Sends the request for the line-up and the one for the fight with the same stage, as a player
    // must not be shown a fight that is then refused.
    const auto expectRefusal = [&](bool elite, const std::string& stage, int code) {
        for (const char* act :
             {elite ? "bossStageSoulDragonBoneDefShow" : "stageSoulDragonBoneDefShow",
              elite ? "fightBossStage" : "fightNormalStage"})
            EXPECT_EQ(visitor.code(act, {"stageDefId=" + stage}), code) << act << " " << stage;
    };
    // With 7 won, stage 8 is the open one. 9 lies beyond it, 0 is no stage, 7 has no boss and so
    // no elite form, and the boss of 12 isn't reached yet.
    advanceTo(7);
    expectRefusal(false, "9", StageLocked);
    expectRefusal(false, "0", StageLocked);
    expectRefusal(true, "7", StageLocked);
    expectRefusal(true, "12", StageLocked);
    // Nine points are too few for an elite fight but enough for an ordinary one, which the next
    // two checks tell apart.
    server.edit([](PlayerState& player) { player.stamina.points = 9; });
    expectRefusal(true, "8", TooLittleStamina);
    EXPECT_EQ(visitor.code("stageSoulDragonBoneDefShow", {"stageDefId=8"}), Done);
    server.edit([](PlayerState& player) { player.souls.clear(); });
    expectRefusal(false, "8", EmptyLineUp);
    EXPECT_EQ(server.player().stamina.points, 9);
}

TEST_F(CampaignCommands, AVictoryPaysWhatItTellsAndItsPrizesOnlyOnce) {
    // Stage 44 is the open one, so the first fight wins its prizes and the second is a repetition.
    advanceTo(43);
    const Resources before = server.player().purse;
    const ink::Json first = fight("fightNormalStage", 44);
    const ink::Json reward = first["reward"];
    PlayerState player = server.player();
    EXPECT_EQ(player.campaign.stageComplete, 44);
    EXPECT_EQ(player.exp, reward.integer("exp"));
    // This achievement's money is told apart from the reward, but lands in the same purse, so the
    // sum below needs it.
    const int forFifthSoul = first["achievementReward"][1][0].integer("amount");
    EXPECT_EQ(player.purse.money,
              before.money + reward.integer("money") + reward.integer("bonusMoney") + forFifthSoul);
    EXPECT_EQ(player.purse.wood, before.wood + reward.integer("wood"));
    EXPECT_EQ(reward.integer("fruitMachinePlayTimes"), 1);
    EXPECT_EQ(reward["soul"][0].integer("soulDefId"), 211);
    EXPECT_TRUE(player.collection.contains(211));
    EXPECT_EQ(first["user"].integer("hp"), player.stamina.points);
    EXPECT_EQ(first["achievementReward"][0][0].integer("achievementDefId"), 103);

    // Piece 3 is the gap among the first five, and the repeated victory must bring just that one.
    server.edit([](PlayerState& edited) { edited.pieces = {{1, 1}, {2, 3}, {4, 1}, {5, 1}}; });
    const ink::Json again = fight("fightNormalStage", 44);
    EXPECT_EQ(again["reward"]["soul"].size(), 0u);
    EXPECT_EQ(again["reward"]["stoneFighterPiece"][0].integer("stoneFighterPieceDefId"), 3);
    player = server.player();
    // Still the single play from the first victory.
    EXPECT_EQ(player.fruitPlays, 1);
    EXPECT_EQ(player.campaign.stageComplete, 44);
    EXPECT_EQ(piecesOwned(player, 3), 1);
}

TEST_F(CampaignCommands, EliteStagesKeepTheirOwnRatingsAndOpenNothing) {
    // Stage 8 has not been won in its ordinary form, so any progress or ordinary rating found
    // later would have leaked from the elite fight.
    advanceTo(7);
    const ink::Json first = fight("fightBossStage", 8);
    EXPECT_EQ(first["reward"]["cardPack"].size(), 1u);
    EXPECT_EQ(server.player().campaign.stageComplete, 7);
    const ink::Json won = visitor.data("getStageInfo", {"type=2", "castleDefId=1"});
    ASSERT_EQ(won.size(), 1u);
    EXPECT_EQ(won[0].integer("stageDefId"), 8);
    EXPECT_EQ(won[0].integer("rank"), first["result"].integer("rank"));
    // The elite victory has a rank of its own, while the ordinary stage of the same number stays
    // unrated.
    EXPECT_EQ(bestRating(server.player(), {8}), Rating::None);
    EXPECT_EQ(fight("fightBossStage", 8)["reward"]["cardPack"].size(), 0u);
}

TEST(Campaign, TheBestRatingIsKept) {
    Dice dice(1);
    PlayerState player = firstState("old");
    // A set is sorted and better ratings have smaller values, so its first element is the best one
    // reached so far.
    std::set<Rating> reached;
    for (int angle = -45; angle <= 45; angle += 5) {
        // Nineteen fights in a row would otherwise run out of stamina and be refused.
        fillStamina(player);
        const Battle battle = fightStage(player, {167}, angle, dice).battle;
        if (!battle.won()) continue;
        reached.insert(battle.outcome.scores.rating);
        EXPECT_EQ(bestRating(player, {167}), *reached.begin());
    }
    // If the victories had all been rated alike, keeping the best could not be told from keeping
    // the latest.
    EXPECT_GT(reached.size(), 1u);
}

TEST_F(CampaignCommands, ADefeatCostsStaminaAndTeachesALittle) {
    // Doesn't use advanceTo, which would lend strong souls: here the new player has to lose at
    // stage 200.
    server.edit([](PlayerState& player) {
        player.campaign.stageComplete = 199;
        payAchievements(player);
    });
    const Resources before = server.player().purse;
    const ink::Json lost = fight("newBieGuideCenter", 200);
    EXPECT_EQ(lost["fight"].integer("winner"), 2);
    EXPECT_EQ(lost["user"].integer("hp"), 95);
    EXPECT_FALSE(lost["user"].flag("levelUp"));
    const PlayerState player = server.player();
    // A defeat teaches a fifth of the experience usual for an S victory, rounded down by the
    // integer division.
    EXPECT_EQ(player.exp, usualSpoils({200}, Rating::S).exp / 5);
    EXPECT_EQ(player.purse, before);
    EXPECT_EQ(player.campaign.stageComplete, 199);

    // One point short of level 2, so even the little that a defeat teaches raises the level, and
    // that fills the stamina to its limit.
    server.edit([](PlayerState& edited) { edited.exp = experienceAt(2) - 1; });
    const ink::Json risen = fight("fightNormalStage", 200)["user"];
    EXPECT_TRUE(risen.flag("levelUp"));
    EXPECT_EQ(risen.integer("hp"), staminaLimit(server.player()));
}

TEST_F(CampaignCommands, TutorialFightsPayOnceAndLaterAskingRepeatsTheLastFight) {
    const auto ask = [&](const std::string& number) {
        const ink::Json data =
            visitor.data("getNewbieGuideFightReward", {"newbieGuideFighterNum=" + number});
        return data.integer("money") + data.integer("bonusMoney");
    };
    const int before = server.player().purse.money;
    const int paid = ask("3");
    EXPECT_GT(paid, 0);
    // The second asking tells the same sum, but the purse below has grown by it once.
    EXPECT_EQ(ask("3"), paid);
    EXPECT_EQ(server.player().purse.money, before + paid);
    EXPECT_EQ(server.player().campaign.stageComplete, 3);

    advanceTo(30);
    const ink::Json reward = fight("newBieGuideCenter", 31)["reward"];
    const int after = server.player().purse.money;
    // With the campaign past the tutorial, any of these numbers, even -1, is answered with the
    // money of the fight at stage 31 and changes nothing.
    for (const char* number : {"3", "-1", "4"})
        EXPECT_EQ(ask(number), reward.integer("money") + reward.integer("bonusMoney"));
    EXPECT_EQ(server.player().purse.money, after);
    EXPECT_EQ(server.player().campaign.stageComplete, 31);
}

}  // namespace
