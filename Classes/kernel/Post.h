#pragma once

#include "Classes/kernel/KGameRoot.h"

namespace ZR {

// Posts an event with any number of texts and numbers; it is handled at the end of the frame.
template <class... Values>
void Post(EventId id, const Values&... values) {
    if (KGameRoot::s_pEventSystem) KGameRoot::s_pEventSystem->PushEvent(id, values...);
}

}  // namespace ZR
