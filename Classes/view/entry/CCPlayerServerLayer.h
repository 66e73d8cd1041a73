#pragma once

#include <string>

#include "Classes/dispatch/Screen.h"
#include "Classes/records/PlayerServerInfo.h"
#include "Classes/widgets/ListView.h"
#include "engine/label.h"
#include "engine/menu.h"

namespace ZR {

// CCPlayerServerLayer is the list of game servers, opened over the title screen once the platform
// knows the player: two servers to a row, the newest first, and above them the one that was chosen
// last. The title screen logs in to the chosen one.
class CCPlayerServerLayer : public Screen {
  public:
    CCPlayerServerLayer();

    void UpdatePlayerServerInfo(const std::string& text);

  protected:
    void Initialization() override;

  private:
    void RequestServerInfo();
    void Fail(const std::string& text);
    void UpdateLayer();
    void UpdateLastLoginInfo();
    void OnMenuItemServerToLogin();
    void OnServerTapped(int index);

    ink::Ref<ink::Sprite> m_pBgSprite;
    ink::Ref<ink::Sprite> m_pDownBox;  // holds the table
    ink::Ref<ink::Menu> m_pMenuClose;
    ink::Ref<ListView> m_pTable;

    // The server chosen last, or a prompt.
    ink::Ref<ink::Sprite> m_pRecentLoginSprite;
    ink::Ref<ink::Menu> m_pMenuChooseServer;
    ink::Ref<ink::Label> m_pServerName;
    ink::Ref<ink::Sprite> m_pNewServerSprite;
    ink::Ref<ink::Sprite> m_pStatusSprite;
    ink::Ref<ink::Sprite> m_pChooseNewServerSprite;
};

}  // namespace ZR
