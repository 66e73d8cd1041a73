/*
 * Sends the two requests of a battle. The table entry of the battle's kind names the act and lists
 * the parameters, and AddParameter fetches the value of each from the global object, so those
 * values must be set before a request goes out. Both requests use the same pack and end in Send,
 * which adds the user first, then the parameters in the table's order.
 */
#include "Classes/view/battle/BattleRequest.h"

#include "Classes/Common/GuideTools.h"
#include "Classes/dispatch/BattleKind.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/ActivityInfo.h"
#include "Classes/records/JJCInfo.h"

namespace ZR {

namespace {

void AddParameter(ServerRequest& request, BattleParameter parameter) {
    KGlobalObject& game = Game();
    // A lambda, so that the arena's record is only asked for by the parameters that need it.
    const auto arena = [&]() -> auto& {
        return game.m_pJJCSelectRoleInfos.Make();
    };
    switch (parameter) {
        case BattleParameter::Stage:
            request.Add("stageDefId", game.m_StageDefId);
            break;
        case BattleParameter::PieceHolder:
            request.Add("defenseUserId", game.m_DefenseUserId);
            break;
        case BattleParameter::Piece:
            request.Add("stoneFighterPieceDefId", game.m_StoneFighterPieceDefId);
            break;
        case BattleParameter::GameOver:
            request.Add("isGameOver", game.m_pGGZJInfo.Make().m_IsGameOver);
            break;
        case BattleParameter::Opponent:
            request.Add("vsUserId", arena().m_VsUserId).Add("personType", arena().m_PersonType);
            break;
        case BattleParameter::Difficulty:
            request.Add("type", arena().m_Type);
            break;
        case BattleParameter::Revenge:
            request.Add("revengeType", arena().m_RevengeType ? 1 : 0);
            break;
        // Adds nothing unless this is a revenge, so the table may list it for both cases.
        case BattleParameter::RevengedLogEntry:
            if (arena().m_RevengeType)
                request.Add("deleteFightPlayerLogId", arena().m_DeleteFightPlayerLogId);
            break;
    }
}

void Send(ServerRequest& request, const BattleCommand& command) {
    request.User();
    for (const BattleParameter parameter : command.parameters)
        AddParameter(request, parameter);
    request.Send();
}

}  // namespace

void RequestLineUps(int kind) {
    const BattleCommand& command = GetBattleKindInfo(kind).lineUps;
    Send(ServerRequest(PACK_BATTLE_INFO, command.act).Loading(), command);
}

void RequestFight(int kind, int fireAngle) {
    const KGlobalObject& game = Game();
    const BattleCommand& command = GetBattleKindInfo(kind).fight;
    // The guide's act replaces the kind's own only for kinds numbered up to the boss stage, which
    // makes the order of the kind constants matter. The parameters still come from the kind's
    // command.
    const bool isGuided = kind <= BATTLE_KIND_BOSS_STAGE && game.m_GuideMode &&
                          game.m_GuideStep <= Tools::kGuideFinished;
    ServerRequest request(PACK_BATTLE_INFO, isGuided ? "newBieGuideCenter" : command.act);
    Send(request.Quiet().WithGuideStep().Add("fireAngle", fireAngle), command);
}

}  // namespace ZR
