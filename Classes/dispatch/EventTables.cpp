/*
 * Offers an event to the scene, frame and dialog tables in turn, and stops at the first that
 * claims it. A few events are answered directly, some by doing nothing, so that they count as
 * handled. The reverse search goes through the lists of the same three tables.
 */
#include "Classes/dispatch/EventTables.h"

#include "engine/director.h"
#include "engine/texture.h"

namespace ZR {

bool HandleByTables(const EVENT& event) {
    switch (event.id) {
        case EVENT_DO_REMOVE_UNUSED_TEXTURE:
            ink::Director::instance().purgeCachedData();
            return true;
        case EVENT_DO_RELOAD_USING_TEXTURE:
            ink::TextureCache::instance().logContents();
            return true;
        case EVENT_LOAD_SCENCE_DATA:  // the home set-up adds the bars
        case EVENT_SHOW_SYSTEM_LAYER:
        case EVENT_RESERVED_195:
            return true;
        default:
            return ChangeScene(event) || ChangeFrame(event) || OpenDialog(event);
    }
}

std::vector<EventId> EventsThatOpen(std::string_view screen) {
    std::vector<EventId> events;
    for (const auto& table : {ListDialogEvents(), ListFrameEvents(), ListSceneEvents()}) {
        for (const ScreenEvent& row : table) {
            if (row.screen == screen) events.push_back(row.event);
        }
    }
    return events;
}

}  // namespace ZR
