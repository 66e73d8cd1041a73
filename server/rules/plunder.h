#pragma once

// Plunder: fighting a rival for a statue piece. Its numbers stand in data/plunder.json.

#include "server/rules/battle.h"
#include "server/rules/rivals.h"

namespace server {

// The holders of a piece who are nearest to the player's level, nearest first; never none. Refuses
// a piece that there isn't.
std::vector<const Rival*> holdersNear(const PlayerState& player, const Rivals& rivals, int piece);

void requireReadyToPlunder(const PlayerState& player);
// Not every win brings the piece. Refuses a rival who doesn't hold it.
SettledBattle plunder(PlayerState& player, const Rivals& rivals, int rivalId, int piece, int angle,
                      Dice& dice);

}  // namespace server
