#pragma once

// The geometry of the battle field, in the units that the game draws it in: x to the right, y up.
// Times are milliseconds. Balls fly straight, so every contact is computed, not stepped towards.

#include <limits>

#include "server/rules/state.h"

namespace server::fight {

inline constexpr double fieldWidth = 360;
inline constexpr double fieldHeight = 144;
inline constexpr double cellSize = 24;
inline constexpr double ballRadius = 6;
inline constexpr double never = std::numeric_limits<double>::infinity();

// The attacker stands on the left.
enum Side { Attacker, Defender };
constexpr Side enemyOf(Side side) {
    return side == Attacker ? Defender : Attacker;
}

struct Point {
    double x = 0;
    double y = 0;
};

// A straight flight: where the ball is at one moment, and how far it gets in a millisecond.
struct Course {
    double since = 0;
    Point from;
    Point speed;

    Point at(double time) const {
        return {from.x + speed.x * (time - since), from.y + speed.y * (time - since)};
    }
};

// Where a course ends.
struct Contact {
    enum With { Edge, Barrier, OwnWall, EnemyWall, EnemyStatue };

    double time = never;
    With with = Edge;
    bool turnsX = false;  // else the ball turns along y
};

// The field's columns count from the left on both sides, so the defender's ground is mirrored.
constexpr int fieldColumn(Side side, int column) {
    return side == Attacker ? column : Cell::columns + 1 - column;
}
Point centreOf(Side side, Cell cell);

// The course of a ball that is fired at a time; the angle is in degrees, positive upwards.
Course launch(Side side, double time, int angle, double unitsPerSecond);
Course rebound(const Course& course, double time, bool turnsX);

// The first of edges, walls and barrier that a ball of this side runs into.
Contact contactWithBounds(const Course& course, Side side);
// Its time is never when the ball misses the cell around this point.
Contact contactWithCell(const Course& course, Point centre);
// When two balls that are farther apart now come within a distance of each other, or never.
double timeOfApproach(const Course& one, const Course& other, double now, double distance);

}  // namespace server::fight
