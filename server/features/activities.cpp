// The activity bar: what is on offer, and how far the player has come in the gauntlet.

#include "server/rules/data.h"
#include "server/rules/souls.h"
#include "server/web/command.h"

namespace server {

namespace {

Json::Value getEventMenuDef(Call&) {
    return sample("activities")["menu"];
}

// The five souls that hold a stage, always the same.
Json::Value gauntletSouls(int stage) {
    const std::vector<SoulKind>& souls = soulKinds();
    Json::Value list(Json::arrayValue);
    for (int i = 0; i < 5; ++i) {
        Json::Value soul;
        soul["soulDefId"] = souls[std::size_t(stage * 5 + i) * 37 % souls.size()].id;
        list.append(soul);
    }
    return list;
}

Json::Value getGuoGuanZhanJiangStageInfo(Call& call) {
    const Gauntlet& gauntlet = call.player().gauntlet;
    Json::Value data;
    data["soulIdList"] = gauntletSouls(gauntlet.stageComplete);
    data["guoGuanZhanJiangInfo"]["stageComplete"] = gauntlet.stageComplete;
    data["guoGuanZhanJiangInfo"]["isGameOver"] = int(gauntlet.defeated);
    return data;
}

const Commands commands{
    {"getEventMenuDef", getEventMenuDef},
    {"getGuoGuanZhanJiangStageInfo", getGuoGuanZhanJiangStageInfo},
};

}  // namespace

}  // namespace server
