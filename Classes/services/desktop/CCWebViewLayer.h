#pragma once

#include <vector>

#include "Classes/dispatch/Screen.h"
#include "Classes/services/desktop/WebPage.h"
#include "engine/menu.h"

namespace ZR {

// CCWebViewLayer shows a web page over the game: its headings, paragraphs and lists. A page that is
// too long for the panel can be dragged.
class CCWebViewLayer : public Screen {
  public:
    CCWebViewLayer();
    void ShowPage(const std::vector<PageLine>& lines);

    void ccTouchMoved(ink::Touch* touch) override;

  private:
    void Initialization() override;
    void OnMenuItemCloseClicked();

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Sprite> m_pPagePlace{Bind(), "m_pPagePlace"};
    ink::Bound<ink::Menu> m_pMenuClose{Bind(), "m_pMenuClose"};
    ink::Ref<ink::Node> m_pPage;  // its upper edge is its place
    float m_PageHeight = 0;
};

}  // namespace ZR
