#pragma once

#include "engine/json.h"

// Reads the stage map's replies into the stage collections of KGlobalObject.
namespace ZR {

// How far the player has come, and a region's rows and bosses. A row of fewer than four stages is
// left out; a stage that says nothing ends the reading before its row.
void ParseBarrierInfos(const ink::Json& data);

// The ratings of the region's elite stages.
void ParseEliteStageInfo(const ink::Json& data);

}  // namespace ZR
