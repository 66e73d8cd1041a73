#pragma once

// The pastimes of the activity bar, each to be had a few times a day: the fruit machine, the war
// saint's shrine, the wine, and the debate with the scholars.

#include <array>

#include "server/rules/dice.h"
#include "server/rules/rewards.h"

namespace server {

// --- The fruit machine --------------------------------------------------------------------------

Rewards fruitMachineCells();               // clockwise from the upper left
int freeSpins(const PlayerState& player);  // the day's, and those won in battles

struct Spin {
    int cell;  // from 1
    Reward prize;
};
Spin spinForFree(PlayerState& player, Dice& dice);  // the day's spins go first
// As long as there are free ones, as after midnight, it takes one of them and no gold.
Spin spinForGold(PlayerState& player, Dice& dice);

// --- Worship ------------------------------------------------------------------------------------

bool canWorship(const PlayerState& player, Time now);
// The copper that the day's last visit brings; 0 for the others.
int worship(PlayerState& player, Time now);

// --- Wine ---------------------------------------------------------------------------------------

enum class Cup { NotReady = 1, Ready = 2, Drunk = 3 };

// Of noon and evening. Outside its hours a cup is not ready, drunk or not.
std::array<Cup, 2> cups(const PlayerState& player, Time now);
bool isWineReady(const PlayerState& player, Time now);
void drink(PlayerState& player, Time now);

// --- The debate ---------------------------------------------------------------------------------

struct Bout {
    int stake;
    int mostGold;
};
Bout nextBout(const PlayerState& player);  // after the day's last, that one again
int boutsLeft(const PlayerState& player);
bool canDebate(const PlayerState& player);
int debate(PlayerState& player, Dice& dice);  // the gold paid out, the stake's share included

}  // namespace server
