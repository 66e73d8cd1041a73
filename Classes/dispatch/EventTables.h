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

// The three tables, in DialogEvents.cpp, FrameEvents.cpp and SceneEvents.cpp. Each answers whether
// the event was its own, and lists the screens that it leads to.
struct ScreenEvent {
    EventId event;
    const char* screen;
};

bool OpenDialog(const EVENT& event);
bool ChangeFrame(const EVENT& event);
bool ChangeScene(const EVENT& event);
std::vector<ScreenEvent> ListDialogEvents();
std::vector<ScreenEvent> ListFrameEvents();
std::vector<ScreenEvent> ListSceneEvents();

}  // namespace ZR
