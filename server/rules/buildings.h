#pragma once

// The buildings of the city. All can be upgraded; lumber mill, hardware shop and supply camp yield
// something from time to time; the other three make up the wall.

#include <optional>

#include "server/rules/player.h"

namespace server {

int highestLevel(BuildingKind kind);

// What it takes to leave a level: the materials, or gold alone.
Resources upgradePrice(BuildingKind kind, int level, Payment payment);
// The next level counts at once; then the builders rest.
void upgrade(PlayerState& player, BuildingKind kind, Payment payment, Time now);
// After the highest level no rest would hold up anything.
void endNeedlessRests(PlayerState& player);
// What ending a rest costs is told when its screen opens, and when an upgrade or a collection has
// changed it. It is for what is left then, and nobody pays another price than was shown. A rest
// that has just run out by itself costs nothing.
int showUpgradeRestGold(PlayerState& player, BuildingKind kind, Time now);
int goldToEndUpgradeRest(const PlayerState& player, BuildingKind kind, Time now);
void endUpgradeRest(PlayerState& player, BuildingKind kind, Time now);

std::optional<Resource> yieldOf(BuildingKind kind);
int yieldAt(BuildingKind kind, int level);
void collect(PlayerState& player, BuildingKind kind, Time now);
int showCollectGold(PlayerState& player, BuildingKind kind, Time now);
int goldToCollectNow(const PlayerState& player, BuildingKind kind);
void endCollectRest(PlayerState& player, BuildingKind kind, Time now);
// While the camp rests it hands out copper for gold, as often as one likes; the rest goes on.
void forceMoney(PlayerState& player, Time now);

// What a building adds to the wall, and the whole wall that a player fights behind.
int wallShare(BuildingKind kind, int level);
int wall(const PlayerState& player);

}  // namespace server
