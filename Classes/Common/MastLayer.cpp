#include "Classes/Common/MastLayer.h"

#include "engine/canvas.h"
#include "engine/director.h"

namespace ZR {

MastLayer::MastLayer(ink::Size size, ink::Color ground, std::uint8_t opacity) {
    setContentSize(size);
    setColor(ground);
    setOpacity(opacity);
}

void MastLayer::draw(ink::Canvas& canvas, const ink::Transform& toWindow, float opacity) {
    const ink::Color ground = color();
    if (opacity > 0) {
        canvas.fill({{}, contentSize()}, toWindow, {ground, ground, ground, ground}, opacity);
    }
}

GuideLayer::GuideLayer(ink::Size size, ink::Color color, int opacity)
    : ink::ColorLayer(color, opacity), m_ViewSize(size) {
    setContentSize(size);
}

void GuideLayer::ShowGuideView(ink::Point corner) {
    constexpr int kDarkness = 204;
    const ink::Size window = ink::Director::instance().winSize();
    const ink::Rect bright = ink::Rect(corner, m_ViewSize).intersection({{}, window});
    const ink::Rect around[] = {
        {0, 0, window.width, bright.bottom()},
        {0, bright.top(), window.width, window.height - bright.top()},
        {0, bright.bottom(), bright.left(), bright.size.height},
        {bright.right(), bright.bottom(), window.width - bright.right(), bright.size.height},
    };
    const auto darkness = ink::Node::create();
    for (const ink::Rect& part : around) {
        const auto shade = ink::ColorLayer::create(ink::kBlack, kDarkness);
        shade->setPosition(part.origin);
        shade->setContentSize(part.size);
        darkness->addChild(shade);
    }
    addChild(darkness);
}

}  // namespace ZR
