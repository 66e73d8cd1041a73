// The whole campaign, played by the rules alone, to see whether its armies grow as its players do.

#include <gtest/gtest.h>

#include <algorithm>

#include "server/rules/achievements.h"
#include "server/rules/arrange.h"
#include "server/rules/bones.h"
#include "server/rules/buildings.h"
#include "server/rules/campaign.h"
#include "server/rules/cauldron.h"
#include "server/rules/guide.h"
#include "server/rules/player.h"
#include "server/rules/refusal.h"
#include "server/rules/souls.h"
#include "server/rules/statues.h"
#include "server/rules/strengthening.h"
#include "server/web/saved_shape.h"
#include "tests/server/local_time.h"

using namespace server;

namespace {

// Whether the rules allowed it.
bool attempt(const auto& deed) {
    // Catches a Refusal alone, so any other exception still ends the test instead of passing for a
    // forbidden deed.
    try {
        deed();
        return true;
    } catch (const Refusal&) {
        return false;
    }
}

int starsOf(const Soul& soul) {
    return soulKind(soul.kind).stars;
}

// Career is a player who always attacks the open stage, without aiming, and looks after the city
// every few fights. He spends no gold, opens no pack, and leaves when the stamina is gone.
class Career {
  public:
    explicit Career(int seed) : dice_(seed) {
        // The guide is marked as finished before its supplies are given, so the career starts
        // where the tutorial ends.
        noteGuideStep(player_, guideDoneStep);
        supplyForGuideStep(player_);
    }

    // To the end of the open region; answers with the per cent won. Gives up at five fights a
    // stage.
    int playRegion() {
        const int last = region() * stagesPerRegion;
        const int before = player_.campaign.stageComplete;
        int fights = 0;
        // The limit keeps a hopeless career from running for ever: with 44 stages a region it
        // gives up after 220 fights.
        while (player_.campaign.stageComplete < last && fights < 5 * stagesPerRegion) {
            // Visits the city before fights 1, 5, 9 and so on. The counter is raised in the first
            // operand, so it also counts for a player who neglects the city; with the operands
            // swapped it would stand still.
            if (fights++ % kFightsPerVisit == 0 && visitsCity_) visitCity();
            if (!campaignWaits(player_)) pass(kBreak);
            // Not wrapped in attempt, because a refusal here would mean that the career itself is
            // wrong and should fail the test.
            fightStage(player_, {player_.campaign.stageComplete + 1}, dice_.between(-45, 45),
                       dice_);
            payAchievements(player_);
            pass(kFight);
        }
        // A victory moves the campaign on by one stage, so 44 stages in 55 fights give 80. The
        // open region always has a stage left, so there is at least one fight to divide by.
        return 100 * (player_.campaign.stageComplete - before) / fights;
    }

    // The region of the next stage: 43 stages won still give 1, and 44 give 2.
    int region() const { return player_.campaign.stageComplete / stagesPerRegion + 1; }
    void neglectCity() { visitsCity_ = false; }

  private:
    static constexpr int kFight = 40;
    static constexpr int kBreak = 8 * secondsPerHour;
    static constexpr int kFightsPerVisit = 4;
    static constexpr std::size_t kStatuesWanted = 8;

    // Moves the clock and brings the player up to it in one step, so the two can't drift apart.
    void pass(int seconds) { catchUp(player_, now_ += seconds); }

    void visitCity() {
        using enum BuildingKind;
        // Collecting comes first, so that the soul and the upgrades further down can be paid from
        // it.
        for (const BuildingKind kind : {SupplyCamp, LumberMill, HardwareShop})
            attempt([&] { collect(player_, kind, now_); });
        attempt([&] { summon(player_, region(), now_, dice_); });
        // If the materials don't suffice, the soul stays in the cauldron and the next visit tries
        // again.
        if (player_.cauldron.waitingSoul != 0)
            attempt([&] { takeSummoned(player_, Payment::Materials); });
        tendSouls();
        tendStatues();
        for (const BuildingKind kind : {SupplyCamp, LumberMill, HardwareShop, Headquarters}) {
            // Keeps the buildings from outgrowing the player's level and eating up what the bones
            // need.
            if (player_.building(kind).level < player_.level)
                attempt([&] { upgrade(player_, kind, Payment::Materials, now_); });
        }
        for (std::size_t turn = 0; turn < player_.bones.size(); ++turn) {
            // Looks for the lowest bone anew at each turn, so the levels rise evenly instead of
            // one bone taking everything.
            Bone& lowest = *std::ranges::min_element(player_.bones, {}, &Bone::level);
            attempt([&] { upgradeBone(player_, lowest); });
        }
    }

