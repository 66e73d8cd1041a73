#pragma once

#include "engine/json.h"

namespace ZR {

// Fills the gauntlet's record from the data of "getGuoGuanZhanJiangStageInfo", which both the
// activity bar and the gauntlet's own screen ask for. Missing data makes no record.
void ParseGGZJ(const ink::Json& data);

}  // namespace ZR
