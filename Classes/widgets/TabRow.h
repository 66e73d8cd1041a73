#pragma once

#include <string>
#include <vector>

#include "engine/label.h"
#include "engine/layout.h"
#include "engine/menu.h"

namespace ZR {

// TabRow is the tabs of a screen, counted from 0; CCAstrologyLayer and its layout show how. A tab
// is a menu with two items at its origin, and a caption. The "_normal" item is the face of the open
// tab and lies over the "_selected" one; both call the handler.
class TabRow {
  public:
    // What the layout calls a tab's parts.
    struct Names {
        std::string faces;  // "m_pMySoul" for m_pMySoul_normal and m_pMySoul_selected
        std::string menu;
        std::string caption;
        std::string handler;
        const char* open = "_normal";  // for layouts whose faces end otherwise
        const char* shut = "_selected";
    };

    // A tap clicks and is told to the screen, which decides whether to Select that tab.
    TabRow(ink::Bindings& names, const std::vector<Names>& tabs, const ink::Callback<int>& tapped);

    void Select(int tab);  // the first time once the layout stands
    int GetSelected() const { return m_Selected; }
    void Hide(int tab);
    ink::Menu* GetMenu(int tab) const { return m_Tabs.at(tab).menu.get(); }

  private:
    struct Tab {
        ink::Ref<ink::Menu> menu;
        ink::Ref<ink::MenuItem> open;
        ink::Ref<ink::MenuItem> shut;
        ink::Ref<ink::Label> caption;
    };

    std::vector<Tab> m_Tabs;
    int m_Selected = 0;
};

}  // namespace ZR
