/*
 * Makes a sliding pointer arrow and works out where it can start. Both functions take the slide's
 * length and sign from SlideOf, so the computed start fits the path the arrow then runs, provided
 * both get the same slide direction.
 */
#include "Classes/widgets/GuideArrow.h"

#include <algorithm>
#include <cmath>

#include "engine/action.h"
#include "engine/director.h"

namespace ZR {

namespace {

constexpr float kSlide = 0.0364f;  // of the window's width
constexpr float kBeat = 0.3f;      // seconds of sliding, and of resting

// Signed, and cut to whole points: a window 640 wide gives 0.0364 * 640 = 23.296, so 23 to the
// right or -23 to the left.
float SlideOf(ArrowWay slides) {
    const float far = std::trunc(kSlide * ink::Director::instance().winSize().width);
    return slides == ArrowWay::Right ? far : -far;
}

}  // namespace

ink::Ref<ink::Sprite> CreateGuideArrow(ink::Point start, ArrowWay points, ArrowWay slides) {
    const auto arrow =
        ink::Sprite::create(points == ArrowWay::Right ? "yd-jiartow.png" : "yd-jiartow1.png");
    const ink::Point end = start + ink::Point{SlideOf(slides), 0};
    arrow->setPosition(start);
    arrow->runAction(ink::repeatForever(
        ink::sequence({ink::moveTo(kBeat, end), ink::delay(kBeat), ink::place(start)})));
    return arrow;
}

ink::Point PlaceGuideArrow(const ink::Rect& box, ink::Size arrow, ArrowWay points,
                           ArrowWay slides) {
    const ink::Size window = ink::Director::instance().winSize();
    // What the arrow covers around its start.
    const float left = arrow.width / 2 - std::min(SlideOf(slides), 0.f);
    const float right = arrow.width / 2 + std::max(SlideOf(slides), 0.f);
    const float half = arrow.height / 2;
    // An arrow 40 wide that slides right by 23 needs 20 on its left and 43 on its right. Beside a
    // box whose left edge is at 300 it starts at 257, and its tip reaches 300 when the slide ends.
    const float x = points == ArrowWay::Right ? box.left() - right : box.right() + left;
    // std::clamp needs a lower bound no greater than the upper one, so the window has to have room
    // for the arrow and its slide.
    return {std::round(std::clamp(x, left, window.width - right)),
            std::round(std::clamp(box.centre().y, half, window.height - half))};
}

}  // namespace ZR
