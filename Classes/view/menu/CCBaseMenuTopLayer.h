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

    ink::Ref<ink::Menu> m_pMenuHead;
    ink::Ref<ink::Menu> m_pRaiders;
    ink::Ref<ink::Menu> m_pVip;
    ink::Ref<ink::Sprite> m_pPlayerInfoSprite;
    ink::Ref<ink::Sprite> m_pBloodSprite;
    ink::Ref<ink::Sprite> m_pStateSprite1;
    ink::Ref<ink::Label> m_pNickNameLable;
    ink::Ref<ink::Label> m_pBloodLable;
    ink::Ref<ink::Label> m_pVIPLable;
    ink::Ref<ink::Label> m_pLevelLable;
    ink::Ref<ink::Label> m_pHpCDLable;
    ink::Ref<ink::Label> m_pYuanbaoLable;
    ink::Ref<ink::Label> m_pTongqianLable;
    ink::Ref<ink::Label> m_pMucaiLable;
    ink::Ref<ink::Label> m_pKuangshiLable;
    ink::Ref<ink::Sprite> m_pIngot;
    ink::Ref<ink::Sprite> m_pGold;
    ink::Ref<ink::Sprite> m_pWood;
    ink::Ref<ink::Sprite> m_pCrystal;
    MarQuee m_MarQuee{Bind()};
    bool m_ScrollIsDue = true;  // the next refresh starts a run
};

}  // namespace ZR
