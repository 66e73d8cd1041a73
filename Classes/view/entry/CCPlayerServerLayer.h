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

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Sprite> m_pDownBox{Bind(), "m_pDownBox"};  // holds the table
    ink::Bound<ink::Menu> m_pMenuClose{Bind(), "m_pMenuClose"};
    ink::Ref<ListView> m_pTable;

    // The server chosen last, or a prompt.
    ink::Bound<ink::Sprite> m_pRecentLoginSprite{Bind(), "m_pRecentLoginSprite"};
    ink::Bound<ink::Menu> m_pMenuChooseServer{Bind(), "m_pMenuChooseServer"};
    ink::Bound<ink::Label> m_pServerName{Bind(), "m_pServerName"};
    ink::Bound<ink::Sprite> m_pNewServerSprite{Bind(), "m_pNewServerSprite"};
    ink::Bound<ink::Sprite> m_pStatusSprite{Bind(), "m_pStatusSprite"};
    ink::Bound<ink::Sprite> m_pChooseNewServerSprite{Bind(), "m_pChooseNewServerSprite"};
};

}  // namespace ZR
