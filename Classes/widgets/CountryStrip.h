#pragma once

#include <array>

#include "Classes/dispatch/TouchForwarder.h"
#include "engine/sprite.h"

namespace ZR {

// The kingdoms are numbered from 1: Wei, Shu, Wu and the warlords.
inline constexpr int kCountries = 4;

// WeaponCountrySprite is one kingdom's tab on the strip.
class WeaponCountrySprite : public ink::Sprite {
  public:
    explicit WeaponCountrySprite(int country);
    void SetChosen(bool isChosen);

  private:
    int m_Country;
};

// CountryStrip is the row of kingdom tabs above the soul book and the weapon library.
class CountryStrip {
  public:
    // Puts it on a bar of the layout, with Wei chosen. A tap clicks, chooses a kingdom and tells
    // the screen its number.
    void Initialization(ink::Node& bar, TouchForwarder& touches, const ink::Callback<int>& chosen);
    void Select(int country);
    int GetCountryNumber() const { return m_Country; }

  private:
    std::array<ink::Ref<WeaponCountrySprite>, kCountries> m_Tabs;
    int m_Country = 1;
};

}  // namespace ZR
