#pragma once

namespace ZR {

// What every "more stamina" button does: it opens the purchase, unless there is nothing to fill up.
void BuyStamina();
// Whether the stamina is full; then a tip says so.
bool TellFullStamina();

}  // namespace ZR
