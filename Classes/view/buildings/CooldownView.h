#pragma once

#include <functional>
#include <string>

#include "Classes/records/Countdown.h"
#include "engine/label.h"
#include "engine/layout.h"
#include "engine/sprite.h"

namespace ZR {

// CooldownView is the part of a building's screen that shows how long the building still rests: a
// panel that comes and goes, with a time and a bar that shrinks.
class CooldownView {
  public:
    // The record's members, and what is to be done when the rest begins or ends.
    CooldownView(ink::Node& screen, const Countdown& remaining, const int& full,
                 std::function<void()> changed);

    // The layout calls its nodes "<prefix>BgSprite", "...ProgressSprite", "...TipLable" and
    // "...TimeLable".
    void Bind(ink::Bindings& names, const std::string& prefix);

    bool IsShown() const { return m_IsShown; }
    void Hide();
    // After a reply. The bar of a rest that is shown already keeps its full length, unless that is
    // to be read again.
    void Update(bool readsFullAgain);

  private:
    void Show();
    void Refresh();

    ink::Node& m_Screen;
    const Countdown& m_Remaining;
    const int& m_Full;
    std::function<void()> m_Changed;
    std::string m_Timer;

    ink::Ref<ink::Sprite> m_pBgSprite;
    ink::Ref<ink::Sprite> m_pProgressSprite;
    ink::Ref<ink::Label> m_pTipLable;
    ink::Ref<ink::Label> m_pTimeLable;
    int m_FullSeconds = 0;
    bool m_IsShown = false;
};

}  // namespace ZR
