#include "Classes/view/shop/VipProgressLine.h"

#include <string>

#include "Classes/widgets/LabelLine.h"

namespace ZR {

namespace {

constexpr ink::Color kCyan{0, 255, 255};

}  // namespace

void VipProgressLine::Show(ink::Label& first, int yuan, int nextLevel) {
    Clear();
    first.setColor(kCyan);
    first.setOutline(kCyan, 1);
    LabelLine line(first);
    const auto add = [&](const std::string& text, ink::Color color) {
        m_Labels.emplace_back(&line.Add(text, color))->setOutline(color, 1);
    };
    add(std::to_string(yuan), ink::kYellow);
    add("元", kCyan);
    add("RMB", ink::kYellow);
    add("享受", kCyan);
    add("VIP" + std::to_string(nextLevel), ink::kYellow);
}

void VipProgressLine::Clear() {
    for (const ink::Ref<ink::Label>& label : m_Labels)
        label->removeFromParent();
    m_Labels.clear();
}

}  // namespace ZR
