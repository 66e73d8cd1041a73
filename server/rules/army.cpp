#include "server/rules/army.h"

#include "server/rules/buildings.h"
#include "server/rules/statues.h"

namespace server {

Army armyOf(const PlayerState& player) {
    return {.balls = lineUp(player),
            .statues = groundStatues(player),
            .weeds = player.weeds,
            .wall = wall(player),
            .headquarters = player.building(BuildingKind::Headquarters).level,
            .avatar = player.avatar};
}

}  // namespace server
