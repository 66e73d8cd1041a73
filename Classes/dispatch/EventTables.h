#pragma once

#include "Classes/kernel/IEventSystem.h"

namespace ZR {

// Acts on the events that open a screen, fill a frame or switch the scene; false for all others,
// which belong to whoever registered for them. The centre's, see GameEventProcessCenter.
bool HandleByTables(const EVENT& event);

}  // namespace ZR
