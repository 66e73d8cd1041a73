/*
 * Chains labels into a line by setting each one's left edge on the right edge of the one before,
 * with their middles level.
 */
#include "Classes/widgets/LabelLine.h"

namespace ZR {

ink::Label& LabelLine::Append(ink::Label& label) {
    // The box is in the coordinates of its label's parent, so an appended label needs that same
    // parent.
    const ink::Rect last = m_pLast->boundingBox();
    label.setAnchor({0, 0.5f});
    label.setPosition({last.right(), last.centre().y});
    m_pLast = &label;
    return label;
}

ink::Label& LabelLine::Add(std::string_view text, ink::Color color) {
    const auto label = ink::Label::create(text, m_pLast->fontName(), m_pLast->fontSize());
    label->setColor(color);
    m_pLast->parent()->addChild(label);
    return Append(*label);
}

}  // namespace ZR
