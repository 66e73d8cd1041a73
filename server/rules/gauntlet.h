#pragma once

// The gauntlet: a hundred stages, one after the other and without stamina, until a defeat. Its
// numbers stand in data/gauntlet.json.

#include "server/rules/battle.h"

namespace server {

inline constexpr int gauntletStages = 100;

// Who holds a stage: the same for every player and every run.
Army gauntletArmy(int stage);

bool isFinished(const Gauntlet& run);
bool goesOnForFree(const Gauntlet& run);
// A new day lifts a defeat, and begins a finished run anew.
void beginDay(Gauntlet& run);

// The next stage, for a player who can fight it now; any other is refused.
int requireNextGauntletStage(const PlayerState& player);
// After a defeat it costs the revival.
SettledBattle fightGauntlet(PlayerState& player, int stage, int angle);

}  // namespace server
