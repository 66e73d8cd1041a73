#pragma once

// The arena: fights against rivals for points, the day's prizes, and the log with its revenge. Its
// numbers stand in data/arena.json.

#include <vector>

#include "server/rules/battle.h"
#include "server/rules/rivals.h"

namespace server {

void requireArenaOpen(const PlayerState& player);

int freeArenaFights();
int arenaFightsLeft(const PlayerState& player);
void requireArenaFight(const PlayerState& player);  // the arena is open and one is left
void buyArenaFights(PlayerState& player);
// Whether there is something to do: the arena is open and fights are left.
bool arenaWaits(const PlayerState& player);

// Five rivals, the same until the player's next fight.
struct Opponent {
    const Rival* rival;
    bool isStranger;  // the game hides its figures
};
std::vector<Opponent> offerOpponents(PlayerState& player, const Rivals& rivals,
                                     Difficulty difficulty, Dice& dice);

struct ArenaBattle {
    Battle battle;
    int points;
};
void requireReadyForArena(const PlayerState& player);
ArenaBattle challenge(PlayerState& player, const Rival& rival, Difficulty difficulty, int angle,
                      Time now);
// Answers a lost defence of the log, which goes whatever comes of it.
ArenaBattle takeRevenge(PlayerState& player, const Rival& rival, int logId, int angle, Time now);

// Nobody attacks while the server rests, so the attacks that were due are fought when the log is
// read. They cost the player nothing.
void sufferAttacks(PlayerState& player, const Rivals& rivals, Time now, Dice& dice);

struct ArenaPrize {
    int wins;  // of one day
    Reward reward;
};
std::vector<ArenaPrize> arenaPrizes();
Reward claimArenaPrize(PlayerState& player, int number);  // from 1

}  // namespace server
