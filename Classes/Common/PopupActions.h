#pragma once

#include "engine/node.h"

// How dialogs open and close, the same all over the game.
namespace ZR::Tools {

// Shows or hides a menu, or whatever else can be tapped, on a screen that stays. The rest of a
// double-click isn't meant for what is there now.
void ShowTappable(ink::Node& part, bool isShown);

// Pops a hidden panel up with a short overshoot. One that is visible already stays as it is, so
// panels start hidden in their layouts.
void RunLayerShowUpAction(ink::Node* panel);

// Shrinks the panel and removes the dialog 0.2 s later. From now on the dialog takes no taps; a
// second call changes nothing.
void RunLayerCloseAction(ink::Node* panel, ink::Node* dialog);

}  // namespace ZR::Tools
