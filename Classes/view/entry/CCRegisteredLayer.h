#pragma once

#include <string>

#include "Classes/view/entry/AccountForm.h"
#include "engine/control_button.h"
#include "engine/menu.h"

namespace ZR {

// CCRegisteredLayer is the registration form behind the account dialog. Its OK button only keeps
// the account on the device; no button asks the game server to register it.
class CCRegisteredLayer : public AccountForm {
  public:
    CCRegisteredLayer();

    // A good reply leads into the game.
    static void RequestRegistered(const std::string& name, const std::string& password);
    void UpdateRegistered(const std::string& text);

  protected:
    void Initialization() override;

  private:
    void OnControlButtonOKClicked();

    ink::Bound<ink::Label> m_pUserNameLable{Bind(), "m_pUserNameLable"};
    ink::Bound<ink::Label> m_pUserPWDLable{Bind(), "m_pUserPWDLable"};
    ink::Bound<ink::Label> m_pUserRPWDLable{Bind(), "m_pUserRPWDLable"};
    // The marks beside the boxes.
    ink::Bound<ink::Sprite> m_pNameStateSprite{Bind(), "m_pNameStateSprite"};
    ink::Bound<ink::Sprite> m_pPWDStateSprite{Bind(), "m_pPWDStateSprite"};
    ink::Bound<ink::Sprite> m_pRPWDStateSprite{Bind(), "m_pRPWDStateSprite"};
    ink::Bound<ink::ControlButton> m_pControlButtonOk{Bind(), "m_pControlButtonOk"};
    ink::Bound<ink::Menu> m_pMenuItemClose{Bind(), "m_pMenuItemClose"};
};

}  // namespace ZR
