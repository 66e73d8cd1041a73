#pragma once

#include <vector>

#include "server/rules/line_up.h"
#include "server/rules/state.h"

namespace server {

// What goes into a fight. A player, a stage of the campaign or any other opponent is an Army; the
// fight knows nothing else of them.
struct Army {
    std::vector<Ball> balls;      // up to five, in the order in which they are fired
    std::vector<Statue> statues;  // on their cells; column 3 is the front
    Weeds weeds = {};
    int wall = 1;
    int headquarters = 1;  // its level
    int avatar = 0;
};

Army armyOf(const PlayerState& player);

}  // namespace server
