#pragma once

namespace ZR {

// What every "more stamina" button does: it opens the purchase, unless there is nothing to fill up.
void BuyStamina();

}  // namespace ZR
