#pragma once

#include <functional>

#include "engine/scheduler.h"

namespace ink {

// The program's two clocks. They may be read from any thread.
double wallClock();   // seconds since 1970 with fractions; people set it
Ticks steadyClock();  // since some moment; nobody sets it, and it goes on while the machine sleeps

// Put another clock in the place of one (tests move the time by hand); an empty function brings the
// real one back.
void setWallClock(std::function<double()> clock);
void setSteadyClock(std::function<Ticks()> clock);

}  // namespace ink
