/*
 * Builds darkness out of black rectangles that leave a hole. ShowGuideView starts with the whole
 * window as one part, lets Without cut the bright rectangle and then the icon's square out of it,
 * and turns each remaining part into a shade under one node. A further call adds another such node
 * and doesn't replace the first.
 */
#include "Classes/Common/GuideLayer.h"

#include <vector>

#include "engine/director.h"
#include "engine/sprite.h"

namespace ZR {

namespace {

constexpr int kDarkness = 204;

bool IsEmpty(const ink::Rect& rect) {
    return rect.size.width <= 0 || rect.size.height <= 0;
}

// What is left of the parts around a hole.
std::vector<ink::Rect> Without(const std::vector<ink::Rect>& parts, const ink::Rect& hole) {
    // The four strips around a cut don't overlap, since overlapping shades would look darker. From
    // a part of 100 by 100, a hole from (20, 30) to (40, 60) leaves 100 by 30 below, 100 by 40
    // above, 20 by 30 on the left and 60 by 30 on the right.
    std::vector<ink::Rect> left;
    for (const ink::Rect& part : parts) {
        const ink::Rect cut = part.intersection(hole);
        if (IsEmpty(cut)) {
            left.push_back(part);
            continue;
        }
        left.emplace_back(part.left(), part.bottom(), part.size.width,
                          cut.bottom() - part.bottom());
        left.emplace_back(part.left(), cut.top(), part.size.width, part.top() - cut.top());
        left.emplace_back(part.left(), cut.bottom(), cut.left() - part.left(), cut.size.height);
        left.emplace_back(cut.right(), cut.bottom(), part.right() - cut.right(), cut.size.height);
    }
    return left;
}

void AddShade(ink::Node& parent, const ink::Rect& place, int opacity) {
    // Without may yield strips of no width or height when a hole touches an edge.
    if (IsEmpty(place)) return;
    const auto shade = ink::ColorLayer::create(ink::kBlack, opacity);
    shade->setPosition(place.origin);
    shade->setContentSize(place.size);
    parent.addChild(shade);
}

}  // namespace

GuideLayer::GuideLayer(ink::Size size, ink::Color color, int opacity)
    : ink::ColorLayer(color, opacity), m_ViewSize(size) {
    setContentSize(size);
}

void GuideLayer::ShowGuideView(ink::Point corner) {
    const ink::Rect window{{}, ink::Director::instance().winSize()};
    std::vector<ink::Rect> dark{window};
    const auto darkness = ink::Node::create();
    if (m_ViewSize.width != 0 && m_ViewSize.height != 0) {
        dark = Without(dark, {corner, m_ViewSize});
        // A square of the icon's size, to the lower left of the bright one, is only slightly dark.
        const auto icon = ink::Sprite::create("Icon-Small.png");
        icon->setPosition(corner - ink::Point{m_ViewSize.width, m_ViewSize.height});
        for (const ink::Rect& part : dark)
            AddShade(*darkness, part.intersection(icon->boundingBox()), kDarkness / 5);
        dark = Without(dark, icon->boundingBox());
    }
    for (const ink::Rect& part : dark)
        AddShade(*darkness, part, kDarkness);
    addChild(darkness);
}

}  // namespace ZR
