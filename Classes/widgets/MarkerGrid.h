#pragma once

#include <array>
#include <string>

#include "engine/layout.h"

namespace ZR {

// MarkerGrid gives the places of a grid of heads or statues, row by row. The layout marks three of
// them: "<prefix>1" is the first, "<prefix>2" its neighbour and "<prefix>3" begins the second row.
class MarkerGrid {
  public:
    MarkerGrid(ink::Bindings& names, const std::string& prefix, int columns) : m_Columns(columns) {
        for (std::size_t i = 0; i < m_Markers.size(); ++i)
            names.member(prefix + std::to_string(i + 1), m_Markers[i]);
    }

    // Counted from 0, in the markers' parent.
    ink::Point PlaceOf(int index) const {
        const ink::Point first = m_Markers[0]->position();
        const int column = index % m_Columns;
        const int row = index / m_Columns;
        return {first.x + float(column) * (m_Markers[1]->position().x - first.x),
                first.y + float(row) * (m_Markers[2]->position().y - first.y)};
    }
    void MoveBy(ink::Point way) {
        for (const ink::Ref<ink::Node>& marker : m_Markers)
            marker->setPosition(marker->position() + way);
    }

  private:
    std::array<ink::Ref<ink::Node>, 3> m_Markers;
    int m_Columns;
};

}  // namespace ZR
