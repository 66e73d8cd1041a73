#pragma once

#include <array>
#include <vector>

#include "engine/layout.h"
#include "engine/sprite.h"

namespace ZR {

// HeadRow is the five souls that each of the gauntlet's screens shows, as heads with their names at
// the layout's places m_pSoulPoint1 to m_pSoulPoint5.
class HeadRow {
  public:
    enum class Side { Enemy, Player };  // their names differ in colour and place

    explicit HeadRow(ink::Bindings& names);

    // Beside the places, instead of those shown before. A sixth soul is left out.
    void Show(ink::Node& parent, const std::vector<int>& soulDefIds, Side side);

  private:
    std::array<ink::Ref<ink::Sprite>, 5> m_Places;
    ink::Ref<ink::Node> m_pHeads;
};

}  // namespace ZR
