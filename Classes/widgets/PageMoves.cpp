#include "Classes/widgets/PageMoves.h"

#include "engine/action.h"

namespace ZR {

namespace {

constexpr float kMoveTime = 0.1f;

void Hinge(ink::Node& page, const ink::Rect& place, bool onTheRight, float scale) {
    page.stopAllActions();
    page.setAnchor({onTheRight ? 1.f : 0.f, 0.5f});
    page.setPosition(onTheRight ? place.right() : place.left(), place.centre().y);
    page.setScale(scale, 1);
}

}  // namespace

void FlipPages(ink::Node& old, ink::Node& next, const ink::Rect& place, bool fromTheRight) {
    Hinge(old, place, !fromTheRight, 1);
    Hinge(next, place, fromTheRight, 0);
    old.runAction(ink::sequence({ink::scaleTo(kMoveTime, 0, 1), ink::removeSelf()}));
    next.runAction(ink::scaleTo(kMoveTime, 1));
}

void SlideInto(ink::Node& parent, const ink::Ref<ink::Node>& node, ink::Point place, int z) {
    const ink::Ref<ink::Node> held = node;
    const ink::Point seenAt = held->parent()->toWindow(held->position());
    held->removeFromParent();
    held->setPosition(parent.fromWindow(seenAt));
    parent.addChild(held, z);
    held->runAction(ink::moveTo(kMoveTime, place));
}

}  // namespace ZR
