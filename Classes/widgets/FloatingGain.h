#pragma once

#include <string_view>

#include "engine/node.h"

namespace ZR {

// What the player has just collected: its picture and the amount grow out of a place in the parent,
// rise and fade.
void ShowFloatingGain(ink::Node& parent, ink::Point place, std::string_view picture, int amount);

}  // namespace ZR
