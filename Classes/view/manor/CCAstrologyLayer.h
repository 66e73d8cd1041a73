#pragma once

#include "Classes/dispatch/Screen.h"
#include "Classes/widgets/TabRow.h"

namespace ZR {

// CCAstrologyLayer is the frame of the soul manor: four tabs over a panel that holds the inn, the
// player's souls, the collection or the upgrade. Events exchange these contents, and the first one
// that has something to show shows the panel.
class CCAstrologyLayer : public Screen, public FrameScreen {
  public:
    CCAstrologyLayer();

    ink::Sprite* GetBgSprite() const override { return m_pBgSprite.get(); }
    ink::Menu* GetCangMenu() const;  // the tab of the player's souls, for the guide

  private:
    void Initialization() override;
    void OnTab(int tab);
    void OnMenuItemClose();

    TabRow m_Tabs;
    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Menu> m_pFunctionMenus{Bind(), "m_pFunctionMenus"};  // the close button
};

}  // namespace ZR
