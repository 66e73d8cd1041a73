// Plunder: who holds a statue piece, and the battle for it.

#include "server/rules/plunder.h"

#include "server/features/battle_replies.h"
#include "server/features/replies.h"
#include "server/web/command.h"

namespace server {

namespace {

Json::Value holderReply(const Rival* holder) {
    const Strength strength = lineUpStrength(*holder);
    Json::Value data;
    data["userId"] = std::to_string(holder->userId);
    data["name"] = encoded(holder->name);
    data["level"] = holder->level;
    data["attackMin"] = strength.attackMin;
    data["attackMax"] = strength.attackMax;
    return data;
}

Json::Value getStoneFighterPieceList(Call& call) {
    return listOf(holdersNear(call.player(), call.rivals(), call.number("stoneFighterPieceDefId")),
                  holderReply);
}

Json::Value showArmies(Call& call) {
    requireReadyToPlunder(call.player());
    return armiesReply(armyOf(call.player()),
                       armyOf(findRival(call.rivals(), call.number("defenseUserId"))));
}

Json::Value fightForPiece(Call& call) {
    const auto [battle, spoils] =
        plunder(call.player(), call.rivals(), call.number("defenseUserId"),
                call.number("stoneFighterPieceDefId"), call.number("fireAngle"), call.dice());
    return battleReply(call.player(), battle, spoils);
}

const Commands commands{
    {"getStoneFighterPieceList", getStoneFighterPieceList},
    {"pvpStageSoulDragonBoneShow", showArmies},
    {"pvpFightStage", fightForPiece},
};

}  // namespace

}  // namespace server
