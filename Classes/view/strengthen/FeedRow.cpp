#include "Classes/view/strengthen/FeedRow.h"

#include "Classes/records/Find.h"

namespace ZR {

void FeedRow::Open(ink::Node& panel) {
    m_pPanel = &panel;
    Consume();
}

void FeedRow::Take(ink::Node& item, const std::string& id, ink::Point finger) {
    const int slot = int(m_Food.size());
    if (slot == kSlots) return;
    m_Food.push_back({&item, id});
    m_Grid.Drag(item, finger);
    m_Grid.Release(item);
    SlideInto(*m_pPanel, &item, PlaceOf(slot), PagedGrid::kBlockZ);
}

void FeedRow::GiveBack() {
    for (const Food& food : m_Food)
        m_Grid.PutBack(food.item);
    m_Food.clear();
}

void FeedRow::Consume() {
    for (const Food& food : m_Food)
        food.item->removeFromParent();
    m_Food.clear();
}

std::string FeedRow::GetIds() const {
    std::string ids;
    for (const Food& food : m_Food)
        ids += (ids.empty() ? "" : "_") + food.id;
    return ids;
}

bool FeedRow::Holds(const std::string& id) const {
    return FindBy(m_Food, &Food::id, id) != nullptr;
}

bool FeedRow::IsAt(ink::Point inWindow) const {
    constexpr ink::Size kHead{78, 78};
    for (int slot = 0; slot < kSlots; ++slot) {
        const ink::Rect box(PlaceOf(slot) - kHead.at({0.5f, 0.5f}), kHead);
        if (box.contains(m_pPanel->fromWindow(inWindow))) return true;
    }
    return false;
}

}  // namespace ZR
