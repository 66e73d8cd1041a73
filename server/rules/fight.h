#pragma once

// The fight of every kind of battle: two armies, an angle and a seed in, a timeline for each ball
// and the scores out. Nothing is decided beforehand, and equal input gives an equal fight. Its
// numbers stand in data/fight.json.

#include <array>
#include <cstdint>
#include <variant>
#include <vector>

#include "server/rules/army.h"
#include "server/rules/field.h"

namespace server::fight {

// How a blow went: critical on the striker's part, blocked or dodged by whom it was aimed at.
struct Luck {
    bool critical = false;
    bool blocked = false;
    bool dodged = false;
};

// What happens to a ball. Health is always what is left afterwards.
struct Appear {};
struct Move {};
struct WallHit {
    int wallHealth;
    bool critical;
    int combo;  // how many hits in quick succession went before
};
struct StatueHit {
    int statue;  // its index in the enemy's army
    int statueHealth;
    Luck luck;  // the ball's, in its own blow and against the statue's
    int combo;
};
struct DuelStart {
    int duel;  // index of Outcome::duels; only the attacker's ball has this event
};
struct SkillCast {
    int skill;
    Side wall;  // the enemy's is struck, its own mended
    int wallHealth;
};
struct Dodge {};  // of a duel

struct Event {
    std::variant<Appear, Move, WallHit, StatueHit, DuelStart, SkillCast, Dodge> what;
    double begin;  // the end of the event before; only a move takes time
    double end;
    Point place;  // of the ball at the end, like its health and skill points
    int health;
    int skillPoints;
};

// From a ball's appearance to its fall or the end of the fight.
using Timeline = std::vector<Event>;

struct Duel {
    struct Duellist {
        int health;
        Luck luck;
    };
    using Exchange = std::array<Duellist, 2>;  // by side; both strike at once

    std::array<int, 2> balls;  // by side, their indices in the armies
    std::vector<Exchange> exchanges;
};

// How well the attacker did, each from 0 to 100.
struct Scores {
    int time = 0;
    int statues = 0;
    int wall = 0;
    Rating rating = Rating::None;
};

struct Outcome {
    std::array<std::vector<Timeline>, 2> timelines;  // by side, then as the army lists its balls
    std::vector<Duel> duels;
    Side winner = Defender;
    double finishTime = 0;  // a little after the deciding blow
    Scores scores;
};

// How far up or down a ball can be fired, in degrees.
int widestAngle();

// The angle is the attacker's, in degrees, positive upwards. An army without balls has only its
// wall to lose.
Outcome simulate(const Army& attacker, const Army& defender, int angle, std::uint64_t seed);

}  // namespace server::fight
