#pragma once

#include "engine/layer.h"

namespace ink {

// Widget is what everything that can be pressed has in common: menus, control buttons, edit boxes
// and tables. It registers itself at -128, swallowing, and its touch operations are public because
// modal screens feed them by hand.
//
// Began is true only when the widget and all above it are visible and take touches, it is enabled,
// the touch lies on it, and it is not already following this same touch. A began with another touch
// replaces a stale one; later steps of a touch that it does not follow do nothing. Nothing fires at
// the end of a touch when the panel around has begun to refuse touches meanwhile.
class Widget : public Layer {
  public:
    static constexpr int kTouchPriority = -128;

    Widget();

    bool isEnabled() const { return enabled_; }
    virtual void setEnabled(bool enabled) { enabled_ = enabled; }
    bool isTracking() const { return static_cast<bool>(touch_); }
    // Lets go of the touch that it follows; nothing fires.
    void dropTouch();

    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch* touch) final;
    void ccTouchMoved(Touch* touch) final;
    void ccTouchEnded(Touch* touch) final;
    void ccTouchCancelled(Touch* touch) final;
    void onExit() override;

  protected:
    // Whether a touch there means this widget; by default one on its own box, where it is seen and
    // takes touches.
    virtual bool isHitAt(Point inWindow) const;
    // The steps of the one touch it follows. `released` and `dropped` are its last.
    virtual void pressed(Touch&) {}
    virtual void moved(Touch&) {}
    virtual void released(Touch&) {}
    virtual void dropped() {}

  private:
    bool enabled_ = true;
    Weak<Touch> touch_;
};

// Whether the place lies on the node, in a part of it that is seen and takes touches.
bool isTouchable(const Node& node, Point inWindow);

}  // namespace ink
