#include "Classes/widgets/RowText.h"

#include "Classes/Common/TextTools.h"

namespace ZR {

ink::Ref<ink::Label> AddRowText(ink::Node& row, std::string_view text, int fontSize,
                                ink::Point place, ink::Color color) {
    auto label = ink::Label::create(text, "Helvetica", float(fontSize) * Tools::GetFontScalRate());
    label->setAnchor({0, 0.5f});
    label->setPosition(row.contentSize().at(place));
    label->setColor(color);
    row.addChild(label);
    return label;
}

}  // namespace ZR
