#pragma once

// The souls: which kinds there are, which ones a player has and where, and how they grow.

#include <string>
#include <vector>

#include "server/rules/state.h"
#include "server/rules/strength.h"

namespace server {

inline constexpr int countryCount = 4;

// A row of WuHunText. The client looks names and descriptions up by their keys.
struct SoulKind {
    int id;
    std::string nameKey;
    std::string descriptionKey;
    int country;  // from 1
    int stars;
    std::vector<int> skills;  // in the order in which they open
};

const std::vector<SoulKind>& soulKinds();
const SoulKind& soulKind(int id);  // refuses an unknown one
std::vector<int> soulKindsWithStars(int stars);

// By its stars and level alone; line_up.h adds what the player has besides.
Strength bareStrength(int kind, int level);
std::vector<int> openSkills(int kind, int level);

inline constexpr int aidPlaces = 15;
inline constexpr int storehousePlaces = 100;
bool hasRoom(const PlayerState& player, Position position);  // in one of these two

// Refuses an id that is not the player's.
Soul& findSoul(PlayerState& player, int id);
const Soul* soulOnBall(const PlayerState& player, int ball);  // null for an empty one
// Those on balls come in the order of the balls, the others in that of player.souls.
std::vector<Soul> soulsAt(const PlayerState& player, Position position);

// A gained soul goes to the aid area while there is room, else to the storehouse, and enters the
// collection for good. A reward overfills the storehouse; whatever may be refused asks first.
void requireRoomForSoul(const PlayerState& player);
Soul& gainSoul(PlayerState& player, int kind, int level = 1);
void loseSoul(PlayerState& player, int id);

int highestLevel(const Soul& soul);
int experienceToNextLevel(const Soul& soul);
void gainExperience(Soul& soul, int experience);  // what goes beyond the highest level is lost

}  // namespace server
