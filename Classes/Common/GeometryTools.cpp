/*
 * Small calculations on points, rectangles and gauge values that keep no state.
 */
#include "Classes/Common/GeometryTools.h"

#include <algorithm>
#include <cmath>

namespace ZR::Tools {

float Abs(float value) {
    return std::abs(std::trunc(value));
}

void ZoomRect(ink::Rect& rect, float factorX, float factorY) {
    const ink::Size size{rect.size.width * factorX, rect.size.height * factorY};
    // Half of the growth goes to each side: a width of 100 times 1.2 moves the origin 10 to the
    // left.
    rect.origin.x -= (size.width - rect.size.width) / 2;
    rect.origin.y -= (size.height - rect.size.height) / 2;
    rect.size = size;
}

ink::Point ConvertToWorldGLPostion(ink::Point a, ink::Point b) {
    return a + b;
}

float AngForTwoPostion(ink::Point p, ink::Point q) {
    constexpr float kDegrees = 57.29578f;
    const ink::Point way = p - q;
    // The arctangent can't tell opposite directions apart, so the sign of way.y decides below. A
    // way of (1, -1) gives -45, then 180 - 45 = 135; (-1, 1) stays at -45.
    const float angle = ink::finite(std::atan(way.x / way.y) * kDegrees);  // 0 for no way at all
    if (way.y >= 0) return angle;
    return way.x < 0 ? 180 + std::abs(angle) : 180 - std::abs(angle);
}

RectSide CheckRectCrossDirector(const ink::Rect& a, const ink::Rect& b) {
    if (!a.intersects(b)) return RECT_APART;
    const ink::Point way = b.centre() - a.centre();
    if (std::abs(way.x) >= std::abs(way.y)) return way.x >= 0 ? RECT_RIGHT : RECT_LEFT;
    return way.y > 0 ? RECT_ABOVE : RECT_BELOW;
}

float GaugeShare(int part, int whole) {
    if (whole <= 0) return 0;
    return std::clamp(static_cast<float>(part) / static_cast<float>(whole), 0.0f, 1.0f);
}

}  // namespace ZR::Tools
