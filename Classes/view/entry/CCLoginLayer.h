#pragma once

#include <string>

#include "Classes/dispatch/Screen.h"
#include "Classes/dispatch/ServerReply.h"
#include "engine/label.h"
#include "engine/menu.h"

namespace ZR {

// CCLoginLayer is the title screen. A tap on "enter" opens the platform's login, which leads to the
// server list; with the chosen server this screen then fetches the rules, logs in, and sends the
// player to the home city or to the choice of a role.
class CCLoginLayer : public Screen {
  public:
    CCLoginLayer();

    // The server list has chosen; the rules come first where they aren't known yet.
    void RequestConstants();
    void RequestLogin();
    void UpdateLogin(const std::string& text);

    // Whatever no button has taken may be the tap on "enter".
    bool ccTouchBegan(ink::Touch* touch) override;
    void ccTouchEnded(ink::Touch* touch) override;

  protected:
    void Initialization() override;

  private:
    void OnEnterGameClicked();
    void OnMenuItemUserClicked();
    void SwitchSound(bool on);
    void ShowSound(bool on);

    void OnConstants(const ServerReply& reply);
    void OnLogin(const ServerReply& reply);
    void OnGuideSkipped(const ServerReply& reply);
    void ShowGetConstantsInfoFailView();
    void RequestGuideSkip(int step);
    void EnterGame(EventId scene);

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Sprite> m_pSpriteEnterGame{Bind(), "m_pSpriteEnterGame"};
    ink::Bound<ink::Label> m_pVersionLable{Bind(), "m_pVersionLable"};
    ink::Bound<ink::Menu> m_pMenuAbout{Bind(), "m_pMenuAbout"};
    ink::Bound<ink::Menu> m_pMenuUser{Bind(), "m_pMenuUser"};
    ink::Bound<ink::Menu> m_pMenuSound{Bind(), "m_pMenuSound"};
    ink::Bound<ink::MenuItem> m_pMenuItemSoundOn{Bind(), "m_pMenuItemSoundOn"};
    ink::Bound<ink::MenuItem> m_pMenuItemSoundOff{Bind(), "m_pMenuItemSoundOff"};

    ink::Rect m_EnterGameRect;
    bool m_IsEntering = false;  // for a while after the tap, so that a second one does nothing
    bool m_IsButtonTouched = false;
    // All three requests share one pack; this is what the next reply answers.
    void (CCLoginLayer::*m_pOnReply)(const ServerReply& reply) = nullptr;
};

}  // namespace ZR
