#pragma once

#include <SDL_video.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <ctime>
#include <vector>

#include "engine/director.h"
#include "engine/window.h"

using Clock = std::chrono::steady_clock;

inline double millisecondsSince(Clock::time_point start) {
    return std::chrono::duration<double, std::milli>(Clock::now() - start).count();
}

// In milliseconds. Limits are for the time on the wall; the processor's is that of all threads, and
// tells what a machine with fewer cores would feel.
struct Timing {
    double wall = 0;
    double processor = 0;
    double drawnShare = 0;  // of the window, from 0 to 1: ink::ChangedTiles tells why

    operator double() const { return wall; }
};

class Stopwatch {
  public:
    // Since it was made, shared among so many runs.
    Timing read(int runs = 1) const {
        const double processor = 1000.0 * double(std::clock() - processorStart_) / CLOCKS_PER_SEC;
        return {millisecondsSince(start_) / runs, processor / runs};
    }

  private:
    Clock::time_point start_ = Clock::now();
    std::clock_t processorStart_ = std::clock();
};

inline Timing medianOf(std::vector<Timing> timings) {
    const auto median = [&](double Timing::*part) {
        std::ranges::sort(timings, {}, part);
        return timings[timings.size() / 2].*part;
    };
    return {median(&Timing::wall), median(&Timing::processor)};
}

// The time of one run: the mean of some in a row, and the median of the rows.
template <class Run>
Timing timeOf(Run run) {
    constexpr int kRows = 31;
    constexpr int kRuns = 10;
    std::vector<Timing> rows;
    for (int row = 0; row < kRows; ++row) {
        const Stopwatch watch;
        for (int i = 0; i < kRuns; ++i)
            run();
        rows.push_back(watch.read(kRuns));
    }
    return medianOf(rows);
}

// Draws the scene and waits until that is done: without a screen the graphics system would put it
// off, and skip what the next frame covers. The test player's frames draw nothing: call this before
// a stopwatch too, or it counts the first drawing of all that stood there already.
inline void finishDrawing() {
    ink::Window::instance().draw();
    reinterpret_cast<void (*)()>(SDL_GL_GetProcAddress("glFinish"))();
}

// A frame with its steps and its drawing.
inline void drawFrame() {
    ink::Director::instance().frame(ink::kFrame);
    finishDrawing();
}

// With the mean share of the window that was drawn.
template <class Frame = void (*)()>
Timing timeOfFrame(Frame frame = drawFrame) {
    double drawn = 0;
    int frames = 0;
    Timing timing = timeOf([&] {
        frame();
        drawn += ink::Window::instance().drawnShare();
        ++frames;
    });
    timing.drawnShare = drawn / frames;
    return timing;
}

inline void report(const char* what, Timing taken, double allowed) {
    std::printf("%-52s %8.3f ms of %-5g", what, taken.wall, allowed);
    if (taken.processor > 0) std::printf(" processor %8.3f ms", taken.processor);
    if (taken.drawnShare > 0) std::printf(" drawn %3.0f %%", taken.drawnShare * 100);
    std::printf("%s\n", taken.wall < allowed ? "" : "  TOO SLOW");
}

inline void report(const char* what, double wall, double allowed) {
    report(what, Timing{wall}, allowed);
}
