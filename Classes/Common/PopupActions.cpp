/*
 * Opens and closes panels with scaling actions and keeps stray taps off while the screen changes.
 */
#include "Classes/Common/PopupActions.h"

#include "engine/action.h"
#include "engine/touch.h"

namespace ZR::Tools {

void ShowTappable(ink::Node& part, bool isShown) {
    // Without this, repeating the same state would discard double-clicks for nothing.
    if (part.isVisible() == isShown) return;
    part.setVisible(isShown);
    ink::TouchDispatcher::instance().ignoreDoubleClick();
}

void RunLayerShowUpAction(ink::Node* panel) {
    if (!panel || panel->isVisible()) return;
    ShowTappable(*panel, true);
    panel->setScale(panel->scaleX() * 0.6f, panel->scaleY() * 0.6f);
    panel->runAction(ink::sequence({ink::scaleTo(0.1f, 1.2f), ink::scaleTo(0.15f, 1)}));
}

void RunLayerCloseAction(ink::Node* panel, ink::Node* dialog) {
    if (!dialog || dialog->refusesTouches()) return;
    dialog->setTouchesRefused(true);
    if (panel) panel->runAction(ink::scaleTo(0.2f, panel->scaleX() * 0.6f, panel->scaleY() * 0.6f));
    // The delay equals the shrinking time, so the dialog isn't removed before its panel has
    // finished.
    dialog->runAction(ink::sequence({ink::delay(0.2f), ink::removeSelf()}));
}

}  // namespace ZR::Tools
