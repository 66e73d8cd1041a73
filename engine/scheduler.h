#pragma once

#include <cstdint>
#include <cstring>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/callback.h"
#include "engine/object.h"

namespace ink {

class Node;

// Time inside the engine is whole microseconds, so that fifty frames are exactly one second.
using Ticks = std::int64_t;
inline constexpr Ticks kSecond = 1'000'000;
inline constexpr Ticks kFrame = kSecond / 50;

Ticks toTicks(double seconds);
inline float toSeconds(Ticks ticks) {
    return static_cast<float>(static_cast<double>(ticks) / kSecond);
}

// Scheduler calls functions of objects at intervals, in the order they were scheduled. Any Object
// can have timers; those of a node rest while it is paused or off the stage.
//
// A timer first fires after one interval. A late frame fires it once; what is left carries over,
// one interval at most. Scheduling the same function again keeps the one timer and its elapsed time
// and changes its interval. A timer may unschedule itself, or its owner may die, in its own call.
class Scheduler {
  public:
    static Scheduler& instance();

    template <class T>
    void schedule(T* owner, void (T::*function)(float), float interval) {
        add(owner, keyOf(function), {owner, function}, interval, false);
    }
    template <class T>
    void scheduleOnce(T* owner, void (T::*function)(float), float delay) {
        add(owner, keyOf(function), {owner, function}, delay, true);
    }
    template <class T>
    void unschedule(T* owner, void (T::*function)(float)) {
        unschedule(owner, keyOf(function));
    }

    // Closures go by a name of the owner's choice.
    void schedule(Object* owner, const std::string& name, std::function<void(float)> function,
                  float interval);
    void scheduleOnce(Object* owner, const std::string& name, std::function<void(float)> function,
                      float delay);
    void unschedule(const Object* owner, const std::string& name);
    void unscheduleAll(const Object* owner);

    void step(Ticks elapsed);  // the director's, once a frame
    void reset();              // forgets all timers

  private:
    struct Timer;

    template <class F>
    static std::string keyOf(F function) {
        std::string key(sizeof(function) + 1, '\0');  // no name of a closure begins with a zero
        std::memcpy(key.data() + 1, &function, sizeof(function));
        return key;
    }
    void add(Object* owner, const std::string& key, Callback<float> call, float interval,
             bool once);

    std::vector<std::shared_ptr<Timer>> timers_;
};

}  // namespace ink
