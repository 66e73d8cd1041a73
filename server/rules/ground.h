#pragma once

// Arranging the defence ground: statues that change places or leave it, and its weeds.

#include "server/rules/state.h"

namespace server {

// A statue from the store or the ground takes the cell of another, which gets its place in return.
// Refuses when that is not where the other one stands.
void replaceStatue(PlayerState& player, int id, int replacedId, Cell cell);
// From the ground to the end of the store, unless that is full.
void storeStatue(PlayerState& player, int id);

int weedPrice(int weed);                         // in copper; 0 for a clear cell
void clearWeed(PlayerState& player, Cell cell);  // refuses where none grows

}  // namespace server
