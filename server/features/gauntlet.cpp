// The gauntlet: how far the player has come, and the battles for its stages.

#include "server/rules/gauntlet.h"

#include "server/features/battle_replies.h"
#include "server/features/replies.h"
#include "server/features/soul_replies.h"
#include "server/web/command.h"

namespace server {

namespace {

Json::Value getStageInfo(Call& call) {
    const Gauntlet& run = call.player().gauntlet;
    const Army guards = isFinished(run) ? Army{} : gauntletArmy(run.stageComplete + 1);
    Json::Value data;
    data["soulIdList"] =
        listOf(guards.balls, [](const Ball& ball) { return kindReply(ball.soul.kind); });
    data["guoGuanZhanJiangInfo"]["stageComplete"] = run.stageComplete;
    data["guoGuanZhanJiangInfo"]["isGameOver"] = int(run.defeated);
    return data;
}

Json::Value showArmies(Call& call) {
    const int stage = requireNextGauntletStage(call.player());
    return armiesReply(armyOf(call.player()), gauntletArmy(stage));
}

// The game also sends its own "isGameOver", which decides nothing.
Json::Value fightStage(Call& call) {
    const auto [battle, spoils] =
        fightGauntlet(call.player(), call.number("stageDefId"), call.number("fireAngle"));
    const int gold = call.player().purse.gold;  // the game adds what achievements pay
    Json::Value data = battleReply(call.player(), battle, spoils);
    data["userGold"] = gold;
    return data;
}

const Commands commands{
    {"getGuoGuanZhanJiangStageInfo", getStageInfo},
    {"guoGuanZhanJiangStageSoulDragonBoneDefShow", showArmies},
    {"guoGuanZhanJiangFightStage", fightStage},
};

}  // namespace

}  // namespace server
