#pragma once

#include <array>
#include <string_view>

#include "Classes/dispatch/Screen.h"
#include "engine/menu.h"

namespace ZR {

// CCSetInfoLayer is the settings panel with the switches for music and effects. They are kept as
// the floats "musicProgress" and "soundProgress", which the audio engine reads at every call.
class CCSetInfoLayer : public Screen {
  public:
    CCSetInfoLayer();

    void OnOpened(const EVENT& event) override;
    void SwitchToSoundSet();  // the switches alone, when the opening event says 1
    void SpreadServices();    // those that are seen, along the panel

  private:
    void Initialization() override;
    void InitSetInfo();

    // Two buttons in one place: the one that says how things are, and changes them.
    struct Switch {
        ink::Ref<ink::MenuItem> on;
        ink::Ref<ink::MenuItem> off;
        void Show(bool isOn) const;
    };
    static void ShowStored(const Switch& shown, std::string_view key);

    void OnMenuItemMusicOffClicked();
    void OnMenuItemMusicOnClicked();
    void OnMenuItemEffectOffClicked();
    void OnMenuItemEffectOnClicked();

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Menu> m_pMenuClose{Bind(), "m_pMenuClose"};
    ink::Bound<ink::Menu> m_pMenuMusic{Bind(), "m_pMenuMusic"};
    ink::Bound<ink::Menu> m_pMenuEffect{Bind(), "m_pMenuEffect"};
    Switch m_Music;
    Switch m_Effects;
    std::array<ink::Ref<ink::Menu>, 4> m_Services;
};

}  // namespace ZR
