#pragma once

#include "Classes/guide/GCPromptStep.h"
#include "Classes/guide/GCPromptTalkProtocol.h"
#include "engine/menu.h"

namespace ZR {

// SoulChoice is the guide's step in which the player picks a first soul from three cards, before a
// darkened city. It tells the guide's controller the card, 1 to 3, once that has faded.
class SoulChoice : public GCPromptStep {
  public:
    SoulChoice();

    void splashScreen();  // goes in a flash, without a choice

    // The one step without a target: its own cards get the touches, as on any screen.
    // NOLINTBEGIN(bugprone-parent-virtual-call)
    bool ccTouchBegan(ink::Touch* touch) override { return Screen::ccTouchBegan(touch); }
    void ccTouchEnded(ink::Touch* touch) override { Screen::ccTouchEnded(touch); }
    void ccTouchCancelled(ink::Touch* touch) override { Screen::ccTouchCancelled(touch); }
    // NOLINTEND(bugprone-parent-virtual-call)

  private:
    void ShowConfirmView(int card);
    void OKCallback(int card);
    void stepGoAddSoulBall(int card);

    ink::Weak<GCPromptTalkProtocol> m_pListener;
    ink::Ref<ink::ColorLayer> m_pMaskLayer;
    ink::Ref<ink::Menu> m_pSoulCardMenu;
};

}  // namespace ZR
