/*
 * Fills the window's rectangle with its ground colour.
 */
#include "Classes/Common/MastLayer.h"

#include "engine/canvas.h"

namespace ZR {

MastLayer::MastLayer(ink::Size size, ink::Color ground, std::uint8_t opacity) {
    setContentSize(size);
    setColor(ground);
    setOpacity(opacity);
}

void MastLayer::draw(ink::Canvas& canvas, const ink::Transform& toWindow, float opacity) {
    const ink::Color ground = color();
    // A window without an opacity, as Create makes it, skips the fill and draws nothing of its
    // own.
    if (opacity > 0) {
        canvas.fill({{}, contentSize()}, toWindow, {ground, ground, ground, ground}, opacity);
    }
}

}  // namespace ZR
