#pragma once

#include "Classes/widgets/GroundInfor.h"
#include "engine/label.h"

namespace ZR {

// PushStoneGround is a cell of the defence ground on the formation screen: a light that pulses
// while the cell is worth a tap, its front edge, and perhaps a weed with the price of clearing it.
class PushStoneGround : public ink::Sprite {
  public:
    // Which cells pulse.
    enum Flicker { FLICKER_WEEDS, FLICKER_FREE, FLICKER_STATUES };

    static ink::Ref<PushStoneGround> SpriteModelWithFile(int ground, int state, int price);

    void updateBg(int state);  // the colour of the light; m_GroundState stays
    void bgFlicker(Flicker mode);
    void RemoveWeedChange();  // it is free from now on

    ink::Rect GetCollisionRect() const;  // where it can be tapped, in its parent
    ink::Sprite* GetColorBg() const { return m_pColorBg.get(); }

    int m_GroundId = 0;
    int m_GroundState = GROUND_FREE;

  private:
    ink::Ref<ink::Sprite> m_pColorBg;
    ink::Ref<ink::Sprite> m_pBorder;
    ink::Ref<ink::Label> m_pPriceLabel;  // of a cell that began with a weed
};

}  // namespace ZR
