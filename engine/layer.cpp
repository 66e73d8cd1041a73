#include "engine/layer.h"

#include "engine/director.h"

namespace ink {

Layer::Layer() {
    setAnchor({0.5f, 0.5f});
    setAnchorIgnoredForPosition(true);
    setContentSize(Director::instance().winSize());
}

void Layer::setTouchEnabled(bool enabled) {
    const bool registers = enabled && !touchEnabled_ && isRunning();
    touchEnabled_ = enabled;
    if (registers) registerWithTouchDispatcher();
    if (!enabled) TouchDispatcher::instance().remove(this);  // also who registered by hand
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
