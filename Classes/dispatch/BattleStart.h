#pragma once

#include "Classes/dispatch/BattleKind.h"
#include "Classes/kernel/EventId.h"
#include "Classes/records/StageData.h"

// The ways into a battle.
namespace ZR {

// Whether a soul stands in the line-up. If not, the player is told so.
bool CheckLineUp();

// Starts a battle whose other words stand in KGlobalObject: in a new scene, or, from a screen that
// came over the last battle's result, on that battle's scene.
void EnterBattle(BattleKind kind, bool isOnBattleScene = false);

// The stamina that a battle of this kind costs now.
int GetBattleCost(int kind);

// A stage's battle costs stamina. The server takes it for the fight, and the reply says what is
// left. A player who has too little is offered some: nothing changes then, and the answer is false.

// Makes the stage the next battle and posts the event: a new scene from the stage map, the same one
// rebuilt (EVENT_RESET_BATTLE_SCENCE) from a result screen.
bool StartStageBattle(BattleKind kind, const StageData& stage,
                      EventId event = EVENT_SHOW_BATTLE_SCENCE);

// The last battle once more, on its scene.
bool RestartBattle();

}  // namespace ZR
