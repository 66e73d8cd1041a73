#pragma once

// Gold for real money, and the VIP levels that paying reaches. The levels stand in the game's table
// VipDecText, beside the texts that promise them.

#include <string>
#include <vector>

#include "server/rules/state.h"

namespace server {

struct Product {
    std::string id;
    int yuan;
    int gold;
    int bonus;  // gold on top
};

const std::vector<Product>& products();             // dearest first
const Product* findProduct(const std::string& id);  // null for an unknown one
// It is paid: gold, bonus and VIP experience.
void deliver(PlayerState& player, const Product& product, int amount = 1);

inline constexpr int highestVipLevel = 12;

struct VipLevel {
    int exp = 0;  // at which it begins
    int staminaPurchases = 0;
    int gold = 0;     // given once, on reaching it
    Resources daily;  // for each day's first visit
};

VipLevel vipLevel(int level);                 // 0 is the player who hasn't paid
int nextVipLevel(const PlayerState& player);  // the highest is its own next
int yuanToNextVipLevel(const PlayerState& player);

// Each level reached pays its gold at once, and waits to be told.
void gainVipExperience(PlayerState& player, int experience);
// The levels reached since this was last asked, lowest first.
std::vector<int> takeUntoldVipLevels(PlayerState& player);

}  // namespace server
