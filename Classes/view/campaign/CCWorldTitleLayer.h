#pragma once

#include <array>
#include <string>

#include "Classes/dispatch/Screen.h"
#include "Classes/widgets/CountryMap.h"
#include "engine/control_button.h"

namespace ZR {

// CCWorldTitleLayer is the world map, a scene of its own: the thirteen regions under drifting
// clouds. Those that the player has reached carry a town, and the last of them burns. A tap on a
// town opens its stage map above this one.
class CCWorldTitleLayer : public Screen {
  public:
    CCWorldTitleLayer();

    void RequestWorldTileInfo();
    void UpdateCountryID(const std::string& reply);
    bool Retry() override;

    // The guide selects a card by its place in the list, and then hands in the touch's end.
    WorldTitleCountry* GC_GetWorldTitleCountry(int index) const { return m_Countries.Card(index); }
    bool GC_TouchWorldTitleCountry(int index, const ink::Touch* touch);

    bool ccTouchBegan(ink::Touch* touch) override;
    void ccTouchMoved(ink::Touch* touch) override;
    void ccTouchEnded(ink::Touch* touch) override;
    void ccTouchCancelled(ink::Touch* touch) override;

  protected:
    void Initialization() override;

  private:
    void cloudMove();
    void UpdateLayer();
    void OnMenuItemEnterCountry();
    void onControlButtonReturnHome();

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    std::array<ink::Ref<ink::Sprite>, 12> m_Clouds;
    ink::Bound<ink::ControlButton> m_pControlButtonReturnHome{Bind(), "m_pControlButtonReturnHome"};
    CountryMap m_Countries;
    ink::Ref<ink::Node> m_pRegionNames;
};

}  // namespace ZR
