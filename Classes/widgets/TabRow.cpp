#include "Classes/widgets/TabRow.h"

#include "Classes/dispatch/Screen.h"

namespace ZR {

TabRow::TabRow(ink::Bindings& names, const std::vector<Names>& tabs,
               const ink::Callback<int>& tapped)
    : m_Tabs(tabs.size()) {
    int index = 0;
    for (const Names& name : tabs) {
        Tab& tab = m_Tabs[index];
        names.member(name.faces + name.open, tab.open);
        names.member(name.faces + name.shut, tab.shut);
        names.member(name.menu, tab.menu);
        names.member(name.caption, tab.caption);
        const auto tap = [tapped, index] {
            PlayClick();
            tapped(index);
        };
        names.menuItem(name.handler, {tapped.owner(), tap});
        ++index;
    }
}

void TabRow::Select(int tab) {
    m_Selected = tab;
    for (int index = 0; index < std::ssize(m_Tabs); ++index)
        m_Tabs[index].open->setVisible(index == tab);
}

void TabRow::Hide(int tab) {
    m_Tabs.at(tab).menu->setVisible(false);
    m_Tabs.at(tab).caption->setVisible(false);
}

}  // namespace ZR
