#include "Classes/widgets/TakePanel.h"

#include "Classes/Common/LookUpTools.h"
#include "Classes/widgets/PriceLabel.h"

namespace ZR {

TakePanel::TakePanel(ink::Bindings& bindings, const Handlers& handlers) {
    bindings.member("m_pSoulCharicter", m_pSoulCharicter);
    bindings.member("m_pSoulTitleTTF", m_pSoulTitleTTF);
    bindings.member("m_pSoulMoneyNumberTTF", m_pSoulMoneyNumberTTF);
    bindings.member("m_pSoulWoodNumberlTTF", m_pSoulWoodNumberlTTF);
    bindings.member("m_pSoulMineNumberTTF", m_pSoulMineNumberTTF);
    bindings.member("m_pSoulGoldNumberTTF", m_pSoulGoldNumberTTF);
    bindings.member("m_pSoulMaterialMenu", m_pSoulMaterialMenu);
    bindings.member("m_pFunctionMenu", m_pFunctionMenu);
    bindings.menuItem("OnMenuItemSoulMaterialCharge", handlers.forMaterials);
    bindings.menuItem("OnMenuItemSoulGoldCharge", handlers.forGold);
    bindings.menuItem("OnMenuItemSoulCancelCharge", handlers.cancelled);
}

void TakePanel::Show(int soulDefId, const std::string& name) {
    m_pSoulCharicter->setPicture(Tools::GetWuhunHeadImageNameByDefID(soulDefId));
    m_pSoulTitleTTF->setText(name);
}

void TakePanel::ShowPrices(const Prices& prices) {
    ShowPrice(*m_pSoulMoneyNumberTTF, &PlayerData::m_Money, prices.money);
    ShowPrice(*m_pSoulWoodNumberlTTF, &PlayerData::m_Wood, prices.wood);
    ShowPrice(*m_pSoulMineNumberTTF, &PlayerData::m_Mineral, prices.mineral);
    ShowPrice(*m_pSoulGoldNumberTTF, &PlayerData::m_Gold, prices.gold);
}

}  // namespace ZR
