// Login prizes and promotion codes. The VIP gifts come with the home reply.

#include "server/rules/gifts.h"

#include "server/features/replies.h"
#include "server/web/command.h"

namespace server {

namespace {

// The server knows which day it has shown, whatever "days" says.
Json::Value loginTaskReward(Call& call) {
    return listOf(Rewards{claimLoginPrize(call.player())}, rewardReply);
}

Json::Value getPromotionCodeEventDef(Call& call) {
    return listOf(promotions(), [&](const Promotion& promotion) {
        Json::Value data;
        data["promotionCodeEventDefId"] = promotion.id;
        data["isComplete"] = int(call.player().promotionsUsed.contains(promotion.id));
        data["endTime"] = promotion.lastDay;
        return data;
    });
}

Json::Value addPromotionCodeEvent(Call& call) {
    return listOf(redeem(call.player(), call.text("code"), call.now()), rewardReply);
}

const Commands commands{
    {"loginTaskReward", loginTaskReward},
    {"getPromotionCodeEventDef", getPromotionCodeEventDef},
    {"addPromotionCodeEvent", addPromotionCodeEvent},
};

}  // namespace

}  // namespace server
