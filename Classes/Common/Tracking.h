#pragma once

#include <string>

#include "Classes/kernel/Post.h"

// What screens tell the analytics.
namespace ZR {

// One item, bought for so much gold.
inline void RecordPurchase(const std::string& item, int gold) {
    Post(EVENT_TALKING_DATA_PURCHASE, item + "_1_" + std::to_string(gold));
}

// Something that is counted under its own name.
inline void RecordEvent(const std::string& name) {
    Post(EVENT_TALKING_DATA_EVENT, name, name + "_1");
}

}  // namespace ZR
