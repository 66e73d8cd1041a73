#pragma once

#include "Classes/dispatch/Purse.h"
#include "engine/label.h"

namespace ZR {

// Writes a price, green when the player has enough of that stock and else red.
inline void ShowPrice(ink::Label& label, int PlayerData::*stock, int price) {
    constexpr ink::Color kAffordable{0, 255, 0};
    label.setText(std::to_string(price));
    label.setColor(IsEnough(stock, price) ? kAffordable : ink::kRed);
}

}  // namespace ZR
