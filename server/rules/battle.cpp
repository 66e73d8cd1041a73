#include "server/rules/battle.h"

#include "server/rules/player.h"
#include "server/rules/refusal.h"
#include "server/rules/souls.h"

namespace server {

void requireLineUp(const PlayerState& player) {
    if (soulsAt(player, Position::Ball).empty()) throw Refusal{EmptyLineUp};
}

Battle attack(PlayerState& player, Army defender, int angle) {
    requireLineUp(player);
    Battle battle{armyOf(player), std::move(defender), {}};
    const std::uint64_t seed = (std::uint64_t(player.userId) << 32) + ++player.fights;
    battle.outcome = fight::simulate(battle.attacker, battle.defender, angle, seed);
    return battle;
}

void collect(PlayerState& player, Spoils& spoils) {
    earn(player, spoils.counted);
    book(player, spoils.card);
    spoils.newLevel = gainExperience(player, spoils.exp);
}

}  // namespace server
