#pragma once

#include "engine/node.h"

// How the pages of stored statues and souls move, and the things on them.
namespace ZR {

// The new page grows from one edge of the place while the old one shrinks into the other and goes.
// An old page that was still growing counts as grown.
void FlipPages(ink::Node& old, ink::Node& next, const ink::Rect& place, bool fromTheRight);

// Makes a node a child of another where it is seen now, and slides it to a place in there.
void SlideInto(ink::Node& parent, const ink::Ref<ink::Node>& node, ink::Point place, int z);

}  // namespace ZR
