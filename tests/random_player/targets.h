#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/geometry.h"

// Target is a place of the running scene where a player might tap: a button, a row of a list, or
// any picture, for some screens test their pictures by hand. Whether it answers is not known.
struct Target {
    ink::Rect area;    // in the window
    std::string name;  // for reports
    // The same as long as the thing keeps its place among the nodes of its screen.
    std::uint64_t key = 0;
    // How much less it promises than a button of the screen in front, which has 1.
    int doubt = 1;
};

// All that are seen now, and a coarse grid over the window for what has no picture. Never empty.
std::vector<Target> findTargets();

// The names of the live screens, those in front first; the whole city goes by one word.
std::string liveScreenNames();
// The home city or the title is there, and no other screen that takes touches.
bool isAtHome();
bool isInCity();  // the same for the city alone
