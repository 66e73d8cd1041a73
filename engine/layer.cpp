#include "engine/layer.h"

#include "engine/director.h"

namespace ink {

Layer::Layer() {
    setAnchor({0.5f, 0.5f});
    setAnchorIgnoredForPosition(true);
    setContentSize(Director::instance().winSize());
}

void Layer::setTouchEnabled(bool enabled) {
    if (touchEnabled_ == enabled) return;
    touchEnabled_ = enabled;
    if (!isRunning()) return;
    if (enabled) {
        registerWithTouchDispatcher();
    } else {
        TouchDispatcher::instance().remove(this);
    }
}

void Layer::onEnter() {
    if (touchEnabled_) registerWithTouchDispatcher();
    Node::onEnter();
}

void Layer::onExit() {
    TouchDispatcher::instance().remove(this);
    Node::onExit();
}

}  // namespace ink
