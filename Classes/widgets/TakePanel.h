#pragma once

#include <string>

#include "engine/label.h"
#include "engine/layout.h"
#include "engine/menu.h"
#include "engine/sprite.h"

namespace ZR {

// TakePanel offers the two ways of keeping a soul, at the cauldron and at the inn: for materials or
// for gold. The screen's layout holds the part "TakePanel.ccbi" in a panel of 560 by 420.
class TakePanel {
  public:
    struct Handlers {
        ink::Callback<ink::Node*> forMaterials;
        ink::Callback<ink::Node*> forGold;
        ink::Callback<ink::Node*> cancelled;
    };
    struct Prices {
        int money;
        int wood;
        int mineral;
        int gold;
    };

    TakePanel(ink::Bindings& bindings, const Handlers& handlers);

    void Show(int soulDefId, const std::string& name);
    void ShowPrices(const Prices& prices);  // anew when the purse has changed

    const ink::Ref<ink::Menu>& GetSoulMaterialMenu() const { return m_pSoulMaterialMenu; }

  private:
    ink::Ref<ink::Sprite> m_pSoulCharicter;
    ink::Ref<ink::Label> m_pSoulTitleTTF;
    ink::Ref<ink::Label> m_pSoulMoneyNumberTTF;
    ink::Ref<ink::Label> m_pSoulWoodNumberlTTF;
    ink::Ref<ink::Label> m_pSoulMineNumberTTF;
    ink::Ref<ink::Label> m_pSoulGoldNumberTTF;
    ink::Ref<ink::Menu> m_pSoulMaterialMenu;
    ink::Ref<ink::Menu> m_pFunctionMenu;
};

}  // namespace ZR
