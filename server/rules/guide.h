#pragma once

// The steps of the guide, as the game reports them, and what it gives a new player on the way.

#include "server/rules/state.h"

namespace server {

inline constexpr int secondBallStep = 16;
// The last step that the game reports: whoever has reached it has the guide behind them.
inline constexpr int guideDoneStep = 37;
inline constexpr int lastGuideStep = 40;

// The guide only goes forward, and a step that it doesn't have is not noted.
void noteGuideStep(PlayerState& player, int step);

// Puts one of the three heroes on the first ball, and refuses any other soul. A player who has
// chosen gets nothing more.
void chooseFirstSoul(PlayerState& player, int kind);

// The cauldron's free draw, whose soul then waits there. Refuses a player who has had that soul,
// or is past that step.
int drawGuideSoul(PlayerState& player);

// The login skips forward: whoever quits on the stage map, or before taking the drawn soul, never
// comes back there. So this gives all that the player must have by the reported step, and lacks.
void supplyForGuideStep(PlayerState& player);

}  // namespace server
