/*
 * Keeps a flat list of timers and fires the due ones from step. Functions called there may
 * schedule and unschedule, so removal merely sets a flag, and step sweeps the flagged timers out
 * once its loop is over. New timers join at the end and wait for a later frame.
 */
#include "engine/scheduler.h"

#include <algorithm>

#include "engine/director.h"
#include "engine/node.h"
#include "engine/take_out.h"

namespace ink {

struct Scheduler::Timer {
    const Object* owner;
    const Node* node;  // the owner, when it is one
    std::string key;
    Callback<float> call;
    Ticks interval;
    bool once;
    // Counts towards the next call and keeps the remainder after one, whereas sinceCall is the
    // true time since the last call, which the function receives.
    Ticks elapsed = 0;
    Ticks sinceCall = 0;
    std::uint64_t startedInFrame = 0;
    bool removed = false;
};

Ticks toTicks(double seconds) {
    // Written this way round so that NaN also becomes 0. A timer with interval 0 fires at each
    // step that reaches it. The upper bound keeps the product at 1e18, inside 64 bits.
    if (!(seconds > 0)) return 0;
    constexpr double longest = 1e12;  // some thirty thousand years
    return std::llround(std::min(seconds, longest) * kSecond);
}

Scheduler& Scheduler::instance() {
    static auto* scheduler = new Scheduler;  // outlives every static object that has timers
    return *scheduler;
}

void Scheduler::schedule(Object* owner, const std::string& name,
                         std::function<void(float)> function, float interval) {
    add(owner, name, {owner, std::move(function)}, interval, false);
}

void Scheduler::scheduleOnce(Object* owner, const std::string& name,
                             std::function<void(float)> function, float delay) {
    add(owner, name, {owner, std::move(function)}, delay, true);
}

void Scheduler::add(Object* owner, const std::string& key, Callback<float> call, float interval,
                    bool once) {
    for (const auto& timer : timers_) {
        // A removed timer is passed over, so scheduling again after unscheduling starts afresh
        // with no elapsed time.
        if (timer->removed || timer->owner != owner || timer->key != key) continue;
        if (!timer->call.owner()) continue;  // a dead one's, who stood at the same address
        timer->call = std::move(call);
        timer->interval = toTicks(interval);
        timer->once = once;
        return;
    }
    auto timer = std::make_shared<Timer>(Timer{.owner = owner,
                                               .node = dynamic_cast<const Node*>(owner),
                                               .key = key,
                                               .call = std::move(call),
                                               .interval = toTicks(interval),
                                               .once = once});
    timer->startedInFrame = Director::instance().frameNumber();
    timers_.push_back(std::move(timer));
}

void Scheduler::unschedule(const Object* owner, const std::string& name) {
    for (const auto& timer : timers_) {
        if (timer->owner == owner && timer->key == name) timer->removed = true;
    }
}

void Scheduler::unscheduleAll(const Object* owner) {
    for (const auto& timer : timers_) {
        if (timer->owner == owner) timer->removed = true;
    }
}

void Scheduler::reset() {
    for (const auto& timer : timers_)
        timer->removed = true;
}

void Scheduler::step(Ticks elapsed) {
    const std::uint64_t frame = Director::instance().frameNumber();
    // By index and with the size read anew, because a call may append timers and move the vector's
    // storage.
    for (std::size_t i = 0; i < timers_.size(); ++i) {
        const std::shared_ptr<Timer> timer = timers_[i];
        // A timer made during this frame would otherwise be charged for time that passed before it
        // existed.
        if (timer->removed || timer->startedInFrame == frame) continue;
        if (timer->call.owner() == nullptr) {
            timer->removed = true;
            continue;
        }
        // Neither count moves while the node rests, so it doesn't catch up on waking.
        if (timer->node && !timer->node->isAwake()) continue;
        timer->elapsed += elapsed;
        timer->sinceCall += elapsed;
        if (timer->elapsed < timer->interval) continue;

        // With an interval of 20 ms and a step of 50 ms, 30 ms are left and cut to 20. The
        // function is told 0.05 s, and the next step fires again.
        timer->elapsed = std::min(timer->elapsed - timer->interval, timer->interval);
        // Marked before the call, so that a function which schedules itself once more gets a new
        // timer instead of changing this spent one.
        if (timer->once) timer->removed = true;
        timer->call(toSeconds(std::exchange(timer->sinceCall, 0)));
    }
    takeOut(timers_, [](const auto& timer) { return timer->removed; });
}

}  // namespace ink
