#include "engine/widget.h"

namespace ink {

bool isTouchable(const Node& node, Point inWindow) {
    return node.isReachableAt(inWindow) &&
           Rect({}, node.contentSize()).contains(node.fromWindow(inWindow));
}

namespace {

bool isRefused(const Node* node) {
    for (; node; node = node->parent()) {
        if (node->refusesTouches()) return true;
    }
    return false;
}

}  // namespace

Widget::Widget() {
    setTouchEnabled(true);
}

void Widget::registerWithTouchDispatcher() {
    TouchDispatcher::instance().add(this, kTouchPriority, true);
}

bool Widget::isHitAt(Point inWindow) const {
    return isTouchable(*this, inWindow);
}

bool Widget::ccTouchBegan(Touch* touch) {
    if (!touch || touch_ == touch || !enabled_) return false;
    if (!isHitAt(touch->location())) return false;
    const Ref<Widget> self(this);  // a handler may remove this widget
    dropTouch();
    touch_ = touch;
    pressed(*touch);
    return true;
}

void Widget::ccTouchMoved(Touch* touch) {
    if (!touch || touch_ != touch) return;
    const Ref<Widget> self(this);
    moved(*touch);
}

void Widget::ccTouchEnded(Touch* touch) {
    if (!touch || touch_ != touch) return;
    if (isRefused(this)) return dropTouch();  // its panel began to close under the finger
    const Ref<Widget> self(this);
    const Ref<Touch> held(touch);
    touch_ = nullptr;  // first: a handler may hand the same touch on to this widget again
    released(*touch);
}

void Widget::ccTouchCancelled(Touch* touch) {
    if (touch && touch_ == touch) dropTouch();
}

void Widget::dropTouch() {
    if (!touch_.wasSet()) return;
    const Ref<Widget> self(this);
    touch_ = nullptr;
    dropped();
}

void Widget::onExit() {
    dropTouch();
    Layer::onExit();
}

}  // namespace ink
