#include "Classes/widgets/TextWidgets.h"

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/records/Find.h"

namespace ZR {

namespace {

constexpr int kDetailSize = 20;
// Runs are cut as if they were of this size, whatever their own.
constexpr float kMeasuredSize = 24;
constexpr float kLineWidth = 200;

}  // namespace

// --- CombinationInfoCell ------------------------------------------------------------------------

ink::Ref<CombinationInfoCell> CombinationInfoCell::CreateWithName(std::string_view name) {
    ink::Ref<CombinationInfoCell> cell = ink::make<CombinationInfoCell>();
    cell->m_pNameLabel = cell->AddLine(name, {});
    return cell;
}

void CombinationInfoCell::AddDeatilWithColor(std::string_view text, ink::Color color) {
    const float x = m_pNameLabel->contentSize().width + 2 * Tools::GetFontScalRate();
    const float y = -float(m_Details++) * Tools::GetFontSize(kDetailSize);
    AddLine(text, {x, y})->setColor(color);
}

ink::Ref<ink::Label> CombinationInfoCell::AddLine(std::string_view text, ink::Point place) {
    ink::Ref<ink::Label> line =
        ink::Label::create(text, Tools::kUsualFont, Tools::GetFontSize(kDetailSize));
    line->setAnchor({0, 0.5f});
    line->setPosition(place);
    addChild(line);
    return line;
}

// --- TextNode -----------------------------------------------------------------------------------

ink::Ref<TextNode> TextNode::Create(std::string_view text, std::string_view font, float size) {
    ink::Ref<TextNode> run = ink::make<TextNode>();
    run->SetNodeText(text, font, size, ink::kWhite);
    return run;
}

void TextNode::SetNodeText(std::string_view text, std::string_view font, float size,
                           ink::Color color) {
    m_Text = text;
    m_FontName = font;
    m_FontSize = size;
    m_Color = color;
    UpdataTextNode();
}

void TextNode::SetNodeStartPostion(ink::Point start) {
    m_StartPos = start;
    UpdataTextNode();
}

void TextNode::SetNodeColor(ink::Color color) {
    for (const ink::Ref<ink::Node>& line : children())
        line->setColor(color);
}

ink::Point TextNode::GetEndOffsetPos() const {
    if (children().empty()) return m_StartPos;
    const ink::Node& last = *children().back();
    return last.position() + ink::Point{last.contentSize().width, 0};
}

void TextNode::UpdataTextNode() {
    if (m_Text.empty()) return;
    removeAllChildren();
    ink::Point place = m_StartPos;
    for (const std::string& text : Tools::CutIntoLines(m_Text, kLineWidth, kMeasuredSize)) {
        const auto line = ink::Label::create(text, m_FontName, m_FontSize);
        line->setColor(m_Color);
        line->setAnchor({0, 0});
        line->setPosition(place);
        addChild(line);
        place = {0, place.y - m_FontSize};
    }
}

// --- MultimediaLable ----------------------------------------------------------------------------

ink::Ref<MultimediaLable> MultimediaLable::CreateWithCapacity(int runs) {
    ink::Ref<MultimediaLable> label = ink::make<MultimediaLable>();
    for (int i = 0; i < runs; ++i)
        label->m_TextNodes.push_back(TextNode::Create());
    return label;
}

void MultimediaLable::SetLableString(int index, std::string_view text, ink::Color color, float size,
                                     std::string_view font) {
    if (const auto* run = ElementAt(m_TextNodes, index))
        (*run)->SetNodeText(text, font, size, color);
}

void MultimediaLable::ShowMultimediaLable(ink::Node& parent) {
    for (const ink::Ref<TextNode>& run : m_TextNodes)
        parent.addChild(run);
    UpdateMultimediaLable();
}

void MultimediaLable::UpdateMultimediaLable() {
    ink::Point place;
    for (const ink::Ref<TextNode>& run : m_TextNodes) {
        run->SetNodeStartPostion(place);
        place = run->GetEndOffsetPos();
    }
}

}  // namespace ZR
