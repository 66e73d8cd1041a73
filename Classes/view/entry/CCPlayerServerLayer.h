#pragma once

#include <string>

#include "Classes/dispatch/Screen.h"
#include "Classes/records/PlayerServerInfo.h"
#include "engine/label.h"
#include "engine/menu.h"
#include "engine/table_view.h"

namespace ZR {

// CCPlayerServerLayer is the list of game servers, opened over the title screen once the platform
// knows the player (event 175): two servers to a row, the newest first, and above them the one that
// was chosen last. The title screen logs in to the chosen one.
class CCPlayerServerLayer : public Screen, public ink::TableSource, public ink::TableDelegate {
  public:
    CCPlayerServerLayer();

    void UpdatePlayerServerInfo(const std::string& text);

    bool ccTouchBegan(ink::Touch* touch) override;

    int numberOfCells(ink::TableView& table) override;
    ink::Size cellSize(ink::TableView& table, int index) override;
    ink::Ref<ink::TableCell> cellAt(ink::TableView& table, int index) override;
    void cellTouched(ink::TableView& table, ink::TableCell& cell) override;

  protected:
    void Initialization() override;

  private:
    void RequestServerInfo();
    void Fail(const std::string& text);
    void UpdateLayer();
    void UpdateLastLoginInfo();
    void OnMenuItemServerToLogin();

    ink::Ref<ink::Sprite> m_pBgSprite;
    ink::Ref<ink::Sprite> m_pDownBox;  // holds the table
    ink::Ref<ink::Menu> m_pMenuClose;
    ink::Ref<ink::TableView> m_pTable;
    ink::Point m_TouchPlace;  // tells which server of a row is meant

    // The server chosen last, or a prompt.
    ink::Ref<ink::Sprite> m_pRecentLoginSprite;
    ink::Ref<ink::Menu> m_pMenuChooseServer;
    ink::Ref<ink::Label> m_pServerName;
    ink::Ref<ink::Sprite> m_pNewServerSprite;
    ink::Ref<ink::Sprite> m_pStatusSprite;
    ink::Ref<ink::Sprite> m_pChooseNewServerSprite;
};

}  // namespace ZR
