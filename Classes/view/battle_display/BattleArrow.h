#pragma once

#include "engine/sprite.h"

namespace ZR {

// BattleArrow is all that the display knows of the battle screen beneath it: the arrow that a touch
// stops.
class BattleArrow {
  public:
    virtual ~BattleArrow() = default;

    virtual ink::Sprite* GetArrow() const = 0;
    virtual void StopArrow() = 0;
    virtual int GetFireAngle() const = 0;  // where it was stopped: whole degrees, upwards
};

}  // namespace ZR
