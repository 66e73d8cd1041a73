#include "engine/touch.h"

#include <algorithm>
#include <memory>

namespace ink {

namespace {

constexpr Ticks kDoubleClick = 2 * kSecond / 5;
constexpr Ticks kRowOfClicks = kSecond;
constexpr float kDoubleClickSlack = 20;

}  // namespace

struct TouchDispatcher::Registration {
    Weak<TouchDelegate> delegate;
    const TouchDelegate* address;  // also when the delegate is dying
    int priority = 0;
    bool swallows = false;
    bool removed = false;
};

TouchDispatcher::TouchDispatcher() = default;

TouchDispatcher& TouchDispatcher::instance() {
    static auto* dispatcher = new TouchDispatcher;  // outlives every static object that listens
    return *dispatcher;
}

void TouchDispatcher::add(Weak<TouchDelegate> delegate, int priority, bool swallows) {
    const TouchDelegate* address = delegate.get();
    if (!address) return;
    std::erase_if(registrations_, [](const auto& other) { return !other->delegate; });
    auto registration = std::make_shared<Registration>(Registration{std::move(delegate), address});
    const auto earlier = std::find_if(registrations_.begin(), registrations_.end(),
                                      [&](const auto& other) { return other->address == address; });
    if (earlier != registrations_.end()) {  // it keeps the touch that it follows
        registration = *earlier;
        registrations_.erase(earlier);
    }
    registration->priority = priority;
    registration->swallows = swallows;
    const auto place = std::find_if(registrations_.begin(), registrations_.end(),
                                    [&](const auto& other) { return other->priority >= priority; });
    registrations_.insert(place, std::move(registration));
}

void TouchDispatcher::remove(const TouchDelegate* delegate) {
    std::erase_if(registrations_, [&](const auto& registration) {
        if (registration->address != delegate) return false;
        registration->removed = true;
        return true;
    });
}

void TouchDispatcher::press(Point at) {
    steps_.push_back({Phase::Began, at});
}

void TouchDispatcher::move(Point at) {
    if (!steps_.empty() && steps_.back().phase == Phase::Moved) {
        steps_.back().at = at;
    } else {
        steps_.push_back({Phase::Moved, at});
    }
}

void TouchDispatcher::release(Point at) {
    steps_.push_back({Phase::Ended, at});
}

void TouchDispatcher::cancel() {
    const auto last = std::find_if(steps_.rbegin(), steps_.rend(),
                                   [](const Step& step) { return step.phase != Phase::Moved; });
    const bool isPressed = last == steps_.rend() ? isTouched() : last->phase == Phase::Began;
    if (isPressed) steps_.push_back({Phase::Cancelled, {}});  // or it would hold up the next tap
}

void TouchDispatcher::reset() {
    registrations_.clear();
    claimers_.clear();
    steps_.clear();
    touch_ = nullptr;
    ignoredUntil_ = 0;
}

void TouchDispatcher::deliver(Ticks elapsed) {
    sinceEnd_ += elapsed;
    const auto lifted = std::ranges::find_if(steps_, [](const Step& step) {
        return step.phase == Phase::Ended || step.phase == Phase::Cancelled;
    });
    const auto rest = lifted == steps_.end() ? lifted : lifted + 1;
    const std::vector<Step> steps(steps_.begin(), rest);
    steps_.erase(steps_.begin(), rest);
    for (const Step& step : steps) {
        if (step.phase == Phase::Began) {
            if (touch_) pass(Phase::Cancelled);  // the window lost the end of the last one
            if (!ignores(step.at)) begin(step.at);
        } else if (touch_) {
            if (step.phase != Phase::Cancelled) touch_->moveTo(step.at);
            pass(step.phase);
        } else if (step.phase == Phase::Ended) {  // of a click that was ignored
            ignoredUntil_ = std::min(sinceEnd_ + kDoubleClick, kRowOfClicks);
        }
    }
}

bool TouchDispatcher::ignores(Point at) const {
    return ignoresDoubleClick_ && sinceEnd_ < ignoredUntil_ &&
           (at - lastEnd_).length() < kDoubleClickSlack;
}

void TouchDispatcher::begin(Point at) {
    ignoresDoubleClick_ = false;
    touch_ = make<Touch>(at);
    const Ref<Touch> touch = touch_;
    const auto asked = registrations_;
    for (const auto& registration : asked) {
        const Ref<Object> held = registration->delegate.lock();
        if (!held || registration->removed) continue;
        if (!registration->delegate->ccTouchBegan(touch.get())) continue;
        // Whoever removed itself while it was asked hears no more, but has hidden the touch.
        if (!registration->removed) claimers_.push_back(registration);
        if (registration->swallows) break;
    }
}

void TouchDispatcher::pass(Phase phase) {
    const Ref<Touch> touch = touch_;
    const auto told = claimers_;
    if (phase != Phase::Moved) {
        claimers_.clear();
        touch_ = nullptr;
        sinceEnd_ = 0;
        ignoredUntil_ = kDoubleClick;
        lastEnd_ = touch->location();
    }
    for (const auto& registration : told) {
        const Ref<Object> held = registration->delegate.lock();
        if (!held || registration->removed) continue;
        TouchDelegate& delegate = *registration->delegate;
        if (phase == Phase::Moved) delegate.ccTouchMoved(touch.get());
        if (phase == Phase::Ended) delegate.ccTouchEnded(touch.get());
        if (phase == Phase::Cancelled) delegate.ccTouchCancelled(touch.get());
    }
}

}  // namespace ink
