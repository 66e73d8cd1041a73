/*
 * Gives layers the window's size, keeps their touch registration in step with entering and
 * leaving, and fills the coloured ones.
 */
#include "engine/layer.h"

#include "engine/canvas.h"
#include "engine/director.h"

namespace ink {

Layer::Layer() {
    setAnchor({0.5f, 0.5f});
    setAnchorIgnoredForPosition(true);
    setContentSize(Director::instance().winSize());
}

void Layer::setTouchEnabled(bool enabled) {
    // Worked out before the flag changes, so that enabling twice doesn't register twice. A layer
    // that isn't running yet registers in onEnter.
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
    // touchEnabled_ stays as it is, so a layer that enters again registers again.
    TouchDispatcher::instance().remove(this);
    Node::onExit();
}

// --- Colours -------------------------------------------------------------------------------------

ColorLayer::ColorLayer(Color color, int opacity) {
    setColor(color);
    setOpacity(static_cast<std::uint8_t>(std::clamp(opacity, 0, 255)));
}

void ColorLayer::draw(Canvas& canvas, const Transform& toWindow, float opacity) {
    const Color all = color();
    canvas.fill(Rect({}, contentSize()), toWindow, {all, all, all, all}, opacity);
}

GradientLayer::GradientLayer(Color start, Color end, int opacity) : start_(start), end_(end) {
    setOpacity(static_cast<std::uint8_t>(std::clamp(opacity, 0, 255)));
}

void GradientLayer::draw(Canvas& canvas, const Transform& toWindow, float opacity) {
    // The first two colours belong to the bottom corners, the last two to the top ones.
    canvas.fill(Rect({}, contentSize()), toWindow, {end_, end_, start_, start_}, opacity);
}

}  // namespace ink
