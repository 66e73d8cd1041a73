// The four buildings with a screen of their own: headquarters, lumber mill, hardware shop and
// supply camp. All can be upgraded; all but the headquarters yield something from time to time.

#include <algorithm>
#include <utility>

#include "server/command.h"
#include "server/cooldown.h"

namespace server {

namespace {

struct Kind {
    const char* name;        // in the player's state and in data/buildings.json
    const char* levelLimit;  // in data/constants.json
    // What it yields, and the keys for how much: now, and at the next level.
    Resource resource = Resource::Gold;
    const char* yield = nullptr;
    const char* nextYield = nullptr;
};

constexpr Kind headquarters{"headquarters", "zhongjunzhangLevelLimit"};
constexpr Kind lumberMill{"lumberMill", "baimufangLevelLimit", Resource::Wood, "getWood",
                          "woodToNext"};
constexpr Kind hardwareShop{"hardwareShop", "wujinpuLevelLimit", Resource::Mineral, "getMineral",
                            "mineralToNext"};
constexpr Kind supplyCamp{"supplyCamp", "zizhongyingLevelLimit", Resource::Money, "getMoney",
                          "moneyToNext"};

// A building of the player who asks, with its prices at its present level.
struct Building {
    Building(Call& call, const Kind& kind)
        : kind(kind),
          player(call.player()),
          state(player[kind.name]),
          rules(call.data().sample("buildings")),
          levelLimit(call.data().sample("constants")[kind.levelLimit].asInt()),
          upgradeRest(state["upgrade"], call.now()),
          collectRest(state["collect"], call.now()) {}

    int level() const { return state["level"].asInt(); }
    int nextLevel() const { return std::min(level() + 1, levelLimit); }
    // "upgrade" or "collect": amounts and prices by data/buildings.json.
    int price(const char* action, const char* what) const { return priceAt(level(), action, what); }
    int priceAt(int level, const char* action, const char* what) const {
        return rules[kind.name][action][what].asInt() * level * level;
    }
    int wall(int level) const {
        const Json::Value& wall = rules[kind.name]["wall"];
        return wall["first"].asInt() + wall["perLevel"].asInt() * (level - 1);
    }
    int goldToEndUpgradeRest() const {
        const int perGold = std::max(1, rules["secondsPerGold"].asInt());
        return (upgradeRest.length() + perGold - 1) / perGold;
    }
    // The screen learns this price only when it opens. Even if upgrades follow, nobody pays
    // another one than is shown.
    int goldToCollectNow() const {
        return state.get("collectGold", price("collect", "gold")).asInt();
    }

    // What the replies to a look and to an upgrade have in common.
    Json::Value report() const {
        Json::Value data;
        data["level"] = level();
        for (const char* material : {"money", "wood", "mineral"})
            data[material] = price("upgrade", material);
        data["needGold"] = price("upgrade", "gold");
        data["cdEndTimeOfLevelUp"] = upgradeRest.leftText();
        if (kind.yield) {
            data["cdEndTimeOfLevelUpNeedGold"] = std::to_string(goldToEndUpgradeRest());
            data[kind.yield] = price("collect", "amount");
            data[kind.nextYield] = priceAt(nextLevel(), "collect", "amount");
        } else {
            data["cdEndTimeOfLevelUpNeedGold"] = goldToEndUpgradeRest();
            data["wallEndurance"] = wall(level());
            data["wallEnduranceToNext"] = wall(nextLevel());
            data["wallHpAdded"] = wall(nextLevel()) - wall(level());
        }
        return data;
    }

