#pragma once

#include "Classes/kernel/EventId.h"
#include "Classes/kernel/KGlobalObject.h"

namespace ZR {

// The event of a campaign's home button. A player who has just left the guide has not passed the
// check of the resources yet; it leads home by itself.
inline EventId GetWayHome() {
    const KGlobalObject& game = Game();
    return game.m_GuideMode || game.m_ResDownloadDone ? EVENT_SHOW_BASE_SCENCE
                                                      : EVENT_CHECK_CLIENT_RES_VALID;
}

}  // namespace ZR
