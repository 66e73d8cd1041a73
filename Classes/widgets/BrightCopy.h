#pragma once

#include "engine/label.h"

namespace ZR {

// Makes a title of the layout the shadow of a bright copy, one point up and to the left.
inline void AddBrightCopy(const ink::Label& title, ink::Color color) {
    const auto copy = ink::Label::create(title.text(), title.fontName(), title.fontSize());
    copy->setColor(color);
    copy->setPosition(title.position() + ink::Point{-1, 1});
    title.parent()->addChild(copy);
}

}  // namespace ZR
