/*
 * Builds the line-up's JSON from the player's stored souls, their stars in WuHunText and the base
 * values in the souls rules. Souls with an orderId above 0 are picked, and each is completed with
 * derived values. This is done on a copy, so the stored state stays as it is.
 */
#include "server/souls.h"

#include <cmath>
#include <map>

namespace server {

namespace {

Json::Value describe(const Json::Value& soul, int stars, const Json::Value& rules) {
    Json::Value data = soul;
    const int level = soul["level"].asInt();
    // Four stars give factor 1, and so does level 1. A base of 300 with 1 star at level 3 and
    // growth 0.1 makes 300 * 0.5 * 1.2 = 180.
    const double byStars = (2 + stars) / 6.0;
    const double byLevel = 1 + rules["growthPerLevel"].asDouble() * (level - 1);
    for (const char* value : {"hpMax", "attackMin", "attackMax", "defenseMin", "defenseMax"})
        data[value] = int(std::lround(rules[value].asInt() * byStars * byLevel));
    for (const char* value : {"block", "dodge", "criticalHit"})
        data[value] = int(std::lround(rules[value].asInt() * byStars));
    data["position"] = soul["orderId"].asInt() > 0 ? 1 : 0;
    data["stars"] = stars;
    data["nextLevelExp"] = rules["expPerLevel"].asInt() * level;
    data["maxWeaponStar"] = stars;
    return data;
}

}  // namespace

Json::Value lineUp(Call& call) {
    std::map<int, int> stars;
    for (const Data::Row& row : call.data().table("WuHunText"))
        stars[std::stoi(row[0])] = std::stoi(row[6]);
    const Json::Value rules = call.data().sample("souls");
    Json::Value souls(Json::arrayValue);
    for (const Json::Value& soul : call.player()["souls"]) {
        // A kind absent from the table reads as 0 stars.
        if (soul["orderId"].asInt() > 0)
            souls.append(describe(soul, stars[soul["soulDefId"].asInt()], rules));
    }
    return souls;
}

}  // namespace server
