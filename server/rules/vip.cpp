/*
 * Turns paid yuan into gold and VIP experience, and experience into levels. A delivery ends in
 * gainVipExperience, which climbs level by level, pays each one's gold and queues it in the
 * player's state. The queue waits there until takeUntoldVipLevels empties it. Products and rates
 * come from the shop sample, the levels from rows of VipDecText.
 */
#include "server/rules/vip.h"

#include <algorithm>
#include <utility>

#include "server/rules/data.h"
#include "server/rules/player.h"

namespace server {

namespace {

// Of VipDecText.
enum Column { Exp = 2, StaminaPurchases, Gold, DailyMoney, DailyGold, DailyWood, DailyMineral };

// At least 1, because yuanToNextVipLevel divides by it.
int expPerYuan() {
    return std::max(1, sample("shop")["vipExpPerYuan"].asInt());
}

}  // namespace

const std::vector<Product>& products() {
    static const std::vector<Product> all = [] {
        const Json::Value& shop = sample("shop");
        std::vector<Product> read;
        for (const Json::Value& entry : shop["products"]) {
            const int yuan = entry["yuan"].asInt();
            read.push_back({entry["id"].asString(), yuan, yuan * shop["goldPerYuan"].asInt(),
                            entry["bonus"].asInt()});
        }
        return read;
    }();
    return all;
}

const Product* findProduct(const std::string& id) {
    const auto found = std::ranges::find(products(), id, &Product::id);
    return found == products().end() ? nullptr : &*found;
}

void deliver(PlayerState& player, const Product& product, int amount) {
    earn(player, {.gold = (product.gold + product.bonus) * amount});
    gainVipExperience(player, product.yuan * expPerYuan() * amount);
}

VipLevel vipLevel(int level) {
    if (level < 1)
        return {.staminaPurchases = sample("stamina")["purchasesWithoutVip"].asInt(), .daily = {}};
    // Row 0 holds level 1, and a level above the highest reads the highest's row.
    const Row& row = table("VipDecText").at(std::min(level, highestVipLevel) - 1);
    return {row.number(Exp),
            row.number(StaminaPurchases),
            row.number(Gold),
            {row.number(DailyMoney), row.number(DailyGold), row.number(DailyWood),
             row.number(DailyMineral)}};
}

int nextVipLevel(const PlayerState& player) {
    return std::min(player.vipLevel + 1, highestVipLevel);
}

// Rounds up to whole yuan: at 10 experience each, 95 lacking make (95 + 9) / 10 = 10. Experience
// past the goal counts as 0 lacking.
int yuanToNextVipLevel(const PlayerState& player) {
    const int lacking = std::max(0, vipLevel(nextVipLevel(player)).exp - player.vipExp);
    return (lacking + expPerYuan() - 1) / expPerYuan();
}

void gainVipExperience(PlayerState& player, int experience) {
    player.vipExp += experience;
    // One payment can pass several levels, each paying its own gold. At the highest the loop
    // stops, though experience still adds up.
    while (player.vipLevel < highestVipLevel &&
           player.vipExp >= vipLevel(player.vipLevel + 1).exp) {
        ++player.vipLevel;
        earn(player, {.gold = vipLevel(player.vipLevel).gold});
        player.untoldVipLevels.push_back(player.vipLevel);
    }
}

std::vector<int> takeUntoldVipLevels(PlayerState& player) {
    return std::exchange(player.untoldVipLevels, {});
}

}  // namespace server
