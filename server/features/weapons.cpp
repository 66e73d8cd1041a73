// The weapon library's collection. Its upgrades are in buildings.cpp.

#include "server/rules/weapons.h"

#include "server/rules/souls.h"
#include "server/web/command.h"

namespace server {

namespace {

// A weapon belongs to the kingdom of the soul that carries it.
Json::Value getShenBingKuInfo(Call& call) {
    const int grade = call.number("stars", 1, highestWeaponGrade);
    const int country = call.number("country", 1, countryCount);
    Json::Value data;
    Json::Value& all = data["soulEquipmentInfo"] = Json::arrayValue;
    Json::Value& owned = data["userEquipmentInfo"] = Json::arrayValue;
    for (const int weapon : weaponIds()) {
        if (soulKind(weapon).country != country) continue;
        Json::Value entry;
        entry["soulEquipmentDefId"] = weapon;
        all.append(entry);
        if (!ownsWeapon(call.player(), weapon, grade)) continue;
        entry["userId"] = call.player().userId;
        entry["type"] = country;
        entry["stars"] = grade;
        owned.append(entry);
    }
    return data;
}

Json::Value getShenBingKuEquipmentDetailInfo(Call& call) {
    const SoulKind& bearer = soulKind(call.number("soulEquipmentDefId"));
    const Values values = weaponValues(call.number("stars", 1, highestWeaponGrade));
    Json::Value data;
    data["attack"] = values.attack;
    data["defense"] = values.defense;
    data["type"] = bearer.country;
    data["soulName"] = bearer.nameKey;
    data["soulEquipmentName"] = "soulEquipmentName_" + std::to_string(bearer.id);
    data["soulEquipmentDescription"] = "soulEquipmentDescription_" + std::to_string(bearer.id);
    return data;
}

const Commands commands{
    {"getShenBingKuInfo", getShenBingKuInfo},
    {"getShenBingKuEquipmentDetailInfo", getShenBingKuEquipmentDetailInfo},
};

}  // namespace

}  // namespace server
