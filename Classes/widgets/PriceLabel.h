#pragma once

#include "Classes/dispatch/Purse.h"
#include "engine/label.h"

namespace ZR {

// Green when the player has enough of that stock, and else red.
inline ink::Color GetPriceColor(int PlayerData::*stock, int price) {
    constexpr ink::Color kAffordable{0, 255, 0};
    return IsEnough(stock, price) ? kAffordable : ink::kRed;
}

inline void ShowPrice(ink::Label& label, int PlayerData::*stock, int price) {
    label.setText(std::to_string(price));
    label.setColor(GetPriceColor(stock, price));
}

}  // namespace ZR
