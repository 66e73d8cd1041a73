#pragma once

#include "Classes/kernel/EventId.h"
#include "Classes/records/BattleKind.h"
#include "Classes/records/StageData.h"

// The ways into a battle that costs stamina. It is taken at once, before the server agrees; the
// fight's reply puts the figure right. A player who has too little is offered some: nothing changes
// then, and the answer is false.
namespace ZR {

// The stamina that a battle of this kind costs now.
int GetBattleCost(int kind);

// Makes the stage the next battle and posts the event: a new scene from the stage map, the same one
// rebuilt (EVENT_RESET_BATTLE_SCENCE) from a result screen.
bool StartStageBattle(BattleKind kind, const StageData& stage,
                      EventId event = EVENT_SHOW_BATTLE_SCENCE);

// The last battle once more, on its scene.
bool RestartBattle();

}  // namespace ZR
