#pragma once

#include <string>

namespace ZR {

// The soul collection book, one kingdom at a time: its entries, and those that the player owns.

struct SoulDefInfo {
    int m_SoulDefId = 0;
};

struct UserSoulDefInfo {
    std::string m_Souls;  // definition ids joined by "_"
};

}  // namespace ZR
