#include "server/rules/buildings.h"

#include <algorithm>
#include <cmath>
#include <iterator>

#include "server/rules/data.h"
#include "server/rules/player.h"

namespace server {

namespace {

struct Plan {
    const char* name;        // in data/buildings.json
    const char* levelLimit;  // in data/constants.json
    std::optional<Resource> yield = {};
};

// In the order of BuildingKind.
constexpr Plan plans[] = {
    {"headquarters", "zhongjunzhangLevelLimit"},
    {"lumberMill", "baimufangLevelLimit", Resource::Wood},
    {"hardwareShop", "wujinpuLevelLimit", Resource::Mineral},
    {"supplyCamp", "zizhongyingLevelLimit", Resource::Money},
    {"soulManor", "juxianzhuangLevelLimit"},
    {"weaponLibrary", "shenbingkuLevelLimit"},
};

const Json::Value& numbers(BuildingKind kind) {
    return sample("buildings")[plans[int(kind)].name];
}

// Prices, yields and the builders' rest grow with the square of the level.
int grown(BuildingKind kind, const char* action, const char* what, int level) {
    return std::max(1, int(std::lround(numbers(kind)[action][what].asDouble() * level * level)));
}

Resources yield(const PlayerState& player, BuildingKind kind) {
    Resources gain;
    gain[yieldOf(kind).value()] = yieldAt(kind, player.building(kind).level);
    return gain;
}

void payForYield(PlayerState& player, BuildingKind kind) {
    requireRoomFor(player, yield(player, kind));
    pay(player, {.gold = goldToCollectNow(player, kind)});
}

}  // namespace

int highestLevel(BuildingKind kind) {
    return constant(plans[int(kind)].levelLimit);
}

Resources upgradePrice(BuildingKind kind, int level, Payment payment) {
    const auto price = [=](const char* what) { return grown(kind, "upgrade", what, level); };
    if (payment == Payment::Gold) return {.gold = price("gold")};
    return {.money = price("money"), .wood = price("wood"), .mineral = price("mineral")};
}

void upgrade(PlayerState& player, BuildingKind kind, Payment payment, Time now) {
    Building& building = player.building(kind);
    if (building.upgradeRest.runs(now)) throw Refusal{Cooling};
    if (building.level >= highestLevel(kind)) throw Refusal{HighestLevel};
    pay(player, upgradePrice(kind, building.level, payment));
    building.upgradeRest.start(now, grown(kind, "upgrade", "seconds", building.level));
    ++building.level;
    endNeedlessRests(player);
}

void endNeedlessRests(PlayerState& player) {
    for (std::size_t kind = 0; kind < std::size(plans); ++kind) {
        Building& building = player.buildings[kind];
        if (building.level >= highestLevel(BuildingKind(kind))) building.upgradeRest.end();
    }
}

int showUpgradeRestGold(PlayerState& player, BuildingKind kind, Time now) {
    std::optional<int>& shown = player.building(kind).shownUpgradeRestGold;
    shown.reset();
    return shown.emplace(goldToEndUpgradeRest(player, kind, now));
}

int goldToEndUpgradeRest(const PlayerState& player, BuildingKind kind, Time now) {
    const Building& building = player.building(kind);
    if (!building.upgradeRest.runs(now)) return 0;
    // The library's screen shows one price in gold, for the upgrade and for the rest.
    if (kind == BuildingKind::WeaponLibrary)
        return upgradePrice(kind, building.level, Payment::Gold).gold;
    const int perGold = std::max(1, sample("buildings")["secondsPerGold"].asInt());
    return building.shownUpgradeRestGold.value_or((building.upgradeRest.left(now) + perGold - 1) /
                                                  perGold);
}

void endUpgradeRest(PlayerState& player, BuildingKind kind, Time now) {
    pay(player, {.gold = goldToEndUpgradeRest(player, kind, now)});
    player.building(kind).upgradeRest.end();
}

std::optional<Resource> yieldOf(BuildingKind kind) {
    return plans[int(kind)].yield;
}

int yieldAt(BuildingKind kind, int level) {
    return grown(kind, "collect", "amount", level);
}

void collect(PlayerState& player, BuildingKind kind, Time now) {
    Building& building = player.building(kind);
    if (building.collectRest.runs(now)) throw Refusal{NothingToCollect};
    earn(player, yield(player, kind));
    building.collectRest.start(now, numbers(kind)["collect"]["seconds"].asInt() * building.level);
    building.collected = now;
}

int showCollectGold(PlayerState& player, BuildingKind kind, Time now) {
    Building& building = player.building(kind);
    const Cooldown& rest = building.collectRest;
    const int whole = grown(kind, "collect", "gold", building.level);
    // The camp hands out a whole yield for it each time, however little of the rest is left.
    const bool isForPart = rest.runs(now) && kind != BuildingKind::SupplyCamp;
    return building.shownCollectGold.emplace(
        isForPart ? int(std::ceil(double(whole) * rest.left(now) / rest.seconds)) : whole);
}

int goldToCollectNow(const PlayerState& player, BuildingKind kind) {
    const Building& building = player.building(kind);
    return building.shownCollectGold.value_or(grown(kind, "collect", "gold", building.level));
}

void endCollectRest(PlayerState& player, BuildingKind kind, Time now) {
    Cooldown& rest = player.building(kind).collectRest;
    if (rest.runs(now)) payForYield(player, kind);
    rest.end();
}

void forceMoney(PlayerState& player, Time now) {
    // Else collecting costs nothing.
    if (!player.building(BuildingKind::SupplyCamp).collectRest.runs(now)) throw Refusal{BadRequest};
    payForYield(player, BuildingKind::SupplyCamp);
    earn(player, yield(player, BuildingKind::SupplyCamp));
    ++player.today.moneyForced;
}

int wallShare(BuildingKind kind, int level) {
    const Json::Value& share = numbers(kind)["wall"];
    return share["first"].asInt() + share["perLevel"].asInt() * (level - 1);
}

int wall(const PlayerState& player) {
    int sum = 0;
    for (std::size_t kind = 0; kind < std::size(plans); ++kind)
        sum += wallShare(BuildingKind(kind), player.buildings[kind].level);
    return sum;
}

}  // namespace server
