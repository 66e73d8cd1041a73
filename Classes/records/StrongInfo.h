#pragma once

namespace ZR {

// StrongInfo is the dragon bone that was last asked about: how it stands, and its next level.
struct StrongInfo {
    int m_Money = 0;  // the price of the next level
    int m_Level = 0;
    int m_Attack = 0;
    int m_Defense = 0;
    int m_HpMax = 0;
    int m_NextHpMax = 0;
};

}  // namespace ZR
