/*
 * Compares, raises and reads the player's stocks in the record that Game() holds. A stock is named
 * by a pointer to its member, so the same few functions serve gold, money, wood and mineral.
 */
#include "Classes/dispatch/Purse.h"

#include <algorithm>
#include <cstdint>

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"

namespace ZR {

PlayerData& GetPlayerData() {
    return Game().m_pPlayerData.Make();
}

bool IsEnough(int PlayerData::*stock, int price) {
    // As unsigned, a price of -1 becomes 4294967295, more than any stock can be.
    return static_cast<unsigned>(GetPlayerData().*stock) >= static_cast<unsigned>(price);
}

bool HasMaterials(int money, int wood, int mineral) {
    return IsEnough(&PlayerData::m_Money, money) && IsEnough(&PlayerData::m_Wood, wood) &&
           IsEnough(&PlayerData::m_Mineral, mineral);
}

bool CheckGold(int price) {
    const bool isEnough = IsEnough(&PlayerData::m_Gold, price);
    if (!isEnough) Post(EVENT_SHOW_PAY_MSG);
    return isEnough;
}

void Earn(int PlayerData::*stock, int amount) {
    constexpr std::int64_t kLargestStock = 999'999'999;
    int& owned = GetPlayerData().*stock;
    // Added in 64 bits, since two large ints could overflow before the cap applies: 999999990 and
    // 20 give 999999999.
    owned = static_cast<int>(std::min(std::int64_t{owned} + amount, kLargestStock));
}

void ReadPurse(const ink::Json& data, Fields<PlayerData> stocks) {
    ReadRecord(data, GetPlayerData(), stocks);
}

void ReadGoldLeft(const ink::Json& data) {
    if (data.has(kUserGold.key)) ReadPurse(data, {kUserGold});
}

}  // namespace ZR
