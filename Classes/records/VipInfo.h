#pragma once

namespace ZR {

inline constexpr int kHighestVipLevel = 12;

// VipInfo is how far paying has brought the player, as the VIP screen was last told.
struct VipInfo {
    int m_VipLevel = 0;
    int m_VipExp = 0;
    int m_ThisVipExp = 0;  // the experience at which this level began
    int m_NextVipExp = 0;  // and at which the next one begins
};

}  // namespace ZR
