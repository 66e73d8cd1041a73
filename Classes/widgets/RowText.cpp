#include "Classes/widgets/RowText.h"

#include "Classes/Common/LabelTools.h"

namespace ZR {

ink::Ref<ink::Label> AddRowText(ink::Node& row, std::string_view text, int fontSize,
                                ink::Point place, ink::Color color) {
    auto label = Tools::CreateLabel(text, float(fontSize));
    label->setAnchor({0, 0.5f});
    label->setPosition(row.contentSize().at(place));
    label->setColor(color);
    row.addChild(label);
    return label;
}

}  // namespace ZR
