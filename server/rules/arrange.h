#pragma once

// Arranging souls. Every move is one exchange of two places, either of which may be empty.

#include <optional>

#include "server/rules/state.h"

namespace server {

struct SoulPlace {
    Position position;
    int ball = 0;                  // at Position::Ball
    std::optional<int> soul = {};  // the id of the one that is there
};

SoulPlace placeOnBall(const PlayerState& player, int ball);  // refuses a locked one
SoulPlace placeOfSoul(PlayerState& player, int id);          // refuses one that isn't the player's

// Refuses what would overfill the aid area or the storehouse, or put one kind of soul on two balls.
void exchangePlaces(PlayerState& player, const SoulPlace& one, const SoulPlace& other);
// The exchange of a soul's place with a ball.
void putOnBall(PlayerState& player, int id, int ball);

// Only the last ball is for sale, and only once.
Bone& buyBall(PlayerState& player, int ball);

}  // namespace server
