#pragma once

#include <string_view>
#include <vector>

#include "Classes/kernel/IEventSystem.h"

namespace ZR {

// Acts on the events that open a screen, fill a frame or switch the scene; false for all others,
// which belong to whoever registered for them. The centre's, see GameEventProcessCenter.
bool HandleByTables(const EVENT& event);

// The events of the tables that open a screen, or the frame that it is a tab of.
std::vector<EventId> EventsThatOpen(std::string_view screen);

}  // namespace ZR
