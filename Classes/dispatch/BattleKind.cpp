/*
 * Holds one row for each kind of battle, with its server commands and the events that follow it,
 * and finds the row by number. The rows are built at the first call and stay, so the returned
 * reference remains valid. A new kind needs its row at the same position as in the enum.
 */
#include "Classes/dispatch/BattleKind.h"

#include <algorithm>

namespace ZR {

const BattleKindInfo& GetBattleKindInfo(int kind) {
    using enum BattleParameter;
    // The first two kinds send the same commands; the boss stage differs from the normal one by
    // its story.
    static const BattleCommand stageLineUps{LookUp("stageSoulDragonBoneDefShow"), {Stage}};
    static const BattleCommand stageFight{"fightNormalStage", {Stage}};
    // In the order of BattleKind.
    static const BattleKindInfo kinds[] = {
        {.lineUps = stageLineUps, .fight = stageFight},
        {.lineUps = stageLineUps, .fight = stageFight, .hasStory = true},
        {.lineUps = {LookUp("bossStageSoulDragonBoneDefShow"), {Stage}},
         .fight = {"fightBossStage", {Stage}},
         .hasStory = true},
        {.won = EVENT_SHOW_BASE_SCENCE},
        {.won = EVENT_DO_BATTLE_SHOW_OVER},
        {.lineUps = {LookUp("pvpStageSoulDragonBoneShow"), {PieceHolder}},
         .fight = {"pvpFightStage", {PieceHolder, Piece}},
         .won = EVENT_SHOW_STRONG_PROMPT_LAYER,
         .leave = EVENT_SHOW_BASE_SCENCE},
        {.lineUps = {LookUp("guoGuanZhanJiangStageSoulDragonBoneDefShow")},
         .fight = {"guoGuanZhanJiangFightStage", {Stage, GameOver}},
         .leave = EVENT_SHOW_BASE_SCENCE,
         .mayRetry = false},
        {.lineUps = {LookUp("fightPlayerPrepareShow"), {Opponent, Revenge}},
         .fight = {"fightPlayer", {Opponent, Difficulty, Revenge, RevengedLogEntry}},
         .won = EVENT_SHOW_PK_WIN_LAYER,
         .lost = EVENT_SHOW_PK_LOST_LAYER,
         .leave = EVENT_SHOW_BASE_SCENCE,
         .mayRetry = false},
    };
    if (kind > BATTLE_KIND_ARENA) kind = BATTLE_KIND_ELITE_STAGE;
    // Kinds start at 1 and rows at 0: kind 8 gives row 7, kind 0 is raised to 1 and gives row 0,
    // and kind 9 has become 3 and gives row 2.
    return kinds[std::max<int>(kind, BATTLE_KIND_NORMAL_STAGE) - 1];
}

}  // namespace ZR
