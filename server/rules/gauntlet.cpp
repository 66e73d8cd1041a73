/*
 * Runs the gauntlet on the state kept with the player: the last stage won, and whether a defeat
 * has stopped the run. fightGauntlet lets requireNextGauntletStage check the stage, charges for a
 * revival if one is due, fights the made-up army and writes the result back. Only a win moves the
 * run on and pays spoils.
 */
#include "server/rules/gauntlet.h"

#include "server/rules/data.h"
#include "server/rules/player.h"
#include "server/rules/rivals.h"

namespace server {

namespace {

int figure(int stage, const char* name) {
    return int(figureBetween(sample("gauntlet")["stages"], "stage", stage, name));
}

Resources priceOfNextFight(const Gauntlet& run) {
    return {.gold = run.defeated ? sample("gauntlet")["revivalGold"].asInt() : 0};
}

Spoils spoilsOf(int stage) {
    return {.counted = {.money = figure(stage, "money"),
                        .wood = figure(stage, "wood"),
                        .mineral = figure(stage, "mineral")},
            .card = {{RewardKind::Money, figure(stage, "bonusMoney")}}};
}

}  // namespace

Army gauntletArmy(int stage) {
    // With a seed of 7, stages 1 to 100 draw from 701 to 800, and a seed of 8 begins at 801, so no
    // two stages share their dice.
    Dice dice(sample("gauntlet")["seed"].asUInt64() * gauntletStages + stage);
    return armyOf(madeUpPlayer(figure(stage, "level"), dice));
}

bool isFinished(const Gauntlet& run) {
    return run.stageComplete >= gauntletStages;
}

bool goesOnForFree(const Gauntlet& run) {
    return !run.defeated && !isFinished(run);
}

void beginDay(Gauntlet& run) {
    run.defeated = false;
    if (isFinished(run)) run.stageComplete = 0;
}

int requireNextGauntletStage(const PlayerState& player) {
    // Comes first, as the sum below would otherwise name stage 101.
    if (isFinished(player.gauntlet)) throw Refusal{StageLocked};
    requireLineUp(player);
    if (!canPay(player, priceOfNextFight(player.gauntlet))) throw Refusal{TooLittleGold};
    return player.gauntlet.stageComplete + 1;
}

SettledBattle fightGauntlet(PlayerState& player, int stage, int angle) {
    // A stage already won is refused too, since the next one has moved on by then.
    if (stage != requireNextGauntletStage(player)) throw Refusal{StageLocked};
    // Must be paid before the fight's result overwrites the defeat, on which the price depends.
    pay(player, priceOfNextFight(player.gauntlet));
    SettledBattle result{attack(player, gauntletArmy(stage), angle), {}};
    player.gauntlet.defeated = !result.battle.won();
    if (result.battle.won()) {
        player.gauntlet.stageComplete = stage;
        result.spoils = spoilsOf(stage);
        collect(player, result.spoils);
    }
    return result;
}

}  // namespace server
