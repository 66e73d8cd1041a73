#pragma once

#include <vector>

#include "engine/node.h"
#include "engine/touch.h"

namespace ZR {

// Whether the touch's last step went five points or more along an axis. That makes a drag of a
// touch on a map; shorter steps never do, however far they add up. The window sees to it that even
// a slow mouse begins with such a step.
bool IsDragStep(const ink::Touch& touch);

// Whether the touch is more than so many whole points from where it began, along either axis.
bool HasStrayed(const ink::Touch& touch, float slack);

// TouchForwarder hands a modal screen's touches to its own widgets. Such a screen is asked before
// its menus and swallows everything, so its menus, buttons and lists hear of a touch only this way.
class TouchForwarder {
  public:
    // What a widget gets between the beginning and the end of a touch.
    enum class Moves {
        None,   // menus: the tapped item fires wherever the finger lifts
        All,    // whatever follows the finger
        Drags,  // lists: nothing within ten points of their way, so that a tap stays a tap
        Steps,  // lists: nothing before the first move for which IsDragStep holds
    };

    // Widgets are asked in the order they were added, each one whatever the others answered.
    template <class T>
    void Add(const ink::Ref<T>& widget, Moves moves = Moves::None) {
        if (widget) m_Entries.push_back({ink::Weak<ink::TouchDelegate>(widget.get()), moves});
    }

    // All buttons below the node.
    void AddButtons(const ink::Node& node);

    bool Began(ink::Touch* touch);  // whether anybody claimed it
    void Moved(ink::Touch* touch);
    void Ended(ink::Touch* touch);
    void Cancelled(ink::Touch* touch);

  private:
    struct Entry {
        ink::Weak<ink::TouchDelegate> widget;
        Moves moves;
        bool claimed = false;
        bool dragged = false;  // gets the moves from now on
    };
    void Finish(ink::Touch* touch, void (ink::TouchDelegate::*step)(ink::Touch*));

    std::vector<Entry> m_Entries;
};

}  // namespace ZR
