#pragma once

// What all kinds of battle share around the fight. A kind brings its own opponent, price and
// spoils.

#include "server/rules/army.h"
#include "server/rules/fight.h"
#include "server/rules/rewards.h"

namespace server {

struct Battle {
    Army attacker;
    Army defender;
    fight::Outcome outcome;

    bool won() const { return outcome.winner == fight::Attacker; }
};

void requireLineUp(const PlayerState& player);
// The player fires at this angle. Each of a player's fights has its own luck.
Battle attack(PlayerState& player, Army defender, int angle);

struct Spoils {
    // The victory screen counts these up at 50 a second, so none should be above 200.
    int exp = 0;
    Resources counted;  // no gold
    // What the picked card shows, four at most: souls, pieces, statues, packs, copper, fruit plays.
    Rewards card = {};
    bool newLevel = false;  // known once they are collected
};

void collect(PlayerState& player, Spoils& spoils);

struct SettledBattle {
    Battle battle;
    Spoils spoils;  // collected already
};

}  // namespace server
