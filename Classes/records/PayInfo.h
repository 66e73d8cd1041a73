#pragma once

#include <string>

namespace ZR {

// PayInfo is an amount of gold that can be bought for real money.
struct PayInfo {
    std::string m_ProductDefId;
    std::string m_Identifier;
    int m_Gold = 0;
    int m_OriginalPrice = 0;  // in yuan, as shown
    int m_Price = 0;          // as handed to the payment platform
    int m_Bonus = 0;          // gold given on top
};

}  // namespace ZR
