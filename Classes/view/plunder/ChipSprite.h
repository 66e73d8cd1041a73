#pragma once

#include "Classes/records/OpponentInfo.h"
#include "engine/callback.h"
#include "engine/sprite.h"

namespace ZR {

// A row of the snatch list, centred on its position: a holder's name, level and attack, and the
// button that attacks them.
ink::Ref<ink::Sprite> CreateChipSprite(const ChipSnatchInfo& holder, ink::Callback<> snatch);

}  // namespace ZR
