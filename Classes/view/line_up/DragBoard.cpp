#include "Classes/view/line_up/DragBoard.h"

#include <cmath>

#include "engine/action.h"

namespace ZR {

namespace {

constexpr ink::Size kMargin{12, 10};  // of a head, where a finger misses it
constexpr float kMoveSeconds = 0.1f;
constexpr int kRestingZ = 1;
constexpr int kCarriedZ = 2;

bool Holds(const DragBoard::Place& place, ink::Point inWindow) {
    const ink::Size margin = place.area == SOUL_IN_STOREHOUSE ? ink::Size{} : kMargin;
    const ink::Size size = place.head->contentSize();
    const ink::Point way = inWindow - place.parent->toWindow(place.home);
    return std::abs(way.x) <= size.width / 2 - margin.width &&
           std::abs(way.y) <= size.height / 2 - margin.height;
}

void Adopt(ink::Node& parent, const ink::Ref<MySoulTopSprite>& head, int z, ink::Point inWindow) {
    head->stopAllActions();
    if (head->parent() != &parent) parent.addChild(head);
    if (head->z() != z) head->setZ(z);
    head->setPosition(parent.fromWindow(inWindow));
}

}  // namespace

void DragBoard::Put(SoulPosition area, int index, ink::Node& parent, ink::Point home,
                    const ink::Ref<MySoulTopSprite>& head) {
    head->setPosition(home);
    parent.addChild(head, kRestingZ);
    m_Places[{area, index}] = {area, ink::Ref<ink::Node>(&parent), home, head};
}

DragBoard::Place* DragBoard::At(SoulPosition area, int index) {
    const auto found = m_Places.find({area, index});
    return found == m_Places.end() ? nullptr : &found->second;
}

DragBoard::Place* DragBoard::Under(ink::Point inWindow) {
    for (auto& [key, place] : m_Places) {
        if (Holds(place, inWindow)) return &place;
    }
    return nullptr;
}

void DragBoard::Carry(const Place& place, ink::Node& above, ink::Point inWindow) {
    Adopt(above, place.head, kCarriedZ, inWindow);
}

void DragBoard::SendHome(const Place& place) {
    const ink::Point now = place.head->parent()->toWindow(place.head->position());
    Adopt(*place.parent, place.head, kRestingZ, now);
    place.head->runAction(ink::moveTo(kMoveSeconds, place.home));
}

void DragBoard::Exchange(Place& one, Place& other) {
    std::swap(one.head, other.head);
    const int number = one.head->GetOrderId();
    one.head->SetOrderId(other.head->GetOrderId());
    other.head->SetOrderId(number);
    SendHome(one);
    SendHome(other);
}

}  // namespace ZR
