#include "Classes/widgets/CountryStrip.h"

#include "Classes/dispatch/Screen.h"
#include "Classes/widgets/ListView.h"

namespace ZR {

namespace {

constexpr std::array<const char*, kCountries> kPictures{"jz-weiguo", "jz-shuguo", "jz-wuguo",
                                                        "jz-qunxiong"};
constexpr float kGap = 4;

}  // namespace

WeaponCountrySprite::WeaponCountrySprite(int country) : m_Country(country) {
    SetChosen(false);
}

void WeaponCountrySprite::SetChosen(bool isChosen) {
    setPicture(std::string(kPictures.at(m_Country - 1)) + (isChosen ? "1.png" : "2.png"));
}

void CountryStrip::Initialization(ink::Node& bar, TouchForwarder& touches,
                                  const ink::Callback<int>& chosen) {
    for (int index = 0; index < kCountries; ++index)
        m_Tabs[index] = ink::make<WeaponCountrySprite>(index + 1);
    Select(1);

    const auto tap = [this, chosen](int index) {
        PlayClick();
        Select(index + 1);
        chosen(m_Country);
    };
    const ink::Size tab = m_Tabs.front()->contentSize();
    const ink::Size room = bar.contentSize();
    const auto list = ListView::Add(bar, touches,
                                    {.row = {tab.width + kGap, tab.height},
                                     .item = [this](int index) { return m_Tabs[index]; },
                                     .place = tab.at({0.5f, 0.598f}),
                                     .tapped = {chosen.owner(), tap},
                                     .size = {room.width * 1.2f, room.height * 1.5f},
                                     .direction = ListView::Direction::Horizontal});
    list->Show(kCountries);
}

void CountryStrip::Select(int country) {
    m_Country = country;
    for (int index = 0; index < kCountries; ++index)
        m_Tabs[index]->SetChosen(index + 1 == country);
}

}  // namespace ZR
