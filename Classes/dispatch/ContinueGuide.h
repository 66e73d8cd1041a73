#pragma once

#include "Classes/kernel/Post.h"

namespace ZR {

// Tells the new player's guide that what it may be waiting for has happened: a screen stands, a
// reply has come. Nothing comes of it while no guide runs.
inline void ContinueGuide() {
    Post(EVENT_GC_BEGIN_GUIDE, -1);
}

}  // namespace ZR
