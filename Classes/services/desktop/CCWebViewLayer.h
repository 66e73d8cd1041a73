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

    ink::Ref<ink::Sprite> m_pBgSprite;
    ink::Ref<ink::Sprite> m_pPagePlace;
    ink::Ref<ink::Menu> m_pMenuClose;
    ink::Ref<ink::Node> m_pPage;  // its upper edge is its place
    float m_PageHeight = 0;
};

}  // namespace ZR
