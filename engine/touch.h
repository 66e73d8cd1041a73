#pragma once

#include <memory>
#include <vector>

#include "engine/geometry.h"
#include "engine/object.h"
#include "engine/scheduler.h"

namespace ink {

// Touch is one press of the finger or mouse, the same object from began to ended. It may be kept
// and handed on later. Places are in window points, y upwards.
class Touch : public Object {
  public:
    explicit Touch(Point at) : start_(at), previous_(at), location_(at) {}

    Point location() const { return location_; }
    Point previousLocation() const { return previous_; }
    Point startLocation() const { return start_; }

    void moveTo(Point at) {
        previous_ = location_;
        location_ = at;
    }

  private:
    Point start_;
    Point previous_;
    Point location_;
};

// TouchDelegate is asked for each new touch whether it claims it, and then told how it goes on.
class TouchDelegate {
  public:
    virtual ~TouchDelegate() = default;
    virtual bool ccTouchBegan(Touch* touch) = 0;
    virtual void ccTouchMoved(Touch*) {}
    virtual void ccTouchEnded(Touch*) {}
    virtual void ccTouchCancelled(Touch*) {}
};

// TouchDispatcher asks the delegates in ascending order of priority; of equal ones the one that was
// registered last comes first. A claimed touch that the delegate swallows stays hidden from the
// rest. Delegates are held weakly and may come and go at any time, also while a touch is handed
// round: one that has gone is never called again, a new one counts from the next touch on.
class TouchDispatcher {
  public:
    static TouchDispatcher& instance();

    // Registering again replaces the earlier registration; the delegate keeps the touch it follows.
    template <class T>
    void add(T* delegate, int priority, bool swallows) {
        add(Weak<TouchDelegate>(delegate), priority, swallows);
    }
    void remove(const TouchDelegate* delegate);

    // What the window's pointer does, in window points. Taken in at the next frame: moves are
    // merged into one a frame, presses and releases never are. A second tap waits one frame more,
    // so that it meets what the first one opened, however long the frame was.
    void press(Point at);
    void move(Point at);
    void release(Point at);
    void cancel();

    bool isTouched() const { return bool(touch_); }

    // The present touch, or the last one, has changed what there is to touch, or can't be meant
    // twice. People double-click out of habit, and click on when nothing seems to happen: further
    // clicks at its place are dropped, each within 0.4 s of the one before and all within a second.
    void ignoreDoubleClick() { ignoresDoubleClick_ = true; }
    bool ignores(Point at) const;  // a press that came now

    void deliver(Ticks elapsed);  // the director's, once a frame
    void reset();                 // forgets all delegates and touches

  private:
    struct Registration;
    enum class Phase { Began, Moved, Ended, Cancelled };
    struct Step {
        Phase phase;
        Point at;
    };

    TouchDispatcher();
    void add(Weak<TouchDelegate> delegate, int priority, bool swallows);
    void begin(Point at);
    void pass(Phase phase);

    std::vector<std::shared_ptr<Registration>> registrations_;  // in the order they are asked
    std::vector<std::shared_ptr<Registration>> claimers_;       // of the present touch
    std::vector<Step> steps_;                                   // since the last frame
    Ref<Touch> touch_;
    bool ignoresDoubleClick_ = false;  // until the next touch
    Ticks sinceEnd_ = 0;               // of the last touch
    Ticks ignoredUntil_ = 0;           // on the same clock, further clicks may be ignored
    Point lastEnd_;
};

}  // namespace ink
