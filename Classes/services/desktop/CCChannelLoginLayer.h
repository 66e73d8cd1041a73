#pragma once

#include <string>

#include "Classes/dispatch/Screen.h"
#include "engine/edit_box.h"
#include "engine/menu.h"

namespace ZR {

// CCChannelLoginLayer asks the player for a platform account, as the login view of a phone's
// channel does. The desktop's accounts have no password.
class CCChannelLoginLayer : public Screen {
  public:
    CCChannelLoginLayer();

    // The account that stands in the field, and who hears of the one that the player chooses.
    // Closing the panel tells nobody: the title screen is there for another try.
    void Ask(const std::string& account, ink::Callback<std::string> chosen);

  private:
    void Initialization() override;
    void OnMenuItemLoginClicked();
    void OnMenuItemCloseClicked();

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Sprite> m_pAccountPlace{Bind(), "m_pAccountPlace"};
    ink::Bound<ink::Menu> m_pMenuLogin{Bind(), "m_pMenuLogin"};
    ink::Bound<ink::Menu> m_pMenuClose{Bind(), "m_pMenuClose"};
    ink::Ref<ink::EditBox> m_pAccount;
    ink::Callback<std::string> m_Chosen;
};

}  // namespace ZR
