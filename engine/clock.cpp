#include "engine/clock.h"

#include <chrono>
#include <ctime>
#include <mutex>
#include <utility>

namespace ink {

namespace {

std::mutex lock;
std::function<double()> wallReplacement;
std::function<Ticks()> steadyReplacement;

}  // namespace

double wallClock() {
    std::lock_guard guard(lock);
    if (wallReplacement) return wallReplacement();
    return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch())
        .count();
}

// The standard library's steady clock may stand still with the machine.
Ticks steadyClock() {
    std::lock_guard guard(lock);
    if (steadyReplacement) return steadyReplacement();
    std::timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return time.tv_sec * kSecond + time.tv_nsec / 1000;
}

void setWallClock(std::function<double()> clock) {
    std::lock_guard guard(lock);
    wallReplacement = std::move(clock);
}

void setSteadyClock(std::function<Ticks()> clock) {
    std::lock_guard guard(lock);
    steadyReplacement = std::move(clock);
}

}  // namespace ink
