#pragma once

// A player's way through the campaign.

#include <vector>

#include "server/rules/battle.h"
#include "server/rules/dice.h"
#include "server/rules/stages.h"

namespace server {

// Up to the one that holds the open stage: the first that is not won, or else the very last.
std::vector<Region> openRegions(const PlayerState& player);
void requireOpenRegion(const PlayerState& player, int region);
Rating bestRating(const PlayerState& player, Stage stage);

// Whether there is something to do: the stamina covers a common stage.
bool campaignWaits(const PlayerState& player);
// Refuses a stage that is locked, an empty line-up, and too little stamina.
void requireReadyFor(const PlayerState& player, Stage stage);

// Costs stamina, won or lost. The dice choose among the spoils; they have no part in the fight.
SettledBattle fightStage(PlayerState& player, Stage stage, int angle, Dice& dice);

// The guide's fights are played by the game alone. Each wins the stage of its number and pays once;
// any other number changes nothing.
inline constexpr int tutorialFights = 3;
void winTutorialFight(PlayerState& player, int number);

}  // namespace server
