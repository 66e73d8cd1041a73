#pragma once

// The two ways to a new soul, the cauldron and the inn. Their numbers stand in data/cauldron.json.

#include "server/rules/dice.h"
#include "server/rules/player.h"

namespace server {

// A soul is kept for its materials, or for gold instead.
Resources soulPrice(int kind, Payment payment);

// --- The cauldron -------------------------------------------------------------------------------

// How far it has grown; that only changes its look.
int cauldronStatus(const PlayerState& player);

// Answers with the kind of soul that now waits for a decision. One that waits already is not
// replaced, and costs nothing more.
int summon(PlayerState& player, int region, Time now, Dice& dice);

// The decisions; refused when no soul waits.
void takeSummoned(PlayerState& player, Payment payment);
void lodgeSummoned(PlayerState& player, Time now);
void lodgeSummonedInNewRoom(PlayerState& player, Time now);
void releaseSummoned(PlayerState& player);

// --- The inn ------------------------------------------------------------------------------------

std::vector<Guest> guestsAt(const PlayerState& player, Time now);
// The day's new guests come as soon as it finds free rooms for them.
void lookIntoInn(PlayerState& player, Time now, Dice& dice);
// Refused when the guest is gone.
void recruitGuest(PlayerState& player, int id, Payment payment, Time now);
void dismissGuest(PlayerState& player, int id, Time now);

int nextRoomGold(const PlayerState& player);
void buyRoom(PlayerState& player);

}  // namespace server
