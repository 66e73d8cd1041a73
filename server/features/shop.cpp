// The shop: what can be topped up, the VIP level, card packs, and copper for gold. The payment
// itself goes to the publisher's billing server (web/platform.cpp).

#include "server/rules/shop.h"

#include "server/features/replies.h"
#include "server/rules/player.h"
#include "server/rules/vip.h"
#include "server/rules/weapons.h"
#include "server/web/command.h"

namespace server {

namespace {

// --- Top-up and VIP -----------------------------------------------------------------------------

Json::Value productReply(const Product& product) {
    Json::Value data;
    data["productDefId"] = data["identifier"] = product.id;
    data["gold"] = product.gold;
    data["originalPrice"] = data["price"] = product.yuan;
    data["bonus"] = product.bonus;
    return data;
}

Json::Value getPayMentPage(Call& call) {
    Json::Value data;
    data["productDefInfo"] = listOf(products(), productReply);
    data["vipInfo"]["needRMB"] = yuanToNextVipLevel(call.player());
    data["vipInfo"]["vipNextLevel"] = nextVipLevel(call.player());
    // The page is asked for anew after a payment, wherever the player is.
    tellPurse(data, call.player(), {Resource::Gold});
    data["vipLevel"] = call.player().vipLevel;
    data["hpMax"] = staminaLimit(call.player());  // the level raises it
    return data;
}

Json::Value payMentByThirdParty(Call& call) {
    if (!findProduct(call.text("productId"))) throw Refusal{BadRequest};
    Json::Value data;
    data["orderId"] = std::to_string(call.player().userId) + "-" + std::to_string(call.now());
    return data;
}

Json::Value getVipInfo(Call& call) {
    const PlayerState& player = call.player();
    Json::Value data;
    data["vipLevel"] = player.vipLevel;
    data["vipExp"] = player.vipExp;
    data["thisVipExp"] = vipLevel(player.vipLevel).exp;
    data["nextVipExp"] = vipLevel(nextVipLevel(player)).exp;
    return data;
}

// --- Card packs ---------------------------------------------------------------------------------

Json::Value getCardPackInfo(Call& call) {
    const PlayerState& player = call.player();
    Json::Value data;
    for (const CardPack kind : cardPackKinds) {
        const auto tell = [&](const char* list, const char* key, int value) -> Json::Value& {
            Json::Value entry;
            entry["cardPackDefId"] = int(kind);
            entry[key] = value;
            return data[list].append(entry);
        };
        tell("cardPackInfo", "amount", packsOf(player, kind))["cardPackId"] =
            std::to_string(int(kind));
        tell("cardPackDefInfo", "goldPrice", packPrice(kind));
        tell("vipCardPackReward", "amount", dailyPacks(player, kind));
    }
    return data;
}

Json::Value buyCardPack(Call& call) {
    const CardPack kind = cardPackKind(call.number("cardPackDefId"));
    buyPacks(call.player(), kind, PackOffer(call.number("type", 1, 2)));
    Json::Value data;
    tellPurse(data, call.player(), {Resource::Gold});
    data["amount"] = packsOf(call.player(), kind);
    return data;
}

Json::Value cardPackReward(Call& call) {
    const CardPack kind = cardPackKind(call.number("cardPackDefId"));
    return listOf(openPack(call.player(), kind, call.dice()), [&](const DrawnCard& card) {
        const Values values = weaponValues(card.grade);
        Json::Value data;
        data["cardPackDefId"] = int(kind);
        data["soulEquipmentDefId"] = data["soulDefId"] = card.weapon;
        data["status"] = card.isNew;
        data["stars"] = card.grade;
        data["attack"] = values.attack;
        data["defense"] = values.defense;
        data["money"] = card.instead.money;
        data["wood"] = card.instead.wood;
        data["mineral"] = card.instead.mineral;
        return data;
    });
}

// --- Copper for gold ----------------------------------------------------------------------------

Json::Value moneyExchangeInit(Call&) {
    return listOf(exchangeOffers(), [](const Resources& offer) {
        Json::Value data;
        data["money"] = std::to_string(offer.money);
        data["goldPrice"] = std::to_string(offer.gold);
        return data;
    });
}

Json::Value runMoneyExchange(Call& call) {
    exchangeGold(call.player(), call.number("moneyExchangeDefId"));
    Json::Value data;
    tellPurse(data, call.player(), {Resource::Money, Resource::Gold});
    return data;
}

const Commands commands{
    {"getPayMentPage", getPayMentPage},
    {"payMentByThirdParty", payMentByThirdParty},
    {"getVipInfo", getVipInfo},
    {"getCardPackInfo", getCardPackInfo},
    {"buyCardPack", buyCardPack},
    {"cardPackReward", cardPackReward},
    {"moneyExchangeInit", moneyExchangeInit},
    {"runMoneyExchange", runMoneyExchange},
};

}  // namespace

}  // namespace server
