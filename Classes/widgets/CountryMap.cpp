#include "Classes/widgets/CountryMap.h"

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/ReadRecord.h"

namespace ZR {

bool ReadWorldTitleInfos(const ink::Json& list) {
    return ReadRecords(list, Game().m_WorldTitleInfos,
                       {{"castleDefId", &WorldTitleInfo::m_CastleDefId},
                        {"searchSoulPointCost", &WorldTitleInfo::m_SearchSoulPointCost},
                        {"searchSoulCDTime", &WorldTitleInfo::m_SearchSoulCDTime}});
}

std::string RegionNamePicture(int number) {
    return "map-" + std::to_string(number) + ".png";
}

// --- WorldTitleCountry --------------------------------------------------------------------------

WorldTitleCountry::WorldTitleCountry(const WorldTitleInfo& info, std::string_view picture)
    : m_Info(info), m_pBgSprite(ink::Sprite::create(picture)) {
    addChild(m_pBgSprite);
}

ink::Rect WorldTitleCountry::GetCollisionRect() const {
    return toWindow().apply(m_pBgSprite->boundingBox());
}

// --- CountryMap ---------------------------------------------------------------------------------

void CountryMap::BindMarkers(ink::Bindings& bindings) {
    for (int i = 0; i < kRegionCount; ++i)
        bindings.member("m_pCountry" + std::to_string(i), m_Markers[i]);
}

void CountryMap::AddCard(ink::Node& map, const ink::Ref<WorldTitleCountry>& card) {
    const int country = card->GetCastleDefId();
    if (country >= 1 && country <= kRegionCount) card->setPosition(MarkerPosition(country - 1));
    map.addChild(card);
    m_Cards.push_back(card);
}

void CountryMap::RemoveCards() {
    for (const ink::Ref<WorldTitleCountry>& card : m_Cards)
        card->removeFromParent();
    m_Cards.clear();
}

WorldTitleCountry* CountryMap::Card(int index) const {
    return index >= 0 && index < std::ssize(m_Cards) ? m_Cards[index].get() : nullptr;
}

bool CountryMap::SelectAt(ink::Point place) {
    Select(nullptr);
    for (int i = 0; i < std::ssize(m_Cards); ++i) {
        if (SelectIfAt(i, place)) return true;
    }
    return false;
}

bool CountryMap::SelectIfAt(int index, ink::Point place) {
    WorldTitleCountry* card = Card(index);
    if (!card || !card->GetCollisionRect().contains(place)) return false;
    Select(card);
    return true;
}

}  // namespace ZR
