#pragma once

#include "Classes/Common/LabelTools.h"
#include "engine/label.h"

namespace ZR {

// Mail and notices write their title twice: the layout's label becomes the shadow of a yellow one.
inline void AddTitleTwin(ink::Label& title, ink::Node& panel) {
    Tools::ScaleFont(title);
    const auto twin = ink::Label::create(title.text(), title.fontName(), title.fontSize());
    twin->setPosition(title.position() + ink::Point{-1, 1});
    twin->setColor(ink::kYellow);
    panel.addChild(twin);
}

}  // namespace ZR
