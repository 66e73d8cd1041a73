#pragma once

// The world of the campaign, the same for all players: 13 regions of 11 places of 4 stages, who
// holds them and what they pay. Its numbers stand in data/campaign.json.

#include "server/rules/army.h"
#include "server/rules/battle.h"
#include "server/rules/dice.h"

namespace server {

inline constexpr int regionCount = 13;
inline constexpr int placesPerRegion = 11;
inline constexpr int stagesPerPlace = 4;
inline constexpr int stagesPerRegion = placesPerRegion * stagesPerPlace;
inline constexpr int stageCount = regionCount * stagesPerRegion;

struct Region {
    int number;
    int summonRest;  // of the soul cauldron, in seconds
    CardPack elitePack;
};

Region region(int number);

// Stages, places and regions count from 1 through the whole campaign.
struct Stage {
    int number = 1;
    bool elite = false;  // a boss once more, and stronger

    int place() const { return (number - 1) / stagesPerPlace + 1; }
    int region() const { return (number - 1) / stagesPerRegion + 1; }
    bool isBoss() const { return number % stagesPerPlace == 0; }
    bool endsRegion() const { return number % stagesPerRegion == 0; }
};

// The kind of soul that holds the last stage of a place.
int bossOf(int place);
int staminaCost(Stage stage);
// So many statues of the first kinds, in one of the campaign's patterns.
void layOutStatues(PlayerState& holder, int count, int level, int kinds, Dice& dice);
Army armyOf(Stage stage);
// What every victory of this rating brings.
Spoils usualSpoils(Stage stage, Rating rating);

}  // namespace server
