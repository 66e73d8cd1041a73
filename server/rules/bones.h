#pragma once

// The dragon bones: one for each open ball of the line-up.

#include "server/rules/state.h"
#include "server/rules/strength.h"

namespace server {

inline constexpr int ballCount = 5;
inline constexpr int highestBoneLevel = 50;

Values boneValues(int level);

bool isOpen(const PlayerState& player, int ball);
// Refuses a ball that is locked.
Bone& boneOf(PlayerState& player, int ball);
const Bone& boneOf(const PlayerState& player, int ball);

// Gives a locked ball a bone of level 1; an open one stays as it is.
Bone& openBall(PlayerState& player, int ball);
// Ball 2 opens with the guide, 3 and 4 with the player's level. Ball 5 is bought.
void openDueBalls(PlayerState& player);

}  // namespace server
