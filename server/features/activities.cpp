// The activity bar: what is on offer, and how far the player has come in the gauntlet.

#include "server/command.h"

namespace server {

namespace {

Json::Value getEventMenuDef(Call& call) {
    return call.data().sample("activities")["menu"];
}

// The five souls that hold a stage, always the same.
Json::Value gauntletSouls(const std::vector<Data::Row>& souls, int stage) {
    Json::Value list(Json::arrayValue);
    for (int i = 0; i < 5; ++i) {
        Json::Value soul;
        soul["soulDefId"] = std::stoi(souls[std::size_t(stage * 5 + i) * 37 % souls.size()][0]);
        list.append(soul);
    }
    return list;
}

Json::Value getGuoGuanZhanJiangStageInfo(Call& call) {
    const Json::Value& gauntlet = call.player()["gauntlet"];
    Json::Value data;
    data["soulIdList"] =
        gauntletSouls(call.data().table("WuHunText"), gauntlet["stageComplete"].asInt());
    data["guoGuanZhanJiangInfo"] = gauntlet;
    return data;
}

const Commands commands{
    {"getEventMenuDef", getEventMenuDef},
    {"getGuoGuanZhanJiangStageInfo", getGuoGuanZhanJiangStageInfo},
};

}  // namespace

}  // namespace server
