/*
 * Creates labels and measures and breaks texts. Design sizes are multiplied by GetFontScalRate
 * here, while the measuring functions take a font size as it is. AddLabel builds on CreateLabel,
 * and WriteInPurse on WriteInRoom. CutIntoLines calls CutForWidth until its text is used up, and
 * HeightForStringWithWidth adds up the heights of those lines.
 */
#include "Classes/Common/LabelTools.h"

#include <algorithm>
#include <cmath>

#include "Classes/Common/TextTools.h"

namespace ZR::Tools {

void FitButton(ink::ControlButton& button, float designSize) {
    const float size = designSize * GetFontScalRate();
    button.setTitleFontSize(size);
    button.setTitleFontSize(size, ink::ControlButton::Highlighted);
    if (button.background()) button.setPreferredSize(button.background()->originalSize());
}

ink::Ref<ink::Label> CreateLabel(std::string_view text, float designSize) {
    return ink::Label::create(text, kUsualFont, designSize * GetFontScalRate());
}

ink::Ref<ink::Label> AddLabel(ink::Node& parent, std::string_view text, ink::Point place,
                              const Lettering& lettering) {
    auto label = CreateLabel(text, lettering.size);
    label->setColor(lettering.color);
    label->setAnchor(lettering.anchor);
    label->setPosition(place);
    if (lettering.box != ink::Size{}) {
        label->setDimensions(lettering.box);
        label->setHorizontalAlignment(ink::HAlign::Left);
    }
    parent.addChild(label, lettering.z);
    return label;
}

void WriteInRoom(ink::Label& label, std::string_view text, float room) {
    label.setText(text);
    // The 1 keeps short texts from being enlarged: a width of 200 in a room of 150 gives 0.75, a
    // width of 100 stays at 1.
    label.setScale(std::min(1.0f, room / label.contentSize().width));
}

void WriteInPurse(ink::Label& label, int amount) {
    constexpr float kRoom = 0.6f;  // of the purse's width
    // The label must have its parent already, since the room is taken from the parent's width.
    WriteInRoom(label, std::to_string(amount), kRoom * label.parent()->contentSize().width);
}

ink::Ref<ink::DigitLabel> CreateDigits(std::string_view text, std::string_view strip,
                                       ink::Size designCell) {
    const ink::Size cell = designCell * GetFontScalRate();
    // The conversion drops fractions: a cell 15.6 wide becomes 15.
    return ink::DigitLabel::create(text, strip, int(cell.width), int(cell.height));
}

float WidthForAscii(char character, float fontSize, std::string_view fontName) {
    return ink::Label({&character, 1}, fontName, fontSize).contentSize().width;
}

std::string CutForWidth(std::string& text, float width, float fontSize, std::string_view fontName) {
    std::size_t end = 0;
    while (end < text.size()) {
        // The width counts down to what is left. With 50 and a font size of 20, Chinese characters
        // leave 30, 10 and then -10, so two are taken; an exact fit of 0 still counts.
        width -= utf8_isascii(text[end]) ? WidthForAscii(text[end], fontSize, fontName) : fontSize;
        if (width < 0) break;
        end += utf8_step(std::string_view(text).substr(end));
    }
    std::string line = text.substr(0, end);
    text.erase(0, end);
    return line;
}

std::vector<std::string> CutIntoLines(std::string text, float width, float fontSize) {
    std::vector<std::string> lines;
    while (!text.empty()) {
        std::string line = CutForWidth(text, width, fontSize, kUsualFont);
        // Taking one character by force shortens the text in every round; without it a width too
        // small for the first character would loop forever.
        if (line.empty()) {
            const std::size_t first = utf8_step(text);
            line = text.substr(0, first);
            text.erase(0, first);
        }
        lines.push_back(std::move(line));
    }
    return lines;
}

float HeightForStringWithWidth(std::string_view text, float width, float fontSize,
                               std::string_view fontName) {
    float height = 0;
    for (const std::string& line : CutIntoLines(std::string(text), width, fontSize)) {
        height += ink::Label(line, fontName, fontSize).contentSize().height;
    }
    return height;
}

}  // namespace ZR::Tools
