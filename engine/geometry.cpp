/*
 * Cuts rectangles against each other, and chains, inverts and applies the affine maps between
 * coordinate systems.
 */
#include "engine/geometry.h"

#include <limits>

namespace ink {

Rect Rect::intersection(const Rect& other) const {
    const float l = std::max(left(), other.left());
    const float b = std::max(bottom(), other.bottom());
    const float r = std::min(right(), other.right());
    const float t = std::min(top(), other.top());
    // Rectangles that don't meet get a size of 0, not a negative one: 0 to 2 and 5 to 8 give left
    // 5 and width 0.
    return {l, b, std::max(0.0f, r - l), std::max(0.0f, t - b)};
}

Rect Transform::apply(const Rect& rect) const {
    // A rotation can make any corner the outermost, so two opposite ones are not enough.
    const Point corners[] = {apply(rect.origin), apply({rect.right(), rect.bottom()}),
                             apply({rect.left(), rect.top()}), apply({rect.right(), rect.top()})};
    Point low = corners[0];
    Point high = corners[0];
    for (const Point& corner : corners) {
        low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
        high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
    }
    return {low, {high.x - low.x, high.y - low.y}};
}

Transform Transform::operator*(const Transform& inner) const {
    // The inner shift is scaled too: doubling times a shift by 3 gives tx = 6, the other order 3.
    return {a * inner.a + c * inner.b,        b * inner.a + d * inner.b,
            a * inner.c + c * inner.d,        b * inner.c + d * inner.d,
            a * inner.tx + c * inner.ty + tx, b * inner.tx + d * inner.ty + ty};
}

Transform Transform::inverse() const {
    const float determinant = a * d - b * c;
    if (determinant == 0) {
        // NaN fails every comparison, so Rect::contains() is false for such a point.
        const float nowhere = std::numeric_limits<float>::quiet_NaN();
        return {0, 0, 0, 0, nowhere, nowhere};
    }
    const float f = 1 / determinant;
    return {d * f, -b * f, -c * f, a * f, (c * ty - d * tx) * f, (b * tx - a * ty) * f};
}

}  // namespace ink
