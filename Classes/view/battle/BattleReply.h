#pragma once

#include "Classes/view/battle/BattleData.h"
#include "engine/json.h"

// The "data" of a battle's two replies, read into records. What a reply lacks keeps its last value.
namespace ZR {

// The line-ups that the player sees while he aims.
void ParseInitBattleInfo(const ink::Json& data, BattleData& battle);
// The whole fight with its rewards, its rating and the player's stamina.
void ParseDetailBattleInfo(const ink::Json& data, BattleData& battle);
// {"attack": [...], "defense": [...]}. No reply is searched for it.
void ParsEmoraleDataInfos(const ink::Json& block, BattleData& battle);

// Forgets the last battle's rewards, but for the bonuses, which the victory screen takes itself.
void CleanBattleWinData();
int CountMySoulDragonBone();
void RemoveFrontSoulDragonBoneData();  // the ball with the smallest id

}  // namespace ZR
