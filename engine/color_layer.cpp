#include "engine/canvas.h"
#include "engine/layer.h"

namespace ink {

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
    canvas.fill(Rect({}, contentSize()), toWindow, {end_, end_, start_, start_}, opacity);
}

}  // namespace ink
