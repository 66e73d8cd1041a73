// The player's own figures, and stamina for gold.

#include <algorithm>

#include "server/command.h"
#include "server/souls.h"

namespace server {

namespace {

Json::Value getUserInfo(Call& call) {
    Player& player = call.player();
    const Json::Value souls = lineUp(call);
    Json::Value data = player["statistics"];
    data["soulNumber"] = int(player["souls"].size());
    for (const char* value :
         {"attackMin", "attackMax", "defenseMin", "defenseMax", "block", "dodge", "criticalHit"}) {
        int sum = 0;
        for (const Json::Value& soul : souls)
            sum += soul[value].asInt();
        data[value] = sum;
    }
    data["soulDefNumber"] = int(call.data().table("WuHunText").size());
    data["soulEquipmentDefNumber"] = int(call.data().table("EquipmentText").size());
    player.tellFigures(data);
    const int level = player["level"].asInt();
    data["expToCurrent"] = Player::experienceAt(level);
    data["expToNext"] = Player::experienceAt(level + 1);
    const Player::Stamina stamina = player.stamina();
    data["hp"] = stamina.points;
    data["hpMax"] = stamina.limit;
    return data;
}

// Each purchase of a day costs more than the one before; the VIP level says how many there are.
struct Offer {
    int price;
    int bought;
    int allowed;
};

Offer staminaOffer(Call& call) {
    const Json::Value rules = call.data().sample("stamina");
    const int bought = call.player().today("addHp").asInt();
    const int vipLevel = call.player()["vipLevel"].asInt();
    const Json::Value& prices = rules["prices"];
    const Json::Value& allowed = rules["timesByVipLevel"];
    return {prices[std::min<int>(bought, int(prices.size()) - 1)].asInt(), bought,
            allowed[std::min<int>(vipLevel, int(allowed.size()) - 1)].asInt()};
}

Json::Value getHpPrice(Call& call) {
    const Offer offer = staminaOffer(call);
    Json::Value data;
    data["goldPrice"] = offer.price;
    data["addHpTimes"] = offer.bought;
    data["vipAddHpTimes"] = offer.allowed;
    return data;
}

Json::Value addHp(Call& call) {
    const Offer offer = staminaOffer(call);
    if (offer.bought >= offer.allowed) throw Refusal{DailyLimit};
    Player& player = call.player();
    player.pay(Resource::Gold, offer.price);
    player.today("addHp") = offer.bought + 1;
    player.setStamina(player.stamina().limit);
    Json::Value data;
    data["gold"] = player.purse(Resource::Gold);
    data["hpMax"] = player.stamina().limit;
    return data;
}

const Commands commands{
    {"getUserInfo", getUserInfo},
    {"getHpPrice", getHpPrice},
    {"addHp", addHp},
};

}  // namespace

}  // namespace server
