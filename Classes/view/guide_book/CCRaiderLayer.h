#pragma once

#include <string_view>

#include "Classes/dispatch/Screen.h"
#include "Classes/widgets/TabRow.h"

namespace ZR {

// CCRaiderLayer is the guide book: seven topics as bookmarks, and a page that follows the finger.
// Its texts are the table RaiderText. The top bar opens it at the first topic, the arena at its
// own.
class CCRaiderLayer : public Screen {
  public:
    CCRaiderLayer();

    static const char* FindRaiderInfoByID(int line);  // a row's text, or null
    // Holds the page's labels, from its origin downwards.
    const ink::Node& GetTextNode() const { return *m_pTextNode; }

    void ccTouchMoved(ink::Touch* touch) override;

  private:
    void Initialization() override;
    void ShowTopic(int topic, std::string_view heading);
    void AddText(std::string_view text, std::string_view font, int designSize);
    void ScrollTo(float offset);

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    // Only its size counts: it places the page.
    ink::Bound<ink::Sprite> m_pSubTable{Bind(), "m_pSubTable"};
    ink::Bound<ink::Menu> m_pMenuClose{Bind(), "m_pMenuClose"};
    ink::Bound<ink::Label> m_pLabelGongLue{Bind(), "m_pLabelGongLue"};
    TabRow m_Tabs;

    ink::Ref<ink::Node> m_pTextNode;
    ink::Size m_ViewSize;
    float m_TextHeight = 0;
    float m_OffsetY = 0;  // how far the page has been pushed up
    float m_MaxOffsetY = 0;
};

}  // namespace ZR
