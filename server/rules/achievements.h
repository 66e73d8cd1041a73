#pragma once

// The achievements, as the game's table AchieveContentText lists them.

#include <vector>

#include "server/rules/rewards.h"

namespace server {

// Each type of achievement has one counter.
enum class Counter { Stages = 1, Souls, Weapons, Headquarters, ArenaWins, StatuesBuilt };
inline constexpr Counter counters[] = {Counter::Stages,    Counter::Souls,
                                       Counter::Weapons,   Counter::Headquarters,
                                       Counter::ArenaWins, Counter::StatuesBuilt};

struct Achievement {
    int id;
    Counter counter;
    int goal;
    Reward reward;
};

const std::vector<Achievement>& achievements();
int progress(const PlayerState& player, Counter counter);
// Pays those that are reached and not paid yet, and says which they were.
std::vector<Achievement> payAchievements(PlayerState& player);

}  // namespace server
