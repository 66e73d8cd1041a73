#pragma once

#include <string>

#include "Classes/records/PayInfo.h"

namespace ZR {

// The product whose button was last pressed on the top-up screen; null when the list has none such.
const PayInfo* GetChosenProduct();

// One of it, as EVENT_SHOW_PAY_DETAIL_INFO hands it to the platform: "gold60_6_6_1_60".
std::string MakePayText(const PayInfo& product);

}  // namespace ZR
