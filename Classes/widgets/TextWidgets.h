#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Classes/Common/LabelTools.h"
#include "engine/label.h"

// Texts made of several labels. No screen shows one at present.
namespace ZR {

// CombinationInfoCell is a name with a column of coloured details to its right.
class CombinationInfoCell : public ink::Node {
  public:
    static ink::Ref<CombinationInfoCell> CreateWithName(std::string_view name);
    void AddDeatilWithColor(std::string_view text, ink::Color color);

  private:
    ink::Ref<ink::Label> AddLine(std::string_view text, ink::Point place);

    ink::Ref<ink::Label> m_pNameLabel;
    int m_Details = 0;
};

// TextNode is a run of text in one font and colour, cut into lines of a fixed width. The first
// begins at its start position, the others at x 0 below.
class TextNode : public ink::Node {
  public:
    static ink::Ref<TextNode> Create(std::string_view text = "",
                                     std::string_view font = Tools::kUsualFont, float size = 12);

    void SetNodeText(std::string_view text, std::string_view font, float size, ink::Color color);
    void SetNodeStartPostion(ink::Point start);
    void SetNodeColor(ink::Color color);  // until it is next laid out
    ink::Point GetEndOffsetPos() const;   // the lower right corner of its last line

  private:
    void UpdataTextNode();

    ink::Point m_StartPos;
    std::string m_Text;
    std::string m_FontName;
    float m_FontSize = 0;
    ink::Color m_Color = ink::kWhite;
};

// MultimediaLable is a text of several runs, each of which goes on where the one before has ended.
// It is no node itself: it puts its runs into one.
class MultimediaLable : public ink::Object {
  public:
    static ink::Ref<MultimediaLable> CreateWithCapacity(int runs);

    // A run that it doesn't have is passed over.
    void SetLableString(int index, std::string_view text, ink::Color color, float size,
                        std::string_view font);
    void ShowMultimediaLable(ink::Node& parent);
    void UpdateMultimediaLable();  // after a run has changed

  private:
    std::vector<ink::Ref<TextNode>> m_TextNodes;
};

}  // namespace ZR
