/*
 * Finds the rivals who can lose a given piece, and fights one of them for it. holdersNear picks
 * those to show, while plunder checks its rival against the whole of holdersOf, so one who isn't
 * shown can be fought too. The dice for the piece are thrown only after a win.
 */
#include "server/rules/plunder.h"

#include <algorithm>
#include <cstdlib>

#include "server/rules/data.h"
#include "server/rules/player.h"
#include "server/rules/statues.h"

namespace server {

namespace {

int number(const char* name) {
    return sample("plunder")[name].asInt();
}

int staminaCost() {
    return constant("fightUserHpCostOfPvp");
}

// A piece that chance gave to nobody can be had from anybody.
std::vector<const Rival*> holdersOf(const Rivals& rivals, int piece) {
    requirePiece(piece);
    std::vector<const Rival*> all, holders;
    for (const Rival& rival : rivals) {
        all.push_back(&rival);
        if (piecesOwned(rival, piece) > 0) holders.push_back(&rival);
    }
    return holders.empty() ? all : holders;
}

}  // namespace

std::vector<const Rival*> holdersNear(const PlayerState& player, const Rivals& rivals, int piece) {
    std::vector<const Rival*> holders = holdersOf(rivals, piece);
    // Stable, so that holders equally far from the player's level keep the order of the rivals.
    std::ranges::stable_sort(
        holders, {}, [&](const Rival* holder) { return std::abs(holder->level - player.level); });
    if (std::ssize(holders) > number("holdersShown")) holders.resize(number("holdersShown"));
    return holders;
}

void requireReadyToPlunder(const PlayerState& player) {
    requireLevel(player, number("fromLevel"));
    requireLineUp(player);
    requireStamina(player, staminaCost());
}

SettledBattle plunder(PlayerState& player, const Rivals& rivals, int rivalId, int piece, int angle,
                      Dice& dice) {
    requireReadyToPlunder(player);
    const Rival& rival = findRival(rivals, rivalId);
    // Compares addresses, which works because findRival and holdersOf both point into the same
    // list.
    if (std::ranges::count(holdersOf(rivals, piece), &rival) == 0) throw Refusal{BadRequest};
    // Paid before the battle, so a defeat costs it too.
    payStamina(player, staminaCost());
    SettledBattle result{attack(player, armyOf(rival), angle), {}};
    if (result.battle.won() && dice.chance(number("piecePercent"))) {
        result.spoils.card = {{RewardKind::Piece, 1, piece}};
        collect(player, result.spoils);
    }
    return result;
}

}  // namespace server