    // A spare soul takes an empty ball or that of a lesser soul; else the lowest that may eats it.
    void tendSouls() {
        for (const Soul& spare : soulsToFeed(player_)) {
            // Read again for each spare soul, as the one before may have taken a ball or raised an
            // eater's level. It must not be empty, since the minimum below needs an element.
            std::vector<Soul> team = soulsAt(player_, Position::Ball);
            const Soul least = std::ranges::min(team, {}, starsOf);
            const bool hasGap = team.size() < player_.bones.size();
            if (hasGap || starsOf(spare) > starsOf(least)) {
                // Balls are filled from 1 upwards without gaps, so with two souls in place the
                // third ball is the free one.
                const int ball = hasGap ? int(team.size()) + 1 : least.ball;
                // A refusal, such as for a second soul of the same kind, falls through to the
                // feeding below.
                if (attempt([&] { putOnBall(player_, spare.id, ball); })) continue;
            }
            // Puts the lowest level first, and the first soul that is allowed to eat ends the
            // search.
            std::ranges::stable_sort(team, {}, &Soul::level);
            for (const Soul& eater : team) {
                if (attempt([&] { feedSoul(player_, eater.id, {spare.id}); })) break;
            }
        }
    }

    void tendStatues() {
        for (int kind = 1; kind <= statueKinds; ++kind) {
            const auto owned = [&](int piece) { return piecesOwned(player_, piece) > 0; };
            // buildStatue isn't wrapped in attempt, so it is called just when each piece of the
            // kind is there.
            if (std::ranges::all_of(piecesOfKind(kind), owned)) buildStatue(player_, kind);
        }
        for (const Statue& spare : storedStatues(player_)) {
            const std::vector<Statue> ground = groundStatues(player_);
            if (ground.size() < kStatuesWanted) {
                // The cell is drawn at random. If the statue can't stand there, it stays in store
                // until a later visit.
                const Cell cell = Cell::numbered(dice_.below(Cell::columns * Cell::rows));
                attempt([&] { placeStatue(player_, spare.id, cell); });
            } else {
                const int lowest = std::ranges::min(ground, {}, &Statue::level).id;
                attempt([&] { feedStatue(player_, lowest, {spare.id}); });
            }
        }
    }

    PlayerState player_ = firstState("novice");
    Time now_ = localTime(1, 9);
    Dice dice_;
    bool visitsCity_ = true;
};

TEST(Tuning, WhoUsesWhatHeHasWinsMostFightsInEveryRegion) {
    constexpr int seeds = 3;
    std::vector<int> won(regionCount);
    for (int seed = 1; seed <= seeds; ++seed) {
        Career career(seed);
        // Each element stands for one region, and playRegion carries the same career into the
        // next.
        for (int& sum : won)
            sum += career.playRegion();
    }
    // The sums hold one percentage for each seed, so a region needs 180 over three seeds, which is
    // 60 on average.
    EXPECT_GE(std::ranges::min(won), 60 * seeds) << testing::PrintToString(won);
}

TEST(Tuning, WhoStopsStrengtheningSoonLosesMostFights) {
    Career career(1);
    for (const int region : {1, 5, 9}) {
        // The career goes on from where the previous round left it and stops at the start of the
        // region after this one.
        while (career.region() <= region)
            career.playRegion();
        // A copy, dice and clock included, so the neglect doesn't spoil the career that the next
        // round continues.
        Career idler = career;
        idler.neglectCity();
        // Starts high just to enter the loop. After region 1 the idler plays on from region 2 and
        // must fall below 50 per cent by region 5.
        int won = 100;
        while (won >= 50 && idler.region() <= region + 4)
            won = idler.playRegion();
        EXPECT_LT(won, 50) << "after region " << region;
    }
}

}  // namespace
