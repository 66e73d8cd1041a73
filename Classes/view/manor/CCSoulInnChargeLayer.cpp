#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/records/PromptKinds.h"
#include "Classes/widgets/PromptHosts.h"
#include "Classes/widgets/TakePanel.h"

namespace ZR {

namespace {

void Recruit(InnRequest request) {
    auto* inn = GameEventProcessCenter::FindScreen<InnHost>();
    if (inn) inn->RequestJuXianZhuangKeZhanInfo(request);
}

// CCSoulInnChargeLayer asks how the inn's chosen guest is to be paid for. The inn sends the
// request, and removes the dialog when it has succeeded.
class CCSoulInnChargeLayer : public Screen {
  public:
    CCSoulInnChargeLayer() {
        Bind().menuItem("OnMenuItemClose", {this, &CCSoulInnChargeLayer::OnMenuItemClose});
    }

    void OnOpened(const EVENT&) override {
        const auto* inn = GameEventProcessCenter::FindScreen<InnHost>();
        const SoulInnInfo* offer = inn ? inn->GetChosenOffer() : nullptr;
        if (!offer) return removeFromParent();
        m_Prices = {offer->m_MoneyPrice, offer->m_WoodPrice, offer->m_MineralPrice,
                    offer->m_GetSoulOfGoldPriceList};
        m_Panel.Show(offer->m_SoulDefId, Tools::GetWuhunNameByDefID(offer->m_SoulDefId));
        ShowPrices();
        Tools::RunLayerShowUpAction(m_pBgSprite.get());
    }

    void ShowPrices() { m_Panel.ShowPrices(m_Prices); }

  private:
    void OnMenuItemSoulMaterialCharge() {
        PlayClick();
        if (HasMaterials(m_Prices.money, m_Prices.wood, m_Prices.mineral))
            return Recruit(InnRequest::Recruit);
        Post(EVENT_SHOW_ASTROLOGY_PROMPT_LAYER, ASTROLOGY_PROMPT_COLLECT_FOR_GOLD);
    }

    void OnMenuItemSoulGoldCharge() {
        PlayClick();
        if (CheckGold(m_Prices.gold)) Recruit(InnRequest::RecruitForGold);
    }

    void OnMenuItemSoulCancelCharge() {
        PlayClick();
        OnMenuItemClose();
    }

    void OnMenuItemClose() { Tools::RunLayerCloseAction(m_pBgSprite.get(), this); }

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Menu> m_pMenuClose{Bind(), "m_pMenuClose"};
    TakePanel::Prices m_Prices{};
    TakePanel m_Panel{Bind(),
                      {{this, &CCSoulInnChargeLayer::OnMenuItemSoulMaterialCharge},
                       {this, &CCSoulInnChargeLayer::OnMenuItemSoulGoldCharge},
                       {this, &CCSoulInnChargeLayer::OnMenuItemSoulCancelCharge}}};
};

const bool registered = RegisterScreen<CCSoulInnChargeLayer>({
    .name = "CCSoulInnChargeLayer",
    .touch = {.priority = TOUCH_SCREEN},
    .events = {{EVENT_UPDATE_BASE_MENU, &CCSoulInnChargeLayer::ShowPrices}},
    .replacesOlder = true,
});

}  // namespace

}  // namespace ZR
