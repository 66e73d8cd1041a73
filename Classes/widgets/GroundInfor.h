#pragma once

#include "engine/sprite.h"

namespace ZR {

// What is on a cell of the defence ground: nothing, one of three weeds, or a statue.
enum GroundState {
    GROUND_FREE = 0,
    GROUND_WEED = 1,
    GROUND_STATUE = 4,
};

// The weed on a cell, for those who pull it out.
inline constexpr int TAG_GROUND_WEED = 99;

// GroundInfor is a cell of the defence ground as the home city shows it: the weed that covers it or
// nothing at all.
class GroundInfor : public ink::Sprite {
  public:
    static ink::Ref<GroundInfor> SpriteModelWithFile(int ground, int state);

    int m_GroundId = 0;
    int m_GroundState = GROUND_FREE;
};

}  // namespace ZR
