/*
 * Keeps the furthest step of the guide and gives what belongs to it. The hero and the cauldron's
 * soul normally come through chooseFirstSoul and drawGuideSoul; supplyForGuideStep goes by the
 * noted step alone and makes up for what was skipped, using the same helpers.
 */
#include "server/rules/guide.h"

#include <algorithm>
#include <array>

#include "server/rules/arrange.h"
#include "server/rules/bones.h"
#include "server/rules/campaign.h"
#include "server/rules/data.h"
#include "server/rules/refusal.h"
#include "server/rules/souls.h"

namespace server {

namespace {

// The default hero has to be one of these, or chooseFirstSoul would refuse it in
// supplyForGuideStep.
constexpr std::array heroes{6, 62, 117};
constexpr int defaultHero = 62;

// The steps that the game reports when these things are done.
constexpr int heroChosen = 2;
// Must rise, since supplyForGuideStep stops at the first fight whose step isn't reached.
constexpr std::array<int, tutorialFights> fightsWon{6, 16, 32};
constexpr int soulTaken = 23;
constexpr int soulOnSecondBall = 28;

// The kind that the guide draws from the cauldron.
int guideSoul() {
    return sample("cauldron")["guideSoul"].asInt();
}

int ownDrawnSoul(PlayerState& player) {
    const int kind = guideSoul();
    // The soul leaves the cauldron here, so that it can't be taken from there a second time.
    if (player.cauldron.waitingSoul == kind) player.cauldron.waitingSoul = 0;
    const auto owned = std::ranges::find(player.souls, kind, &Soul::kind);
    return owned != player.souls.end() ? owned->id : gainSoul(player, kind).id;
}

}  // namespace

void noteGuideStep(PlayerState& player, int step) {
    if (step <= lastGuideStep) player.guideStep = std::max(player.guideStep, step);
}

void chooseFirstSoul(PlayerState& player, int kind) {
    // The kind is checked even for a player who already has souls.
    if (std::ranges::find(heroes, kind) == heroes.end()) throw Refusal{BadRequest};
    if (player.souls.empty()) putOnBall(player, gainSoul(player, kind).id, 1);
}

int drawGuideSoul(PlayerState& player) {
    if (player.guideStep >= soulTaken || player.collection.contains(guideSoul()))
        throw Refusal{BadRequest};
    return player.cauldron.waitingSoul = guideSoul();
}

void supplyForGuideStep(PlayerState& player) {
    const int step = player.guideStep;
    if (step >= heroChosen) chooseFirstSoul(player, defaultHero);
    // At step 20 the first two fights are won, as 6 and 16 are reached and 32 is not. The function
    // then returns before the drawn soul, which is due from step 23.
    for (int fight = 1; fight <= tutorialFights && step >= fightsWon[fight - 1]; ++fight)
        winTutorialFight(player, fight);
    openDueBalls(player);
    if (step < soulTaken) return;
    const int soul = ownDrawnSoul(player);
    if (step >= soulOnSecondBall && !soulOnBall(player, 2)) putOnBall(player, soul, 2);
}

}  // namespace server
