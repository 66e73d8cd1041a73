#pragma once

#include <string>

#include "Classes/dispatch/OneRequest.h"
#include "Classes/widgets/CollectionTable.h"
#include "Classes/widgets/CountryStrip.h"
#include "Classes/widgets/PromptHosts.h"
#include "Classes/widgets/TabRow.h"
#include "Classes/widgets/UpgradePanel.h"

namespace ZR {

// CCMagicLibraryLayer is the weapon library, a building of the home city. Five tabs show the
// weapons of a grade, a kingdom at a time and the owned ones lit; a tap on one opens its card. The
// sixth tab upgrades the building, which the home city's prompt does for it.
class CCMagicLibraryLayer : public Screen, public LibraryHost {
  public:
    CCMagicLibraryLayer();

    // The open tab, from 1: the weapons' stars, or 6 for the upgrade.
    int GetGradeNumber() const { return m_Tabs.GetSelected() + 1; }

    void UpdateMagicLibInfo(const std::string& text);
    void UpdateBuildInfo(UpgradeRequest answered) override { m_Upgrade.Show(answered); }

  private:
    struct Page {
        int tab = 0;
        int country = 1;
    };

    void Initialization() override;
    void OnTab(int tab);
    void OnCountry(int country);
    void RequestShenbingkuInfo(const Page& page);
    void ShowPage(const Page& page, const ink::Json& data);
    void UpdateLayer();

    OneRequest<Page> m_Request{*this};
    Page m_Page;  // that is shown

    TabRow m_Tabs;
    CountryStrip m_Strip;
    CollectionTable m_Table;
    UpgradePanel m_Upgrade;
    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Menu> m_pMenuClose{Bind(), "m_pMenuClose"};
    ink::Bound<ink::Node> m_pCollection{Bind(), "m_pCollection"};  // all that the upgrade tab hides
    ink::Bound<ink::Sprite> m_pUpBar{Bind(), "m_pUpBar"};
    ink::Bound<ink::Sprite> m_pDownBox{Bind(), "m_pDownBox"};
    ink::Bound<ink::Label> m_pWeiCollectionRate{Bind(), "m_pWeiCollectionRate"};
};

}  // namespace ZR
