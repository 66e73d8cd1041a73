#pragma once

#include <string_view>
#include <vector>

#include "engine/sprite.h"

namespace ZR {

// What is on a cell of the defence ground: nothing, one of three weeds, or a statue.
enum GroundState {
    GROUND_FREE = 0,
    GROUND_WEED = 1,
    GROUND_STATUE = 4,
};

inline bool IsWeed(int state) {
    return state >= GROUND_WEED && state < GROUND_STATUE;
}

// The cells are numbered from 0 in reading order; columns and rows count from 1.
inline constexpr int kGroundColumns = 3;
inline constexpr int kGroundRows = 6;
inline constexpr int kGroundCells = kGroundRows * kGroundColumns;
inline int ColumnOfCell(int cell) {
    return cell % kGroundColumns + 1;
}
inline int RowOfCell(int cell) {
    return cell / kGroundColumns + 1;
}
inline int CellAt(int column, int row) {
    return (row - 1) * kGroundColumns + column - 1;
}
inline bool IsOnGround(int column, int row) {
    return column >= 1 && column <= kGroundColumns && row >= 1 && row <= kGroundRows;
}

// The states in a ground's text, "0_1_0...", by cell. Those beyond the last cell are left out.
std::vector<int> ReadGroundStates(std::string_view ground);

// The weed on a cell, for those who pull it out.
inline constexpr int TAG_GROUND_WEED = 99;

// GroundInfor is a cell of the defence ground as the home city shows it: the weed that covers it or
// nothing at all.
class GroundInfor : public ink::Sprite {
  public:
    static ink::Ref<GroundInfor> SpriteModelWithFile(int ground, int state);

    int m_GroundId = 0;
    int m_GroundState = GROUND_FREE;
};

}  // namespace ZR
