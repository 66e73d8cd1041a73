// The campaign: world map, stage map, and the battles for its stages.

#include "server/rules/campaign.h"

#include "server/features/battle_replies.h"
#include "server/features/replies.h"
#include "server/web/command.h"

namespace server {

namespace {

Json::Value getCastleDef(Call& call) {
    return listOf(openRegions(call.player()), regionReply);
}

Json::Value stageReply(const PlayerState& player, Stage stage) {
    Json::Value data;
    data["stageDefId"] = stage.number;
    data["placeDefId"] = stage.place();
    data["soulDefIdOfBoss"] = bossOf(stage.place());
    data["backgroundId"] = stage.place() + 1;  // the game has two, and takes this modulo 2
    data["rank"] = int(bestRating(player, stage));
    return data;
}

Json::Value commonStages(const PlayerState& player, int first) {
    Json::Value data;
    data["stageComplete"] = player.campaign.stageComplete;
    data["hp"] = player.stamina.points;
    for (int i = 0; i < stagesPerRegion; ++i)
        data["stageInfo"][i / stagesPerPlace].append(stageReply(player, {first + i}));
    return data;
}

Json::Value wonEliteStages(const PlayerState& player, int first) {
    Json::Value list(Json::arrayValue);
    for (int place = 1; place <= placesPerRegion; ++place) {
        const Stage stage{first - 1 + place * stagesPerPlace, true};
        if (bestRating(player, stage) != Rating::None) list.append(stageReply(player, stage));
    }
    return list;
}

Json::Value getStageInfo(Call& call) {
    const int region = call.number("castleDefId");
    requireOpenRegion(call.player(), region);
    enum Type { Common = 1, Elite };
    const auto reply = call.number("type", Common, Elite) == Common ? commonStages : wonEliteStages;
    return reply(call.player(), (region - 1) * stagesPerRegion + 1);
}

template <bool elite>
Json::Value showArmies(Call& call) {
    const Stage stage{call.number("stageDefId"), elite};
    requireReadyFor(call.player(), stage);
    return armiesReply(armyOf(call.player()), armyOf(stage));
}

template <bool elite>
Json::Value fightFor(Call& call) {
    const Stage stage{call.number("stageDefId"), elite};
    const auto [battle, spoils] =
        fightStage(call.player(), stage, call.number("fireAngle"), call.dice());
    return battleReply(call.player(), battle, spoils);
}

const Commands commands{
    {"getCastleDef", getCastleDef},
    {"getStageInfo", getStageInfo},
    {"stageSoulDragonBoneDefShow", showArmies<false>},
    {"bossStageSoulDragonBoneDefShow", showArmies<true>},
    {"fightNormalStage", fightFor<false>},
    {"fightBossStage", fightFor<true>},
};

}  // namespace

}  // namespace server
