#pragma once

#include <string>

#include "Classes/dispatch/Screen.h"
#include "Classes/view/menu/MarQuee.h"
#include "engine/label.h"
#include "engine/menu.h"

namespace ZR {

// CCBaseMenuTopLayer is the bar across the top of the home city: who the player is, stamina and
// purse, and the marquee, a strip through which news of rare finds run. The home set-up adds it;
// events refresh it whenever something of the player's changes.
class CCBaseMenuTopLayer : public Screen {
  public:
    CCBaseMenuTopLayer();
    ~CCBaseMenuTopLayer() override;

    void UpdatePlayerInfo();
    void UpdatePlayerHPInfo();
    // Asks the server for the marquee's news; the answer comes without anybody waiting for it.
    void RequestBaseMenuTop();
    void UpdateBaseMenuTop(const std::string& reply);

    // The purse's icons and the buttons at the right, and with them the bar's touches.
    void GC_Set_Right_Bar_Visble(bool shown);
    // A row of dots beside the player: 0 dark, 1 amber, 2 green.
    void ShowPlayerState(int index, int state);

  protected:
    void Initialization() override;

  private:
    void ShowAvatar(int avatar);
    void ShowStamina();
    static void ShowCopy(const ink::Label& label, int tag);

    void BroadcastMarQueeLabel(float);

    ink::Bound<ink::Menu> m_pMenuHead{Bind(), "m_pMenuHead"};
    ink::Bound<ink::Menu> m_pRaiders{Bind(), "m_pRaiders"};
    ink::Bound<ink::Menu> m_pVip{Bind(), "m_pVip"};
    ink::Bound<ink::Sprite> m_pPlayerInfoSprite{Bind(), "m_pPlayerInfoSprite"};
    ink::Bound<ink::Sprite> m_pBloodSprite{Bind(), "m_pBloodSprite"};
    ink::Bound<ink::Sprite> m_pStateSprite1{Bind(), "m_pStateSprite1"};
    ink::Bound<ink::Label> m_pNickNameLable{Bind(), "m_pNickNameLable"};
    ink::Bound<ink::Label> m_pBloodLable{Bind(), "m_pBloodLable"};
    ink::Bound<ink::Label> m_pVIPLable{Bind(), "m_pVIPLable"};
    ink::Bound<ink::Label> m_pLevelLable{Bind(), "m_pLevelLable"};
    ink::Bound<ink::Label> m_pHpCDLable{Bind(), "m_pHpCDLable"};
    ink::Bound<ink::Label> m_pYuanbaoLable{Bind(), "m_pYuanbaoLable"};
    ink::Bound<ink::Label> m_pTongqianLable{Bind(), "m_pTongqianLable"};
    ink::Bound<ink::Label> m_pMucaiLable{Bind(), "m_pMucaiLable"};
    ink::Bound<ink::Label> m_pKuangshiLable{Bind(), "m_pKuangshiLable"};
    ink::Bound<ink::Sprite> m_pIngot{Bind(), "m_pIngot"};
    ink::Bound<ink::Sprite> m_pGold{Bind(), "m_pGold"};
    ink::Bound<ink::Sprite> m_pWood{Bind(), "m_pWood"};
    ink::Bound<ink::Sprite> m_pCrystal{Bind(), "m_pCrystal"};
    MarQuee m_MarQuee{Bind()};
    bool m_ScrollIsDue = true;  // the next refresh starts a run
};

}  // namespace ZR
