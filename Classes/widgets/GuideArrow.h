#pragma once

#include "engine/sprite.h"

namespace ZR {

enum class ArrowWay { Left, Right };

// The arrow that shows a new player where to tap. It slides a little from its start, rests and
// jumps back, for ever. It takes no touches.
ink::Ref<ink::Sprite> CreateGuideArrow(ink::Point start, ArrowWay points, ArrowWay slides);
// The start, in the window, from which an arrow of that size touches the side of a box with its
// tip as it slides. It never leaves the window.
ink::Point PlaceGuideArrow(const ink::Rect& box, ink::Size arrow, ArrowWay points, ArrowWay slides);

}  // namespace ZR
