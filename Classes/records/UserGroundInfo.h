#pragma once

#include <string>

namespace ZR {

// UserGroundInfo is a defence ground: the states of its cells joined by "_", three to a row. 0 is
// clear; above it stands a weed of that kind.
struct UserGroundInfo {
    std::string m_Ground;
};

// GroundTrash is the weed that the player is about to clear from the ground.
struct GroundTrash {
    int m_GroundTrashDefId = 0;
    int m_MoneyPrice = 0;
};

}  // namespace ZR
