#include "Classes/widgets/FloatingGain.h"

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/TextTools.h"
#include "engine/action.h"
#include "engine/label.h"
#include "engine/sprite.h"

namespace ZR {

void ShowFloatingGain(ink::Node& parent, ink::Point place, std::string_view picture, int amount) {
    const float scale = Tools::GetFontScalRate();
    const auto rise = [&](const ink::Ref<ink::Node>& node, ink::Point anchor) {
        node->setAnchor(anchor);
        node->setPosition(place);
        node->setOpacity(0);
        node->setScale(0);
        node->runAction(ink::sequence({
            ink::together({ink::scaleTo(0.5f, 1), ink::fadeTo(0.5f, 255)}),
            ink::delay(0.2f),
            ink::together({ink::moveBy(1.2f, {0, 140 * scale}), ink::fadeTo(1, 0)}),
            ink::removeSelf(),
        }));
        parent.addChild(node);
    };
    rise(ink::Sprite::create(picture), {1, 0});
    rise(Tools::CreateDigits(std::to_string(amount), "zysq.png", {29, 50}), {0, 0});
}

}  // namespace ZR
