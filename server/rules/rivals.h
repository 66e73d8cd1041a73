#pragma once

// The rivals: the other "players" of a game server, whom the arena, plunder and the rankings show.
// They are made by rule from the server's id and data/rivals.json, are never saved, and no fight
// changes them.

#include <vector>

#include "server/rules/dice.h"
#include "server/rules/state.h"

namespace server {

// One figure for how strong a line-up, its statues and its wall are together.
int mightOf(const PlayerState& player);

// Somebody without a name who has what a player of this level would have.
PlayerState madeUpPlayer(int level, Dice& dice);

struct Rival : PlayerState {
    int might = 0;
};
using Rivals = std::vector<Rival>;

// The rivals as this player meets them: one that would bear the player's name has another. They
// come weakest first, and stay until the program ends.
const Rivals& rivalsOf(const PlayerState& player, int serverId);
// Refuses an id that is no rival's.
const Rival& findRival(const Rivals& rivals, int userId);

}  // namespace server
