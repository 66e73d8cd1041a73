// The player's own figures, and stamina for gold.

#include "server/features/replies.h"
#include "server/features/soul_replies.h"
#include "server/rules/line_up.h"
#include "server/rules/player.h"
#include "server/rules/souls.h"
#include "server/rules/weapons.h"
#include "server/web/command.h"

namespace server {

namespace {

Json::Value getUserInfo(Call& call) {
    const PlayerState& player = call.player();
    Json::Value data;
    tellStrength(data, lineUpStrength(player));
    data["hpMax"] = staminaLimit(player);  // not the souls' health, here
    tellFigures(data, player);
    data["expToCurrent"] = experienceAt(player.level);
    data["expToNext"] = experienceAt(player.level + 1);

    data["soulNumber"] = int(player.souls.size());
    data["supportSoulNumber"] = int(soulsAt(player, Position::Aid).size());
    data["stonefighterNumber"] = int(player.statues.size());
    data["soulCollectionNumber"] = int(player.collection.size());
    data["soulDefNumber"] = int(soulKinds().size());
    data["userEquipmentNumber"] = int(player.weapons.size());
    data["soulEquipmentDefNumber"] = int(weaponIds().size());
    return data;
}

Json::Value getHpPrice(Call& call) {
    const StaminaOffer offer = staminaOffer(call.player());
    Json::Value data;
    data["goldPrice"] = offer.gold;
    data["addHpTimes"] = offer.bought;
    data["vipAddHpTimes"] = offer.allowed;
    return data;
}

Json::Value addHp(Call& call) {
    PlayerState& player = call.player();
    buyStamina(player);
    Json::Value data;
    data["gold"] = player.purse.gold;
    data["hpMax"] = staminaLimit(player);
    return data;
}

const Commands commands{
    {"getUserInfo", getUserInfo},
    {"getHpPrice", getHpPrice},
    {"addHp", addHp},
};

}  // namespace

}  // namespace server
