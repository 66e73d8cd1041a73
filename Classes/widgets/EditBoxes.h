#pragma once

#include <string_view>

#include "engine/edit_box.h"

namespace ZR {

// The picture by which most places for typing are measured.
inline constexpr const char* kInputPicture = "srk.png";

// An edit box as wide as so many of these pictures and twice as high. It shows only its text: the
// frame around it is the layout's.
ink::Ref<ink::EditBox> CreateEditBox(float widths = 1, std::string_view picture = kInputPicture);

}  // namespace ZR
