#pragma once

#include <vector>

#include "server/rules/rivals.h"

namespace server {

// Ranking is the rivals and the player by one score, best first, for the rankings and the arena.
// No place is shared: of equals, the player comes last. It points to those whom it was made of.
class Ranking {
  public:
    enum By { Attack = 1, Defense, Money, ArenaPoints };
    struct Entry {
        const PlayerState* who;
        int score;
    };

    Ranking(const Rivals& rivals, const PlayerState& player, By by);

    const std::vector<Entry>& entries() const { return entries_; }
    int placeOf(const PlayerState& who) const;  // from 1

  private:
    std::vector<Entry> entries_;
};

}  // namespace server
