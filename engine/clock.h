#pragma once

#include <functional>

namespace ink {

// The one wall clock of the program: seconds since 1970 with fractions. May be read from any
// thread.
double wallClock();

// Puts another clock in its place (tests move the time by hand); an empty function brings the real
// one back.
void setWallClock(std::function<double()> clock);

}  // namespace ink
