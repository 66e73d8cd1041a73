#include "server/rules/field.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace server::fight {

namespace {

constexpr double launchInset = 7;
constexpr double firstColumnX[] = {43, 269};
// Less than this is rounding: a ball that has just rebounded lies on a line, not across it.
constexpr double slack = 1e-6;

// While a ball is between two lines of one axis, counted from the start of its course.
struct Passage {
    double in;
    double out;
};

Passage passage(double from, double speed, double centre, double reach) {
    if (speed == 0) {
        return std::abs(from - centre) < reach ? Passage{-never, never} : Passage{never, -never};
    }
    const double near = std::copysign(reach, speed);
    return {(centre - near - from) / speed, (centre + near - from) / speed};
}

}  // namespace

Point centreOf(Side side, Cell cell) {
    return {firstColumnX[side] + cellSize * (fieldColumn(side, cell.column) - 1),
            fieldHeight - cellSize * (cell.row - 0.5)};
}

Course launch(Side side, double time, int angle, double unitsPerSecond) {
    const double radians = angle * std::numbers::pi / 180;
    const double speed = unitsPerSecond / 1000;
    const bool rightwards = side == Attacker;
    return {time,
            {rightwards ? launchInset : fieldWidth - launchInset, fieldHeight / 2},
            {(rightwards ? speed : -speed) * std::cos(radians), speed * std::sin(radians)}};
}

Course rebound(const Course& course, double time, bool turnsX) {
    Course next{time, course.at(time), course.speed};
    (turnsX ? next.speed.x : next.speed.y) *= -1;
    return next;
}

Contact contactWithBounds(const Course& course, Side side) {
    const auto [since, from, speed] = course;
    const double forwards = side == Attacker ? 1 : -1;
    const double barrier = fieldWidth / 2 + forwards * ballRadius;

    Contact ahead{.with = Contact::EnemyWall, .turnsX = true};
    double line = speed.x > 0 ? fieldWidth - ballRadius : ballRadius;
    if (speed.x * forwards < 0) {
        const bool isBeyond = (from.x - barrier) * forwards > -slack;
        ahead.with = isBeyond ? Contact::Barrier : Contact::OwnWall;
        if (isBeyond) line = barrier;
    }
    ahead.time = since + std::max(0.0, (line - from.x) / speed.x);
    if (speed.y == 0) return ahead;

    const double edge = speed.y > 0 ? fieldHeight - ballRadius : ballRadius;
    const double time = since + std::max(0.0, (edge - from.y) / speed.y);
    return time < ahead.time ? Contact{time, Contact::Edge, false} : ahead;
}

Contact contactWithCell(const Course& course, Point centre) {
    constexpr double reach = cellSize / 2 + ballRadius;
    const Passage x = passage(course.from.x, course.speed.x, centre.x, reach);
    const Passage y = passage(course.from.y, course.speed.y, centre.y, reach);
    const double in = std::max(x.in, y.in);
    if (in < -slack || in + slack >= std::min(x.out, y.out)) return {};
    return {course.since + std::max(0.0, in), Contact::EnemyStatue, x.in >= y.in};
}

double timeOfApproach(const Course& one, const Course& other, double now, double distance) {
    const Point here = one.at(now);
    const Point there = other.at(now);
    const Point gap{there.x - here.x, there.y - here.y};
    const Point speed{other.speed.x - one.speed.x, other.speed.y - one.speed.y};
    const double a = speed.x * speed.x + speed.y * speed.y;
    const double b = gap.x * speed.x + gap.y * speed.y;
    const double c = gap.x * gap.x + gap.y * gap.y - distance * distance;
    if (c < slack || b >= 0 || b * b <= a * c) return never;
    return now + c / (std::sqrt(b * b - a * c) - b);
}

}  // namespace server::fight
