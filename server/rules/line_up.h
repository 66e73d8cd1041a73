#pragma once

// How strong a player is. Everything that adds to a soul is summed here and nowhere else.

#include <string>
#include <vector>

#include "server/rules/state.h"
#include "server/rules/strength.h"

namespace server {

// A row of GroupNameText: souls that are stronger together.
struct Combination {
    enum class Effect { Attack = 1, Defense = 2 };

    std::string nameKey;
    Effect effect;
    int percent;
    std::vector<int> members;  // kinds of souls
};

const std::vector<Combination>& combinationsOf(int kind);
// Whether a soul of this kind is on a ball or in the aid area, where it counts for combinations.
bool standsReady(const PlayerState& player, int kind);

// A soul as the player's screens tell it: with its best weapon and, on a ball, with every
// combination whose members all stand ready.
Strength soulStrength(const PlayerState& player, const Soul& soul);
// Summed over the souls on the balls: what the profile shows and the rankings compare.
Strength lineUpStrength(const PlayerState& player);

// A soul on its ball, as it goes into a fight.
struct Ball {
    Soul soul;
    Strength strength;        // soulStrength() and the dragon bone
    std::vector<int> skills;  // the open ones
    int weaponGrade = 0;
};

// In the order of the balls; empty ones are left out.
std::vector<Ball> lineUp(const PlayerState& player);

}  // namespace server
