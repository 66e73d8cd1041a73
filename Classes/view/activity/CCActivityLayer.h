#pragma once

#include <string>

#include "Classes/dispatch/HomeHosts.h"
#include "Classes/dispatch/Screen.h"
#include "engine/menu.h"

namespace ZR {

// CCActivityLayer is the drawer at the left edge of the home city. Closed, only its handle shows. A
// tap on it asks the server what is on offer and slides the drawer open with an icon for each
// activity. Icons blink while something waits behind them, and an arrow on the handle says so.
//
// The home set-up adds it, hidden, and shows it once the new player's guide is done.
class CCActivityLayer : public Screen, public ActivityBarHost {
  public:
    void UpdateActivityInfo(const std::string& text);
    void Close();
    void ClearMark(ActivityType type) override;

    ink::Sprite* GetActivityBg() const { return m_pActivityBg.get(); }

    // A touch that is handed in presses the card packs' icon and no other.
    bool GC_TearPackMenuTouchBegin(ink::Touch* touch);
    void GC_TearPackMenuTouchEnd(ink::Touch* touch);

    bool ccTouchBegan(ink::Touch* touch) override;

  private:
    enum RequestType { REQUEST_MENU, REQUEST_GAUNTLET };

    void Initialization() override;
    void RequestActivityInfo(RequestType type);
    void ShowGGZJ();

    void UpdateLayer();
    void AddIcon(int type, ink::Point place);
    void RemoveMarks();
    void OnIconTapped(int type);

    void Slide(bool open);
    void layerUnBlock();
    void HideArrowWhenIdle();
    float HandleWidth() const;
    float SlideDistance() const;
    bool IsOnHandle(ink::Point place) const;
    bool IsOnOpenBar(ink::Point place) const;

    ink::Bound<ink::Sprite> m_pActivityBg{Bind(), "m_pActivityBg"};
    // The places of the first icon, of the one below it, and of the first in the next column.
    ink::Bound<ink::Sprite> m_pSpritePosition1{Bind(), "m_pSpritePosition1"};
    ink::Bound<ink::Sprite> m_pSpritePosition2{Bind(), "m_pSpritePosition2"};
    ink::Bound<ink::Sprite> m_pSpritePosition3{Bind(), "m_pSpritePosition3"};
    ink::Bound<ink::Sprite> m_pFlickerBlock{Bind(), "m_pFlickerBlock"};
    ink::Bound<ink::Sprite> m_pArrowBgSprite{Bind(), "m_pArrowBgSprite"};
    ink::Bound<ink::Sprite> m_pArrowSprite{Bind(), "m_pArrowSprite"};
    ink::Ref<ink::Menu> m_pIcons;  // tagged with their types

    bool m_BoolOpen = false;
    bool m_UnBlock = true;  // neither does the drawer move nor is the list on its way
    RequestType m_RequestType = REQUEST_MENU;
};

}  // namespace ZR
