#include "Classes/widgets/RowText.h"

#include "Classes/Common/LabelTools.h"

namespace ZR {

ink::Ref<ink::Label> AddRowText(ink::Node& row, std::string_view text, int fontSize,
                                ink::Point place, ink::Color color, ink::Point anchor) {
    return Tools::AddLabel(row, text, row.contentSize().at(place),
                           {float(fontSize), color, anchor});
}

}  // namespace ZR
