#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace ink {

// Places and sizes are in design points, the origin at the lower left, y upwards.

struct Point {
    float x = 0;
    float y = 0;

    Point operator+(Point other) const { return {x + other.x, y + other.y}; }
    Point operator-(Point other) const { return {x - other.x, y - other.y}; }
    Point operator*(float factor) const { return {x * factor, y * factor}; }
    Point& operator+=(Point other) { return *this = *this + other; }
    bool operator==(const Point&) const = default;
    float length() const { return std::hypot(x, y); }
};

struct Size {
    float width = 0;
    float height = 0;

    Size operator*(float factor) const { return {width * factor, height * factor}; }
    // The place that lies so many parts of the width and of the height from the lower left.
    Point at(Point parts) const { return {parts.x * width, parts.y * height}; }
    bool operator==(const Size&) const = default;
};

struct Rect {
    Point origin;
    Size size;

    Rect() = default;
    Rect(Point at, Size extent) : origin(at), size(extent) {}
    Rect(float x, float y, float width, float height) : origin{x, y}, size{width, height} {}

    float left() const { return origin.x; }
    float bottom() const { return origin.y; }
    float right() const { return origin.x + size.width; }
    float top() const { return origin.y + size.height; }
    Point centre() const { return {origin.x + size.width / 2, origin.y + size.height / 2}; }
    // The edges belong to the rectangle.
    bool contains(Point point) const {
        return point.x >= left() && point.x <= right() && point.y >= bottom() && point.y <= top();
    }
    bool intersects(const Rect& other) const {
        return left() <= other.right() && other.left() <= right() && bottom() <= other.top() &&
               other.bottom() <= top();
    }
    Rect intersection(const Rect& other) const;
    bool operator==(const Rect&) const = default;
};

struct Color {
    std::uint8_t r = 255;
    std::uint8_t g = 255;
    std::uint8_t b = 255;

    bool operator==(const Color&) const = default;
};

inline constexpr Color kWhite{255, 255, 255};
inline constexpr Color kBlack{0, 0, 0};
inline constexpr Color kYellow{255, 255, 0};
inline constexpr Color kRed{255, 0, 0};

// Maps a node's points to its parent's, or to the window's: x' = ax + cy + tx, y' = bx + dy + ty.
struct Transform {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    Point apply(Point p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    Rect apply(const Rect& rect) const;  // the upright box around the mapped corners
    // First `inner`, then this.
    Transform operator*(const Transform& inner) const;
    // A flattened transform has no inverse; every point then maps to nowhere (NaN).
    Transform inverse() const;
};

// A place, size or scale that is no finite number counts as 0.
inline float finite(float value) {
    return std::isfinite(value) ? value : 0;
}

}  // namespace ink
