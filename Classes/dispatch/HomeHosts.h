#pragma once

#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/records/ActivityInfo.h"

// What other features need of the home city and its bars. Each of these screens derives from its
// interface, and is found by it while it is on the scene.
namespace ZR {

class CityHost {
  public:
    virtual ~CityHost() = default;
    // Buildings whose yield waits pulse; once it is collected they rest.
    virtual void BuildStatusAction() = 0;
    virtual void StopBuildAction() = 0;
    // Draws the drill ground anew, from its records.
    virtual void ShowBaseHomeStone() = 0;
};

class BottomBarHost {
  public:
    virtual ~BottomBarHost() = default;
    virtual bool IsOnSidePanel(ink::Point place) const = 0;
};

class ActivityBarHost {
  public:
    virtual ~ActivityBarHost() = default;
    virtual void ClearMark(ActivityType type) = 0;
};

// Nothing waits in this activity any more: its icon on the activity bar stops blinking. For the
// activities' screens when they close. While no icon of it blinks on an open bar, nothing changes.
inline void ClearActivityMark(ActivityType type) {
    if (auto* bar = GameEventProcessCenter::FindScreen<ActivityBarHost>()) bar->ClearMark(type);
}

}  // namespace ZR
