#pragma once

// Making stronger what a player has: dragon bones for copper, souls and statues by feeding them
// others of their sort.

#include <vector>

#include "server/rules/state.h"

namespace server {

Resources priceOfNextLevel(const Bone& bone);
void upgradeBone(PlayerState& player, Bone& bone);

// One feeding takes one to four, each of them once and not the one that is fed. They are gone then.
inline constexpr std::size_t mostFedAtOnce = 4;

// All that aren't on a ball: the storehouse before the aid area, fewest stars first.
std::vector<Soul> soulsToFeed(const PlayerState& player);
// Refuses food with more stars than the soul has.
const Soul& feedSoul(PlayerState& player, int id, const std::vector<int>& food);

// From one of each of its pieces.
const Statue& buildStatue(PlayerState& player, int kind);
// Statues on the ground are no food.
const Statue& feedStatue(PlayerState& player, int id, const std::vector<int>& food);

}  // namespace server
