/*
 * Puts the rivals and the player into one list sorted by the chosen score, and finds a place by
 * looking for the same object in it.
 */
#include "server/rules/ranking.h"

#include <algorithm>
#include <functional>

#include "server/rules/line_up.h"

namespace server {

namespace {

int scoreOf(const PlayerState& who, Ranking::By by) {
    switch (by) {
        case Ranking::Attack:
            return lineUpStrength(who).attackMax;
        case Ranking::Defense:
            return lineUpStrength(who).defenseMax;
        case Ranking::Money:
            return who.purse.money;
        case Ranking::ArenaPoints:
            return who.arena.points;
    }
    return 0;
}

}  // namespace

Ranking::Ranking(const Rivals& rivals, const PlayerState& player, By by) {
    for (const Rival& rival : rivals)
        entries_.push_back({&rival, scoreOf(rival, by)});
    // Added last, and the sort is stable, so a rival with the same score stays ahead.
    entries_.push_back({&player, scoreOf(player, by)});
    std::ranges::stable_sort(entries_, std::greater(), &Entry::score);
}

int Ranking::placeOf(const PlayerState& who) const {
    // Compares addresses: a copy of the player isn't found and gets the place after the last.
    return int(std::ranges::find(entries_, &who, &Entry::who) - entries_.begin()) + 1;
}

}  // namespace server
