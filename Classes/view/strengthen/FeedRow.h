#pragma once

#include <string>
#include <vector>

#include "Classes/view/strengthen/PagedGrid.h"

namespace ZR {

// FeedRow is the four slots for the souls or statues that are about to be fed. They come from the
// grid, fill the slots from the left, and stay there while its pages turn.
class FeedRow {
  public:
    static constexpr int kSlots = 4;
    using SlotPlace = ink::Point (*)(ink::Size panel, int slot);

    FeedRow(PagedGrid& grid, SlotPlace slotPlace) : m_Grid(grid), m_SlotPlace(slotPlace) {}

    void Open(ink::Node& panel);  // empty
    // An item of the grid, from under the finger; nothing happens when the row is full.
    void Take(ink::Node& item, const std::string& id, ink::Point finger);
    void GiveBack();
    void Consume();  // the items vanish

    std::string GetIds() const;  // joined by "_"
    bool Holds(const std::string& id) const;
    bool IsAt(ink::Point inWindow) const;  // on a slot, filled or not

  private:
    struct Food {
        ink::Ref<ink::Node> item;
        std::string id;
    };

    ink::Point PlaceOf(int slot) const { return m_SlotPlace(m_pPanel->contentSize(), slot); }

    PagedGrid& m_Grid;
    const SlotPlace m_SlotPlace;
    ink::Ref<ink::Node> m_pPanel;
    std::vector<Food> m_Food;
};

}  // namespace ZR
