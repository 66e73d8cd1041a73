#pragma once

#include <string_view>

#include "engine/label.h"

namespace ZR {

// Writes on the picture of a list's row, at a place in parts of its size; unless it is anchored
// otherwise, from there to the right. The size is a design size, as Common/LabelTools.h explains.
ink::Ref<ink::Label> AddRowText(ink::Node& row, std::string_view text, int fontSize,
                                ink::Point place, ink::Color color = ink::kWhite,
                                ink::Point anchor = {0, 0.5f});

}  // namespace ZR
