#pragma once

#include "Classes/kernel/EventId.h"

// What the tabs of a frame do. A content is named by the event that shows it; FrameEvents.cpp knows
// which others share its frame, and the events that remove them.
namespace ZR {

// Posts that event, then those that remove the frame's other contents.
void ExchangeContent(EventId show);
// Empties the frame first, so that the content is built anew also when it is the open one.
void RenewContent(EventId show);

}  // namespace ZR
