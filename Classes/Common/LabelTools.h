#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/control_button.h"
#include "engine/label.h"

// Making labels, measuring texts and breaking them into the lines of a given width.
//
// A font size is what the text is written in: in layouts, in ink::Label and in Tools::GetFontSize.
// Only a size that is called a design size, here and in AddRowText, is written twice as large:
// CreateLabel("x", 12) looks like `font 24` of a layout.
namespace ZR::Tools {

// Lines are measured in it, whatever they are written in later.
inline constexpr const char* kUsualFont = ink::kDefaultFont;

// A control button of a layout gets the size of its picture, and its title that design size.
void FitButton(ink::ControlButton& button, float designSize = 12);
// A label in the usual font, whose size grows with the scale of the start-up.
ink::Ref<ink::Label> CreateLabel(std::string_view text, float designSize);
// How AddLabel writes.
struct Lettering {
    float size;  // as for CreateLabel
    ink::Color color = ink::kWhite;
    ink::Point anchor = {0.5f, 0.5f};
    ink::Size box = {};  // in one the text is broken, and its lines begin at the left
    int z = 0;
};
// Such a label at a place in the parent.
ink::Ref<ink::Label> AddLabel(ink::Node& parent, std::string_view text, ink::Point place,
                              const Lettering& lettering);

// What is wider than its room is written smaller.
void WriteInRoom(ink::Label& label, std::string_view text, float room);
// A figure beside the icon of its purse, on which the longest ones would lie.
void WriteInPurse(ink::Label& label, int amount);

// A number in the painted figures of a strip, whose cells grow as the fonts do.
ink::Ref<ink::DigitLabel> CreateDigits(std::string_view text, std::string_view strip,
                                       ink::Size designCell);

float WidthForAscii(char character, float fontSize, std::string_view fontName);
// Takes off the front of the text what fits the width, and returns it. Chinese characters count as
// one font size wide. Nothing is taken when the first character is too wide already.
std::string CutForWidth(std::string& text, float width, float fontSize, std::string_view fontName);
// The whole text in such lines; each holds at least one character.
std::vector<std::string> CutIntoLines(std::string text, float width, float fontSize);
float HeightForStringWithWidth(std::string_view text, float width, float fontSize,
                               std::string_view fontName);

}  // namespace ZR::Tools
