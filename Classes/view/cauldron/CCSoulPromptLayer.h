#pragma once

#include "Classes/dispatch/OneRequest.h"
#include "Classes/widgets/PromptHosts.h"
#include "Classes/widgets/SoulSheet.h"
#include "Classes/widgets/TakePanel.h"

namespace ZR {

// CCSoulPromptLayer draws a soul from the cauldron, or fetches the one that still waits there, and
// presents it. The player takes it, puts it up at the inn or lets it go; the home city's prompt
// asks him once more and calls back.
class CCSoulPromptLayer : public Screen, public DrawnSoulHost {
  public:
    CCSoulPromptLayer();

    void RequestJuhundingInfo(DrawnSoulRequest request) override;
    std::string GetSoulName() const override { return m_pCongratulation1->text(); }
    void UpdateJuhundingSoulInfo(const std::string& text);
    void ShowPrices();

    // For the guide.
    ink::Menu* GetChargeMenu() const { return m_pChargeMenu.get(); }
    ink::Menu* GetSoulMaterialMenu() const { return m_TakePanel.GetSoulMaterialMenu().get(); }

  private:
    void Initialization() override;
    void TakeReply(DrawnSoulRequest asked, const ink::Json& data);
    void Conclude(DrawnSoulRequest decision);
    void updataLayer();
    void RaiseFigure();
    void ShowTakePanel(bool isShown);

    void OnMenuItemCharge();
    void OnMenuItemTemporary();
    void OnMenuItemDiscard();
    void OnMenuItemSoulMaterialCharge();
    void OnMenuItemSoulGoldCharge();
    void OnMenuItemSoulCancelCharge();

    OneRequest<DrawnSoulRequest> m_Request{*this};
    SoulSheet m_Sheet{*this, Bind()};
    TakePanel m_TakePanel;
    ink::Bound<ink::Sprite> m_pBg{Bind(), "m_pBg"};
    ink::Bound<ink::Label> m_pCongratulation1{Bind(), "m_pCongratulation1"};  // the soul's name
    ink::Bound<ink::Label> m_pCongratulation2{Bind(), "m_pCongratulation2"};  // what follows it
    ink::Bound<ink::Label> m_pCharacterContent{Bind(), "m_pCharacterContent"};
    ink::Bound<ink::Label> m_pGoldNumber{Bind(), "m_pGoldNumber"};  // copper, for all its name
    ink::Bound<ink::Label> m_pWoodNumber{Bind(), "m_pWoodNumber"};
    ink::Bound<ink::Label> m_pMineNumber{Bind(), "m_pMineNumber"};
    ink::Bound<ink::Menu> m_pChargeMenu{Bind(), "m_pChargeMenu"};
    ink::Bound<ink::Menu> m_pFunctionMenus{Bind(), "m_pFunctionMenus"};
    ink::Bound<ink::Layer> m_pSoulLayer{Bind(), "m_pSoulLayer"};  // holds the take panel
};

}  // namespace ZR
