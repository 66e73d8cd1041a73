#pragma once

#include <functional>

#include "engine/label.h"
#include "engine/layout.h"
#include "engine/sprite.h"

namespace ZR {

// LevelBar is the experience bar of the strengthening panels with the level in digits at its end.
// It plays a gain as one fill and one pulse of the digits for each level. Shares run from 0 to 1.
class LevelBar {
  public:
    // From the left end of the bar, by the size of its picture.
    using DigitPlace = ink::Point (*)(ink::Size bar);
    static ink::Point NearTheEnd(ink::Size bar) { return bar.at({0.92f, 0.06f}); }

    explicit LevelBar(ink::Bindings& names, DigitPlace digitPlace = NearTheEnd);
    void Initialization();

    void SetVisible(bool visible);
    void ShowLevel(int level);
    void HideLevel();

    // Each of the three ends what was being played.
    void SetShare(float share);
    void Glide(float share, std::function<void()> done = {});  // takes a second
    void Climb(int from, int to, const std::function<void(int level)>& reached);
    // Whether that is a gain, and one that can be sat through.
    static bool CanClimb(int from, int to);

  private:
    void Pulse(int level);

    const DigitPlace m_DigitPlace;
    ink::Ref<ink::Sprite> m_pGradeSprite;
    ink::Ref<ink::Sprite> m_pGradeSpriteBg;
    ink::Ref<ink::ProgressBar> m_pBar;
    ink::Ref<ink::DigitLabel> m_pDigits;
};

}  // namespace ZR
