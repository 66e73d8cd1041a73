#pragma once

#include "engine/label.h"

namespace ZR {

// Makes a label of the layout the shadow of a bright copy, one point up and to the left. Whoever
// changes the text later changes the copy's, too.
inline ink::Ref<ink::Label> AddBrightCopy(const ink::Label& shadow, ink::Color color, int z = 0,
                                          int tag = ink::kNoTag) {
    auto copy = ink::Label::create(shadow.text(), shadow.fontName(), shadow.fontSize());
    copy->setColor(color);
    copy->setPosition(shadow.position() + ink::Point{-1, 1});
    shadow.parent()->addChild(copy, z, tag);
    return copy;
}

}  // namespace ZR
