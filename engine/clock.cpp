#include "engine/clock.h"

#include <chrono>
#include <mutex>
#include <utility>

namespace ink {

namespace {

std::mutex lock;
std::function<double()> replacement;

}  // namespace

double wallClock() {
    std::lock_guard guard(lock);
    if (replacement) return replacement();
    return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch())
        .count();
}

void setWallClock(std::function<double()> clock) {
    std::lock_guard guard(lock);
    replacement = std::move(clock);
}

}  // namespace ink
