#include "Classes/dispatch/TouchForwarder.h"

#include <cmath>
#include <utility>

#include "Classes/Common/GeometryTools.h"
#include "engine/table_view.h"

namespace ZR {

namespace {

constexpr float kDragThreshold = 10;
constexpr float kDragStep = 5;

// How far the touch has gone; for a list only the way it scrolls counts.
float WayOf(const ink::Touch& touch, const ink::TouchDelegate* widget) {
    const ink::Point way = touch.location() - touch.startLocation();
    const auto* list = dynamic_cast<const ink::TableView*>(widget);
    if (!list) return way.length();
    return std::abs(list->direction() == ink::TableView::Direction::Vertical ? way.y : way.x);
}

}  // namespace

bool HasStrayed(const ink::Touch& touch, float slack) {
    const ink::Point way = touch.location() - touch.startLocation();
    return Tools::Abs(way.x) > slack || Tools::Abs(way.y) > slack;
}

bool IsDragStep(const ink::Touch& touch) {
    const ink::Point step = touch.location() - touch.previousLocation();
    return std::abs(step.x) >= kDragStep || std::abs(step.y) >= kDragStep;
}

void TouchForwarder::AddButtons(const ink::Node& node) {
    for (const ink::Ref<ink::Node>& child : node.children()) {
        Add(ink::Ref(dynamic_cast<ink::Widget*>(child.get())));
        AddButtons(*child);
    }
}

// A widget's handler may close the screen and with it this forwarder's list, so every step walks a
// copy and holds what it calls.

bool TouchForwarder::Began(ink::Touch* touch) {
    std::erase_if(m_Entries, [](const Entry& entry) { return !entry.widget; });
    bool claimed = false;
    for (std::size_t i = 0; i < m_Entries.size(); ++i) {
        const ink::Ref<ink::Object> held = m_Entries[i].widget.lock();
        const bool claims = held && m_Entries[i].widget->ccTouchBegan(touch);
        if (i >= m_Entries.size()) break;
        m_Entries[i].claimed = claims;
        m_Entries[i].dragged = false;
        claimed |= claims;
    }
    return claimed;
}

void TouchForwarder::Moved(ink::Touch* touch) {
    for (Entry& entry : m_Entries) {
        if (!entry.claimed || entry.dragged) continue;
        if (entry.moves == Moves::Steps) {
            entry.dragged = IsDragStep(*touch);
        } else {
            entry.dragged =
                entry.moves == Moves::All || WayOf(*touch, entry.widget.get()) > kDragThreshold;
        }
    }
    const std::vector<Entry> entries = m_Entries;
    for (const Entry& entry : entries) {
        if (!entry.claimed || !entry.dragged || entry.moves == Moves::None) continue;
        if (const ink::Ref<ink::Object> held = entry.widget.lock())
            entry.widget->ccTouchMoved(touch);
    }
}

void TouchForwarder::Ended(ink::Touch* touch) {
    Finish(touch, &ink::TouchDelegate::ccTouchEnded);
}

void TouchForwarder::Cancelled(ink::Touch* touch) {
    Finish(touch, &ink::TouchDelegate::ccTouchCancelled);
}

void TouchForwarder::Finish(ink::Touch* touch, void (ink::TouchDelegate::*step)(ink::Touch*)) {
    const std::vector<Entry> entries = m_Entries;
    for (Entry& entry : m_Entries)
        entry.claimed = false;
    for (const Entry& entry : entries) {
        if (!entry.claimed) continue;
        if (const ink::Ref<ink::Object> held = entry.widget.lock()) ((*entry.widget).*step)(touch);
    }
}

}  // namespace ZR
