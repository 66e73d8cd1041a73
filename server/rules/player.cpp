/*
 * Keeps a player's figures within their bounds and moves them on with time. catchUp has to come
 * first: it sets the day, cuts waits and grows stamina, and paying and buying then read these
 * figures without a look at the clock. Purse functions walk through one table, `currencies`, and
 * so treat the four resources alike. A Refusal may come when part of a change is already made.
 */
#include "server/rules/player.h"

#include <algorithm>
#include <utility>

#include "engine/utf8.h"
#include "server/rules/bones.h"
#include "server/rules/buildings.h"
#include "server/rules/data.h"
#include "server/rules/gauntlet.h"
#include "server/rules/vip.h"

namespace server {

namespace {

constexpr int highestPlayerLevel = 99;
constexpr std::int64_t largestStock = 999'999'999;
constexpr std::size_t longestName = 28;  // bytes, for the seven characters that the game takes

struct Currency {
    int Resources::*stock;
    Code shortage;
};

// In the order of Resource.
constexpr Currency currencies[] = {{&Resources::money, TooLittleMoney},
                                   {&Resources::gold, TooLittleGold},
                                   {&Resources::wood, TooLittleWood},
                                   {&Resources::mineral, TooLittleMineral}};

// Summed in 64 bits, as the sum of two ints may overflow: 999,999,990 and 20 more stop at
// 999,999,999, and a loss stops at 0.
void add(int& stock, int amount) {
    stock = int(std::clamp<std::int64_t>(std::int64_t(stock) + amount, 0, largestStock));
}

int secondsPerStamina() {
    // At least 1, because growStamina divides by it.
    return std::max(1, constant("autoRecoverHpTime"));
}

// Once a clock that was wrong is put right, the player finds his day as he left it.
void beginDay(PlayerState& player, const std::string& date) {
    // When the clock jumps from day A to day B, A moves to dayBefore; when it jumps back, the swap
    // returns A with its counts. Any other date starts with empty counts.
    std::swap(player.today, player.dayBefore);
    if (player.today.date != date) player.today = {};
    player.today.date = date;
    beginDay(player.gauntlet);
}

// A wait that ends later than it can was begun while the machine's clock was ahead: it begins now.
// Nothing else is cut that lies ahead. It may well be now that the clock is wrong, and the player
// would lose what he has.
void boundWaits(PlayerState& player, Time now) {
    const auto bound = [now](Cooldown& wait) {
        // With 600 seconds to wait, an end 5000 seconds ahead becomes now + 600; an end already
        // past stays.
        wait.ends = std::min(wait.ends, now + wait.seconds);
    };
    for (Building& building : player.buildings) {
        bound(building.upgradeRest);
        bound(building.collectRest);
    }
    bound(player.cauldron.rest);
    bound(player.worship.rest);
}

void growStamina(PlayerState& player, Time now) {
    Stamina& stamina = player.stamina;
    // 0 means that no wait is running, as after fillStamina. The first catchUp after stamina is
    // spent starts one.
    if (stamina.since == 0 || stamina.since > now) stamina.since = now;
    const Time grown = (now - stamina.since) / secondsPerStamina();
    // Moves on by whole waits only, so that the remainder counts towards the next point: at 300
    // seconds a point, 700 seconds give 2 points and leave 100.
    stamina.since += grown * secondsPerStamina();
    // Cut before the cast, as the points of a long absence might not fit into an int.
    gainStamina(player, int(std::min<Time>(grown, staminaLimit(player))));
}

}  // namespace

int& Resources::operator[](Resource resource) {
    return this->*currencies[int(resource)].stock;
}

int Resources::operator[](Resource resource) const {
    return this->*currencies[int(resource)].stock;
}

void catchUp(PlayerState& player, Time now) {
    if (const std::string date = dateOf(now); player.today.date != date) beginDay(player, date);
    boundWaits(player, now);
    endNeedlessRests(player);
    growStamina(player, now);
    openDueBalls(player);
}

void chooseRole(PlayerState& player, int avatar, const std::string& name) {
    if (avatar < 1 || avatar > avatarCount) throw Refusal{BadRequest};
    if (name.size() > longestName || !ink::isReadable(name)) throw Refusal{BadName};
    if (player.avatar != 0) return;
    player.avatar = avatar;
    player.name = name;
}

bool canPay(const PlayerState& player, const Resources& price) {
    return std::ranges::all_of(currencies, [&](const Currency& currency) {
        return player.purse.*currency.stock >= price.*currency.stock;
    });
}

void pay(PlayerState& player, const Resources& price) {
    for (const auto& [stock, shortage] : currencies) {
        // A negative price would add to the purse.
        if (price.*stock < 0) throw Refusal{BadRequest};
        // This may throw when earlier currencies are already taken, so the changed player must be
        // dropped after a Refusal.
        if (player.purse.*stock < price.*stock) throw Refusal{shortage};
        player.purse.*stock -= price.*stock;
    }
}

void earn(PlayerState& player, const Resources& gain) {
    for (const Currency& currency : currencies)
        add(player.purse.*currency.stock, gain.*currency.stock);
}

void requireRoomFor(const PlayerState& player, const Resources& gain) {
    for (const Currency& currency : currencies) {
        const int amount = gain.*currency.stock;
        // Subtracts from the limit, as adding to the stock could overflow. A resource that isn't
        // gained may be full.
        if (amount > 0 && player.purse.*currency.stock > largestStock - amount)
            throw Refusal{AlreadyFull};
    }
}

int staminaLimit(const PlayerState& player) {
    return entryOrLast(sample("stamina")["limitByVipLevel"], player.vipLevel).asInt();
}

int secondsToNextStamina(const PlayerState& player, Time now) {
    // The game counts on from here once stamina is spent: from 0 it would add a point at once.
    if (player.stamina.points >= staminaLimit(player)) return secondsPerStamina();
    const Time since = player.stamina.since;
    // After catchUp less than one wait has passed, so the result is at least 1.
    return secondsPerStamina() - (since == 0 ? 0 : int(now - since));
}

void requireStamina(const PlayerState& player, int points) {
    if (player.stamina.points < points) throw Refusal{TooLittleStamina};
}

void payStamina(PlayerState& player, int points) {
    requireStamina(player, points);
    player.stamina.points -= points;
}

void gainStamina(PlayerState& player, int points) {
    add(player.stamina.points, points);
    if (player.stamina.points >= staminaLimit(player)) fillStamina(player);
}

void fillStamina(PlayerState& player) {
    player.stamina = {.points = staminaLimit(player)};
}

StaminaOffer staminaOffer(const PlayerState& player) {
    const int bought = player.today.staminaBought;
    return {entryOrLast(sample("stamina")["prices"], bought).asInt(), bought,
            vipLevel(player.vipLevel).staminaPurchases};
}

void buyStamina(PlayerState& player) {
    if (player.stamina.points >= staminaLimit(player)) throw Refusal{AlreadyFull};
    // Read before useDaily raises the count, or the price would be that of the next purchase.
    const StaminaOffer offer = staminaOffer(player);
    useDaily(player.today.staminaBought, offer.allowed);
    pay(player, {.gold = offer.gold});
    fillStamina(player);
}

bool gainExperience(PlayerState& player, int experience) {
    const int before = player.level;
    add(player.exp, experience);
    // Stops at 485,100, where level 99 begins. Level 100 would need 495,000, so the loop below
    // can't pass 99.
    player.exp = std::min(player.exp, experienceAt(highestPlayerLevel));
    // One gain may bring several levels: 320 experience takes level 1 to level 3, which begins at
    // 300, while level 4 needs 600.
    while (player.exp >= experienceAt(player.level + 1))
        ++player.level;
    if (player.level == before) return false;
    fillStamina(player);
    openDueBalls(player);
    return true;
}

void requireLevel(const PlayerState& player, int level) {
    if (player.level < level) throw Refusal{LevelTooLow};
}

void useDaily(int& used, int allowed) {
    if (used >= allowed) throw Refusal{DailyLimit};
    ++used;
}

}  // namespace server
