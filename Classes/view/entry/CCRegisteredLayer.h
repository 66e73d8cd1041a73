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

    ink::Ref<ink::Label> m_pUserNameLable;
    ink::Ref<ink::Label> m_pUserPWDLable;
    ink::Ref<ink::Label> m_pUserRPWDLable;
    // The marks beside the boxes.
    ink::Ref<ink::Sprite> m_pNameStateSprite;
    ink::Ref<ink::Sprite> m_pPWDStateSprite;
    ink::Ref<ink::Sprite> m_pRPWDStateSprite;
    ink::Ref<ink::ControlButton> m_pControlButtonOk;
    ink::Ref<ink::Menu> m_pMenuItemClose;
};

}  // namespace ZR
