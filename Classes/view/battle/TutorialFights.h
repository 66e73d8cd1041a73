#pragma once

#include "Classes/view/battle/BattleData.h"

// The three fights of the new player's guide. They need no server: scripts fill the records that a
// reply would, and the replay plays them like any other.
namespace ZR {

inline constexpr int kTutorialFights = 3;
// Who takes part in all of them.
inline constexpr const char* kTutorialHero = "a1";
inline constexpr const char* kTutorialStatue = "stone001";

// What stands on the field while the player aims: his own souls against one statue.
void InitGuideBaseBattleInfo(BattleData& battle);
// The fight with that number, from 1, and its reward. Any other number has no balls of its own.
void InitGuideDetailDataInfo(int number, BattleData& battle);

}  // namespace ZR
