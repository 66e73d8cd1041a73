// The screens of the buildings: a look at one, its upgrade, and collecting what it yields.

#include "server/rules/buildings.h"

#include <algorithm>
#include <string>

#include "server/features/replies.h"
#include "server/web/command.h"

namespace server {

namespace {

using enum BuildingKind;

// The keys for how much a building yields: now, and at the next level.
struct YieldKeys {
    const char* now;
    const char* next;
};

YieldKeys yieldKeys(BuildingKind kind) {
    if (kind == LumberMill) return {"getWood", "woodToNext"};
    if (kind == HardwareShop) return {"getMineral", "mineralToNext"};
    return {"getMoney", "moneyToNext"};
}

void tellCollectGold(Json::Value& data, Call& call, BuildingKind kind) {
    data["cdEndTimeOfReceivingNeedGold"] =
        std::to_string(showCollectGold(call.player(), kind, call.now()));
}

// What the replies to a look and to an upgrade have in common.
Json::Value report(Call& call, BuildingKind kind) {
    const Building& building = call.player().building(kind);
    const int level = building.level;
    const int next = std::min(level + 1, highestLevel(kind));
    const Resources materials = upgradePrice(kind, level, Payment::Materials);
    const int restGold = showUpgradeRestGold(call.player(), kind, call.now());
    Json::Value data;
    data["level"] = level;
    data["money"] = materials.money;
    data["wood"] = materials.wood;
    data["mineral"] = materials.mineral;
    data["needGold"] = upgradePrice(kind, level, Payment::Gold).gold;
    data["cdEndTimeOfLevelUp"] = leftText(building.upgradeRest, call.now());
    if (yieldOf(kind)) {
        data["cdEndTimeOfLevelUpNeedGold"] = std::to_string(restGold);
        data[yieldKeys(kind).now] = yieldAt(kind, level);
        data[yieldKeys(kind).next] = yieldAt(kind, next);
        tellCollectGold(data, call, kind);
    } else {
        data["cdEndTimeOfLevelUpNeedGold"] = restGold;
        data["wallEndurance"] = wallShare(kind, level);
        data["wallEnduranceToNext"] = wallShare(kind, next);
        data["wallHpAdded"] = wallShare(kind, next) - wallShare(kind, level);
    }
    return data;
}

template <BuildingKind kind>
Json::Value look(Call& call) {
    PlayerState& player = call.player();
    const Building& building = player.building(kind);
    Json::Value data = report(call, kind);
    data["cdMaxEndTimeOfLevelUp"] = lengthText(building.upgradeRest, call.now());
    if (!yieldOf(kind)) return data;
    data["cdEndTimeOfReceiving"] = leftText(building.collectRest, call.now());
    data["cdMaxEndTimeOfReceiving"] = lengthText(building.collectRest, call.now());
    return data;
}

template <BuildingKind kind>
Json::Value upgrade(Call& call) {
    upgrade(call.player(), kind, Payment::Materials, call.now());
    Json::Value data = report(call, kind);
    tellPurse(data, call.player(), {Resource::Money, Resource::Wood, Resource::Mineral});
    return data;
}

template <BuildingKind kind>
Json::Value upgradeForGold(Call& call) {
    upgrade(call.player(), kind, Payment::Gold, call.now());
    Json::Value data = report(call, kind);
    tellPurse(data, call.player(), {Resource::Gold});
    return data;
}

// The manor and the library share a panel, which reads every reply whole: a key that is left out
// would show as 0. It calls their whole share of the wall "added".
template <BuildingKind kind>
Json::Value lookAtPanel(Call& call) {
    Json::Value data = look<kind>(call);
    data["wallHpAdded"] = wallShare(kind, call.player().building(kind).level);
    return data;
}

template <BuildingKind kind, Payment payment>
Json::Value upgradeOnPanel(Call& call) {
    upgrade(call.player(), kind, payment, call.now());
    Json::Value data = lookAtPanel<kind>(call);
    tellPurse(data, call.player());
    return data;
}

// One of a building's rests, and the resource that has changed with it.
Json::Value restReply(Call& call, const char* key, const Cooldown& rest, Resource changed) {
    Json::Value data;
    data[key] = leftText(rest, call.now());
    tellPurse(data, call.player(), {changed});
    return data;
}

template <BuildingKind kind>
Json::Value endUpgradeRest(Call& call) {
    endUpgradeRest(call.player(), kind, call.now());
    return restReply(call, "cdEndTimeOfLevelUp", call.player().building(kind).upgradeRest,
                     Resource::Gold);
}

template <BuildingKind kind>
Json::Value collect(Call& call) {
    collect(call.player(), kind, call.now());
    Json::Value data = restReply(call, "cdEndTimeOfReceiving",
                                 call.player().building(kind).collectRest, yieldOf(kind).value());
    tellCollectGold(data, call, kind);
    return data;
}

template <BuildingKind kind>
Json::Value endCollectRest(Call& call) {
    endCollectRest(call.player(), kind, call.now());
    return restReply(call, "cdEndTimeOfReceiving", call.player().building(kind).collectRest,
                     Resource::Gold);
}

void tellForced(Json::Value& data, const PlayerState& player) {
    data["forceReceiveTimes"] = player.today.moneyForced;
    data["forcedGetNeedGold"] = goldToCollectNow(player, SupplyCamp);
}

Json::Value lookAtCamp(Call& call) {
    Json::Value data = look<SupplyCamp>(call);
    data["getMoneyToNext"] = data["moneyToNext"];
    data.removeMember("moneyToNext");
    data["received"] = int(call.player().building(SupplyCamp).collectRest.runs(call.now()));
    tellForced(data, call.player());
    return data;
}

Json::Value collectMoney(Call& call) {
    Json::Value data = collect<SupplyCamp>(call);
    data["received"] = 1;
    return data;
}

Json::Value collectMoneyByForce(Call& call) {
    forceMoney(call.player(), call.now());
    Json::Value data;
    tellForced(data, call.player());
    tellPurse(data, call.player(), {Resource::Money, Resource::Gold});
    return data;
}

const Commands commands{
    {"getZhongJunZhangInfo", look<Headquarters>},
    {"upgradeForZhongJunZhang", upgrade<Headquarters>},
    {"upgradeForZhongJunZhangGold", upgradeForGold<Headquarters>},
    {"clearCooling", endUpgradeRest<Headquarters>},

    {"getBaiMuFangInfo", look<LumberMill>},
    {"upgradeForBaiMuFang", upgrade<LumberMill>},
    {"upgradeForBaiMuFangGold", upgradeForGold<LumberMill>},
    {"clearCoolingForBaiMuFang", endUpgradeRest<LumberMill>},
    {"getWoodForBaiMuFang", collect<LumberMill>},
    {"clearCoolingGetWoodForBaiMuFang", endCollectRest<LumberMill>},

    {"getWuJinPuInfo", look<HardwareShop>},
    {"upgradeForWuJinPu", upgrade<HardwareShop>},
    {"upgradeForWuJinPuGold", upgradeForGold<HardwareShop>},
    {"clearCoolingForWuJinPu", endUpgradeRest<HardwareShop>},
    {"getMineralForWuJinPu", collect<HardwareShop>},
    {"clearCoolingGetMineralForWuJinPu", endCollectRest<HardwareShop>},

    {"getZiZhongYingInfo", lookAtCamp},
    {"upgradeForZiZhongYing", upgrade<SupplyCamp>},
    {"upgradeForZiZhongYingGold", upgradeForGold<SupplyCamp>},
    {"clearCoolingForZiZhongYing", endUpgradeRest<SupplyCamp>},
    {"getMoneyForZiZhongYing", collectMoney},
    {"forcedGetMoneyForZiZhongYing", collectMoneyByForce},

    {"getJuXianZhuangUpgradeInfo", lookAtPanel<SoulManor>},
    {"upgradeForJuXianZhuang", upgradeOnPanel<SoulManor, Payment::Materials>},
    {"upgradeForJuXianZhuangGold", upgradeOnPanel<SoulManor, Payment::Gold>},
    {"clearCoolingForJuXianZhuang", endUpgradeRest<SoulManor>},

    {"getShenBingKuUpgradeInfo", lookAtPanel<WeaponLibrary>},
    {"upgradeForShenBingKu", upgradeOnPanel<WeaponLibrary, Payment::Materials>},
    {"upgradeForShenBingKuGold", upgradeOnPanel<WeaponLibrary, Payment::Gold>},
    {"clearCoolingForShenBingKu", endUpgradeRest<WeaponLibrary>},
};

}  // namespace

}  // namespace server
