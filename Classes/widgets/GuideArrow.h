#pragma once

#include "engine/sprite.h"

namespace ZR {

enum class ArrowWay { Left, Right };

// The arrow that shows a new player where to tap. It slides a little from its start, rests and
// jumps back, for ever. It takes no touches.
ink::Ref<ink::Sprite> CreateGuideArrow(ink::Point start, ArrowWay points, ArrowWay slides);

}  // namespace ZR
