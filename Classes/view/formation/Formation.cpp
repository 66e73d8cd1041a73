#include "Classes/view/formation/Formation.h"

#include <algorithm>

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/Find.h"
#include "Classes/records/StoneSpriteInfo.h"
#include "Classes/records/UserGroundInfo.h"
#include "Classes/widgets/GroundInfor.h"

namespace ZR {

void Formation::ReadGround() {
    KGlobalObject& game = Game();
    for (const int state : ReadGroundStates(game.m_pUserGroundInfo.Make().m_Ground))
        m_Weeds.push_back(IsWeed(state) ? state : GROUND_FREE);
    for (int entry = 0; entry < std::ssize(game.m_StoneSpriteInfos); ++entry) {
        const StoneSpriteInfo& info = game.m_StoneSpriteInfos[entry];
        const Place place{.number = CellAt(info.m_X, info.m_Y)};
        const bool hasCell =
            IsOnGround(info.m_X, info.m_Y) && place.number < GetCellCount() && !StatueAt(place);
        if (!hasCell) continue;
        m_Statues.push_back(
            {info.m_StoneFighterId, info.m_StoneFighterDefId, info.m_Level, entry, place});
        ClearWeed(place.number);
    }
}

void Formation::WriteGround() const {
    KGlobalObject& game = Game();
    game.m_StoneSpriteInfos.clear();
    for (const Statue& statue : GetStatues(false)) {
        game.m_StoneSpriteInfos.push_back({.m_StoneFighterId = statue.id,
                                           .m_StoneFighterDefId = statue.kind,
                                           .m_X = ColumnOfCell(statue.place.number),
                                           .m_Y = RowOfCell(statue.place.number),
                                           .m_Level = statue.level});
    }
    std::string ground;
    for (const int weed : m_Weeds)
        ground += (ground.empty() ? "" : "_") + std::to_string(weed);
    game.m_pUserGroundInfo.Make().m_Ground = ground;
}

void Formation::ReadPage(const std::vector<PushStoneInfo>& page) {
    std::erase_if(m_Statues, [](const Statue& statue) { return statue.place.isStored; });
    for (int slot = 0; slot < std::min(int(page.size()), kSlots); ++slot) {
        const PushStoneInfo& info = page[slot];
        m_Statues.push_back(
            {info.m_StoneFighterId, info.m_StoneFighterDefId, info.m_Level, slot, {true, slot}});
    }
}

int Formation::GetState(int cell) const {
    return StatueAt({.number = cell}) ? GROUND_STATUE : m_Weeds.at(cell);
}

void Formation::ClearWeed(int cell) {
    if (int* weed = ElementAt(m_Weeds, cell)) *weed = GROUND_FREE;
}

std::vector<Formation::Statue> Formation::GetStatues(bool stored) const {
    std::vector<Statue> statues = m_Statues;
    std::erase_if(statues, [=](const Statue& statue) { return statue.place.isStored != stored; });
    return statues;
}

const Formation::Statue* Formation::StatueAt(Place place) const {
    return FindBy(m_Statues, &Statue::place, place);
}

std::optional<Formation::Place> Formation::FindFreeSlot() const {
    for (Place slot{.isStored = true}; slot.number < kSlots; ++slot.number) {
        if (!StatueAt(slot)) return slot;
    }
    return std::nullopt;
}

void Formation::Exchange(Place one, Place other) {
    const auto stays = [&](const Statue& statue) {
        return statue.place != one && statue.place != other;
    };
    if (one.isStored != other.isStored)
        std::stable_partition(m_Statues.begin(), m_Statues.end(), stays);
    for (Statue& statue : m_Statues) {
        if (!stays(statue)) statue.place = statue.place == one ? other : one;
    }
}

void Formation::Remove(Place place) {
    std::erase_if(m_Statues, [=](const Statue& statue) { return statue.place == place; });
}

}  // namespace ZR
