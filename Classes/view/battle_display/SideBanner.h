#pragma once

#include "engine/layout.h"
#include "engine/sprite.h"

namespace ZR {

// SideBanner is a side's upper corner of the battle's display: its lord's head in a frame, and the
// bar of its wall. It is bound to the layout's nodes that end in the side's number.
class SideBanner {
  public:
    void Bind(ink::Bindings& bindings, int side);

    void ShowAvatar(int avatar);
    void ShowWall(int hp, int hpMax);  // a wall that has fallen stays so
    void Flash();                      // a copy of the head swells and fades

  private:
    ink::Ref<ink::Sprite> m_pFrame;
    ink::Ref<ink::Sprite> m_pHead;
    ink::Ref<ink::Sprite> m_pWallBar;
    bool m_IsMirrored = false;
    bool m_HasWallFallen = false;
};

}  // namespace ZR
