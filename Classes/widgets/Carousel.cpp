#include "Classes/widgets/Carousel.h"

#include "engine/action.h"

namespace ZR {

namespace {

constexpr float kMoveSeconds = 0.15f;
constexpr float kRestSeconds = 0.1f;
constexpr ink::Color kBehind{150, 150, 150};

}  // namespace

Carousel::Carousel(std::vector<ink::Ref<ink::Node>> nodes, Options options)
    : m_Nodes(std::move(nodes)), m_Options(std::move(options)) {
    for (const ink::Ref<ink::Node>& node : m_Nodes)
        m_Positions.push_back(node->position());
    Tint();
}

void Carousel::Turn(Way way) {
    if (m_IsTurning) return;
    m_IsTurning = true;
    if (way != NOWHERE) m_WentLeft = way == LEFT;
    const int count = int(m_Nodes.size());
    m_Turn = (m_Turn + count + way) % count;
    for (int i = 0; i < count; ++i) {
        ink::Node& node = *m_Nodes[i];
        const Place& place = GetPlace(i);
        node.parent()->reorderChild(&node, m_WentLeft ? place.zAfterLeftTurn : place.z);
        node.runAction(ink::together({ink::moveTo(kMoveSeconds, m_Positions[PlaceOf(i)]),
                                      ink::scaleTo(kMoveSeconds, place.scale)}));
    }
    m_Nodes[GetFront()]->setOpacity(255);
    // On the parent, so that a screen may stop a node's actions without locking the carousel.
    const auto after = [this](float seconds, void (Carousel::*step)()) {
        m_Nodes[0]->parent()->runAction(
            ink::sequence({ink::delay(seconds), ink::call({this, step})}));
    };
    after(m_Options.tintDelay, &Carousel::Tint);
    after(kMoveSeconds + kRestSeconds, &Carousel::Stop);
}

void Carousel::Swipe(const ink::Touch& touch) {
    const float step = touch.location().x - touch.previousLocation().x;
    Turn(step > 1 ? RIGHT : step < -1 ? LEFT : NOWHERE);
}

int Carousel::GetFront() const {
    const int count = int(m_Nodes.size());
    return (count - m_Turn) % count;
}

int Carousel::PlaceOf(int node) const {
    return (node + m_Turn) % int(m_Nodes.size());
}

void Carousel::Tint() {
    for (int i = 0; i < int(m_Nodes.size()); ++i)
        m_Nodes[i]->setColor(i == GetFront() ? ink::kWhite : kBehind);
}

void Carousel::Stop() {
    m_IsTurning = false;
    m_Options.stopped();
}

}  // namespace ZR
