#pragma once

#include <string_view>

#include "engine/sprite.h"

namespace ZR {

// Ball is a soul on the battle field, which the replay moves.
class Ball : public ink::Sprite {
  public:
    using ink::Sprite::Sprite;
    // Null when there is no such picture.
    static ink::Ref<Ball> SpriteModelWithFile(std::string_view file);

    int m_Side = 0;          // a BattleSide
    bool m_Started = false;  // its timeline runs
};

// GroundSprite is a cell of a side's ground, behind the statues. All types from 1 up look the same,
// the others show nothing.
class GroundSprite : public ink::Sprite {
  public:
    static ink::Ref<GroundSprite> SpriteModelWithType(int type);

    ink::Size GetGroundSize() const;  // of its picture; nothing without one

  private:
    ink::Ref<ink::Sprite> m_pCellSprite;
};

}  // namespace ZR
