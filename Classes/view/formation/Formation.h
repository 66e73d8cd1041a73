#pragma once

#include <optional>
#include <string>
#include <vector>

#include "Classes/records/StoneStorage.h"

namespace ZR {

// Formation is what stands where while the formation screen is open: the statues on the cells of
// the ground and in the slots of the storage page shown, and the weeds. It knows nothing of nodes.
class Formation {
  public:
    static constexpr int kSlots = 25;  // of a page

    struct Place {
        bool isStored = false;
        int number = 0;  // of the slot or the cell
        bool operator==(const Place&) const = default;
    };
    struct Statue {
        std::string id;
        int kind = 0;
        int level = 0;
        int entry = 0;  // in the list that it was read from
        Place place = {};
    };

    // From the home city's records, and back into them. A statue without a cell is left out.
    void ReadGround();
    void WriteGround() const;
    void ReadPage(const std::vector<PushStoneInfo>& page);  // in place of the one before

    int GetCellCount() const { return int(m_Weeds.size()); }
    int GetState(int cell) const;  // a GroundState
    void ClearWeed(int cell);

    // In the order in which they came to the ground or the page.
    std::vector<Statue> GetStatues(bool stored) const;
    const Statue* StatueAt(Place place) const;  // holds until something moves
    std::optional<Place> FindFreeSlot() const;

    // Whichever of the two places has a statue gives it to the other.
    void Exchange(Place one, Place other);
    void Remove(Place place);

  private:
    std::vector<int> m_Weeds;  // by cell
    std::vector<Statue> m_Statues;
};

}  // namespace ZR
