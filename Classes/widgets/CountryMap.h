#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "Classes/records/StageData.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "engine/sprite.h"

// What the world map and the soul cauldron's map share: the realm's countries as cards on a map.
namespace ZR {

// Fills KGlobalObject::m_WorldTitleInfos anew. False when the list or one of its elements says
// nothing; those before it stay.
bool ReadWorldTitleInfos(const ink::Json& list);

// The lettering of a region's name; they count from 0.
std::string RegionNamePicture(int number);

// WorldTitleCountry is a country's card. It has no size of its own: its picture, centred on it,
// is what the player sees and taps.
class WorldTitleCountry : public ink::Sprite {
  public:
    WorldTitleCountry(const WorldTitleInfo& info, std::string_view picture);

    const WorldTitleInfo& GetInfo() const { return m_Info; }
    int GetCastleDefId() const { return m_Info.m_CastleDefId; }
    ink::Sprite* GetBgSprite() const { return m_pBgSprite.get(); }
    ink::Rect GetCollisionRect() const;  // in the window

  private:
    WorldTitleInfo m_Info;
    ink::Ref<ink::Sprite> m_pBgSprite;
};

// CountryMap keeps a screen's cards on the markers of its layout, and knows which one is selected,
// that is under the finger.
class CountryMap {
  public:
    // Names the markers, "m_pCountry0" to "m_pCountry12". They are children of the map.
    void BindMarkers(ink::Bindings& bindings);
    ink::Point MarkerPosition(int number) const { return m_Markers.at(number)->position(); }

    // Puts a card on its country's marker; that of an unknown country stays at the map's origin.
    void AddCard(ink::Node& map, const ink::Ref<WorldTitleCountry>& card);
    void RemoveCards();
    WorldTitleCountry* Card(int index) const;  // in the order they came; null when there is none

    // Selects the first card at that place of the window, or none. Answers whether there was one.
    bool SelectAt(ink::Point place);
    // Selects this card if it is there. If not, the selection stays as it is.
    bool SelectIfAt(int index, ink::Point place);
    void Select(WorldTitleCountry* card) { m_pSelected = card; }
    WorldTitleCountry* Selected() const { return m_pSelected.get(); }

  private:
    std::array<ink::Ref<ink::Sprite>, kRegionCount> m_Markers;
    std::vector<ink::Ref<WorldTitleCountry>> m_Cards;
    ink::Weak<WorldTitleCountry> m_pSelected;
};

}  // namespace ZR