    const Kind& kind;
    Player& player;
    Json::Value& state;
    const Json::Value rules;
    const int levelLimit;
    Cooldown upgradeRest;
    Cooldown collectRest;
};

void tellPurse(Json::Value& data, Player& player, std::initializer_list<Resource> resources) {
    static constexpr const char* keys[] = {"userGold", "userMoney", "userWood", "userMineral"};
    for (const Resource resource : resources)
        data[keys[int(resource)]] = player.purse(resource);
}

template <const Kind& kind>
Json::Value look(Call& call) {
    const Building building(call, kind);
    Json::Value data = building.report();
    data["cdMaxEndTimeOfLevelUp"] = building.upgradeRest.lengthText();
    if (!kind.yield) return data;
    data["cdEndTimeOfReceiving"] = building.collectRest.leftText();
    data["cdMaxEndTimeOfReceiving"] = building.collectRest.lengthText();
    building.state["collectGold"] = building.price("collect", "gold");
    data["cdEndTimeOfReceivingNeedGold"] = std::to_string(building.goldToCollectNow());
    return data;
}

// The next level counts at once; then the builders rest. The price is that of the old level.
template <const Kind& kind>
Json::Value upgrade(Call& call, std::initializer_list<std::pair<Resource, const char*>> price) {
    Building building(call, kind);
    if (building.upgradeRest.left() > 0) throw Refusal{Cooling};
    if (building.level() >= building.levelLimit) throw Refusal{HighestLevel};
    for (const auto& [resource, amount] : price)
        building.player.pay(resource, building.price("upgrade", amount));
    building.upgradeRest.start(building.price("upgrade", "seconds"));
    building.state["level"] = building.level() + 1;
    Json::Value data = building.report();
    for (const auto& [resource, amount] : price)
        tellPurse(data, building.player, {resource});
    return data;
}

template <const Kind& kind>
Json::Value upgrade(Call& call) {
    return upgrade<kind>(
        call,
        {{Resource::Money, "money"}, {Resource::Wood, "wood"}, {Resource::Mineral, "mineral"}});
}

template <const Kind& kind>
Json::Value upgradeForGold(Call& call) {
    return upgrade<kind>(call, {{Resource::Gold, "gold"}});
}

// A rest that has just run out by itself costs nothing.
template <const Kind& kind>
Json::Value endUpgradeRest(Call& call) {
    Building building(call, kind);
    building.player.pay(Resource::Gold, building.goldToEndUpgradeRest());
    building.upgradeRest.end();
    Json::Value data;
    data["cdEndTimeOfLevelUp"] = building.upgradeRest.leftText();
    tellPurse(data, building.player, {Resource::Gold});
    return data;
}

template <const Kind& kind>
Json::Value collect(Call& call) {
    Building building(call, kind);
    if (building.collectRest.left() > 0) throw Refusal{NothingToCollect};
    building.player.earn(kind.resource, building.price("collect", "amount"));
    const Json::Value& rules = building.rules[kind.name]["collect"];
    building.collectRest.start(rules["seconds"].asInt() * building.level());
    building.state["collected"] = Json::Int64(call.now());
    Json::Value data;
    data["cdEndTimeOfReceiving"] = building.collectRest.leftText();
    tellPurse(data, building.player, {kind.resource});
    return data;
}

template <const Kind& kind>
Json::Value endCollectRest(Call& call) {
    Building building(call, kind);
    if (building.collectRest.left() > 0)
        building.player.pay(Resource::Gold, building.goldToCollectNow());
    building.collectRest.end();
    Json::Value data;
    data["cdEndTimeOfReceiving"] = building.collectRest.leftText();
    tellPurse(data, building.player, {Resource::Gold});
    return data;
}

// The camp hands out copper for gold, as often as one likes, while its rest goes on.
void tellForced(Json::Value& data, const Building& camp) {
    data["forceReceiveTimes"] = camp.player.today("forcedMoney").asInt();
    data["forcedGetNeedGold"] = camp.goldToCollectNow();
}

Json::Value lookAtCamp(Call& call) {
    Json::Value data = look<supplyCamp>(call);
    data["getMoneyToNext"] = data["moneyToNext"];
    data.removeMember("moneyToNext");
    // 1 would keep the collect button dead when the countdown ends before the player's eyes.
    data["received"] = 0;
    tellForced(data, Building(call, supplyCamp));
    return data;
}

Json::Value collectMoney(Call& call) {
    Json::Value data = collect<supplyCamp>(call);
    data["received"] = 0;
    return data;
}

Json::Value forceMoney(Call& call) {
    Building camp(call, supplyCamp);
    camp.player.pay(Resource::Gold, camp.goldToCollectNow());
    camp.player.earn(Resource::Money, camp.price("collect", "amount"));
    Json::Value& times = camp.player.today("forcedMoney");
    times = times.asInt() + 1;
    Json::Value data;
    tellForced(data, camp);
    tellPurse(data, camp.player, {Resource::Money, Resource::Gold});
    return data;
}

const Commands commands{
    {"getZhongJunZhangInfo", look<headquarters>},
    {"upgradeForZhongJunZhang", upgrade<headquarters>},
    {"upgradeForZhongJunZhangGold", upgradeForGold<headquarters>},
    {"clearCooling", endUpgradeRest<headquarters>},

    {"getBaiMuFangInfo", look<lumberMill>},
    {"upgradeForBaiMuFang", upgrade<lumberMill>},
    {"upgradeForBaiMuFangGold", upgradeForGold<lumberMill>},
    {"clearCoolingForBaiMuFang", endUpgradeRest<lumberMill>},
    {"getWoodForBaiMuFang", collect<lumberMill>},
    {"clearCoolingGetWoodForBaiMuFang", endCollectRest<lumberMill>},

    {"getWuJinPuInfo", look<hardwareShop>},
    {"upgradeForWuJinPu", upgrade<hardwareShop>},
    {"upgradeForWuJinPuGold", upgradeForGold<hardwareShop>},
    {"clearCoolingForWuJinPu", endUpgradeRest<hardwareShop>},
    {"getMineralForWuJinPu", collect<hardwareShop>},
    {"clearCoolingGetMineralForWuJinPu", endCollectRest<hardwareShop>},

    {"getZiZhongYingInfo", lookAtCamp},
    {"upgradeForZiZhongYing", upgrade<supplyCamp>},
    {"upgradeForZiZhongYingGold", upgradeForGold<supplyCamp>},
    {"clearCoolingForZiZhongYing", endUpgradeRest<supplyCamp>},
    {"getMoneyForZiZhongYing", collectMoney},
    {"forcedGetMoneyForZiZhongYing", forceMoney},
};

}  // namespace

}  // namespace server
