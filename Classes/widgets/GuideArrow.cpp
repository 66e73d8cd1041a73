#include "Classes/widgets/GuideArrow.h"

#include <cmath>

#include "engine/action.h"
#include "engine/director.h"

namespace ZR {

namespace {

constexpr float kSlide = 0.0364f;  // of the window's width
constexpr float kBeat = 0.3f;      // seconds of sliding, and of resting

}  // namespace

ink::Ref<ink::Sprite> CreateGuideArrow(ink::Point start, ArrowWay points, ArrowWay slides) {
    const auto arrow =
        ink::Sprite::create(points == ArrowWay::Right ? "yd-jiartow.png" : "yd-jiartow1.png");
    const float far = std::trunc(kSlide * ink::Director::instance().winSize().width);
    const ink::Point end = start + ink::Point{slides == ArrowWay::Right ? far : -far, 0};
    arrow->setPosition(start);
    arrow->runAction(ink::repeatForever(
        ink::sequence({ink::moveTo(kBeat, end), ink::delay(kBeat), ink::place(start)})));
    return arrow;
}

}  // namespace ZR
