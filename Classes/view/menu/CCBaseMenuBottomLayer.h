#pragma once

#include "Classes/dispatch/HomeHosts.h"
#include "Classes/dispatch/Screen.h"
#include "Classes/widgets/SoulBall.h"
#include "engine/menu.h"
#include "engine/particles.h"

namespace ZR {

// CCBaseMenuBottomLayer is the bar along the bottom of the home city: the five balls with the souls
// of the line-up, the buttons to the game's main screens, and a side panel with more of them. The
// new player's guide shows the buttons one by one and points at them.
class CCBaseMenuBottomLayer : public Screen, public BottomBarHost {
  public:
    // The buttons that come as the player advances.
    enum RightBarItem { ITEM_ATHLETICS = 1, ITEM_MAP, ITEM_MORE, ITEM_STRENGTHEN };

    CCBaseMenuBottomLayer();

    void UpdatePlayerInfo();

    // All four of them with the beacon's fire and smoke, or one; the beacon goes with the map's.
    void GC_Set_Right_Bar_Visble(bool shown);
    void GC_Set_Right_Bar_Item_Visble(int item, bool shown);
    // Puts the soul that the player chose in the guide on the first ball, ahead of the server.
    void GC_AddSoul();

    ink::Sprite* GetBottomBgSprite() const { return m_pBottomBgSprite.get(); }
    ink::Sprite* GetSideSprite() const { return m_pSideSprite.get(); }
    ink::Menu* GetMenuBottomAthletics() const { return m_pMenuBottomAthletics.get(); }
    ink::Menu* GetMenuBottomMap() const { return m_pMenuBottomMap.get(); }
    ink::Menu* GetMenuBottomMore() const { return m_pMenuBottomMore.get(); }
    ink::Menu* GetMenuBottomStrengthen() const { return m_pMenuBottomStrengthen.get(); }

    bool IsOnSidePanel(ink::Point place) const override;
    // Takes touches on the strip of balls only.
    bool ccTouchBegan(ink::Touch* touch) override;

  protected:
    void Initialization() override;

  private:
    void BindButtons();
    void OnMenuItemMoreClicked();

    void BlinkWhenOpen();
    void Blink(ink::Menu& button, const char* sheet, int frames);
    void showMenuMoreDetails();
    void OnMenuItemMoreCallBack();

    ink::Bound<ink::Sprite> m_pBottomBgSprite{Bind(), "m_pBottomBgSprite"};
    SoulBalls m_Balls;
    ink::Bound<ink::Sprite> m_pExpSprite{Bind(), "m_pExpSprite"};
    ink::Bound<ink::ParticleSystem> m_pWolfSmokeFX{Bind(), "m_pWolfSmokeFX"};
    ink::Bound<ink::ParticleSystem> m_pWolfFireFX{Bind(), "m_pWolfFireFX"};
    ink::Bound<ink::Menu> m_pMenuBottomAthletics{Bind(), "m_pMenuBottomAthletics"};
    ink::Bound<ink::Menu> m_pMenuBottomMap{Bind(), "m_pMenuBottomMap"};
    ink::Bound<ink::Menu> m_pMenuBottomMore{Bind(), "m_pMenuBottomMore"};
    ink::Bound<ink::MenuItemImage> m_pMenuBottomItemMore{Bind(), "m_pMenuBottomItemMore"};

    // The side panel and its buttons, which fade in while it slides up.
    ink::Bound<ink::Sprite> m_pSideSprite{Bind(), "m_pSideSprite"};
    ink::Bound<ink::Menu> m_pMenuBottomStrengthen{Bind(), "m_pMenuBottomStrengthen"};
    ink::Bound<ink::Menu> m_pMenuBottomAchieve{Bind(), "m_pMenuBottomAchieve"};
    ink::Bound<ink::Menu> m_pMenuBottomSocial{Bind(), "m_pMenuBottomSocial"};
    ink::Bound<ink::Menu> m_pMenuBottomRank{Bind(), "m_pMenuBottomRank"};
    ink::Bound<ink::Menu> m_pMenuBottomSystem{Bind(), "m_pMenuBottomSystem"};
    bool m_bMoreOpen = false;
    bool m_bMoreMoving = false;
};

}  // namespace ZR
