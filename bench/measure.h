#pragma once

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <limits>

#include "engine/director.h"
#include "engine/window.h"

using Clock = std::chrono::steady_clock;

inline double millisecondsSince(Clock::time_point start) {
    return std::chrono::duration<double, std::milli>(Clock::now() - start).count();
}

// The time of one run: the mean of some in a row, in the row that was disturbed least. `finish`
// ends a row and counts as one more run.
template <class Run, class Finish>
double timeOf(Run run, Finish finish) {
    constexpr int kRows = 60;
    constexpr int kRuns = 20;
    double best = std::numeric_limits<double>::infinity();
    for (int row = 0; row < kRows; ++row) {
        const Clock::time_point start = Clock::now();
        for (int i = 0; i < kRuns; ++i)
            run();
        finish();
        best = std::min(best, millisecondsSince(start) / (kRuns + 1));
    }
    return best;
}

template <class Run>
double timeOf(Run run) {
    return timeOf(run, run);
}

// A frame with its steps and its drawing. The graphics system draws behind our back; a snapshot
// waits until it has done.
inline double timeOfFrame() {
    return timeOf(
        [] {
            ink::Director::instance().frame(ink::kFrame);
            ink::Window::instance().draw();
        },
        [] { ink::Window::instance().snapshot(); });
}

inline void report(const char* what, double taken, double allowed) {
    std::printf("%-52s %8.3f ms of %g%s\n", what, taken, allowed,
                taken < allowed ? "" : "  TOO SLOW");
}
