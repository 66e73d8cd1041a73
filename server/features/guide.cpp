// What the game asks while the guide leads a new player.

#include "server/rules/guide.h"

#include "server/features/soul_replies.h"
#include "server/rules/campaign.h"
#include "server/web/command.h"

namespace server {

namespace {

Json::Value newBieGuideSelectSoul(Call& call) {
    chooseFirstSoul(call.player(), call.number("soulDefId"));
    return {};
}

// It stands in for other commands; the parameters tell for which.
Json::Value newBieGuideCenter(Call& call) {
    if (call.has("fireAngle")) return Commands::find("fightNormalStage")->command(call);
    if (call.has("type")) return Commands::find("getStageInfo")->command(call);
    return soulOnOffer(call.player(), drawGuideSoul(call.player()));
}

// The victory screen asks after the guide's real fights too, and shows whatever it is told.
Json::Value getNewbieGuideFightReward(Call& call) {
    winTutorialFight(call.player(), call.number("newbieGuideFighterNum"));
    const Campaign& campaign = call.player().campaign;
    Json::Value data;
    data["money"] = campaign.lastCounted.money;
    data["wood"] = campaign.lastCounted.wood;
    data["mineral"] = campaign.lastCounted.mineral;
    data["bonusMoney"] = campaign.lastBonus.money;
    data["bonusGold"] = campaign.lastBonus.gold;
    return data;
}

const Commands commands{
    {"newBieGuideSelectSoul", newBieGuideSelectSoul},
    {"newBieGuideCenter", newBieGuideCenter},
    {"getNewbieGuideFightReward", getNewbieGuideFightReward},
};

}  // namespace

}  // namespace server
