#pragma once

#include <string>

#include "Classes/kernel/Post.h"

// What screens tell the analytics.
namespace ZR {

// So many of an item, bought for so much gold. Some prices come from the server as texts.
inline void RecordPurchase(const std::string& item, const std::string& gold, int count = 1) {
    Post(EVENT_TALKING_DATA_PURCHASE, item + "_" + std::to_string(count) + "_" + gold);
}
inline void RecordPurchase(const std::string& item, int gold, int count = 1) {
    RecordPurchase(item, std::to_string(gold), count);
}

// Gold that the player was given.
inline void RecordReward(int gold, const std::string& reason) {
    Post(EVENT_TALKING_DATA_REWARD, gold, reason);
}

// Something that happened, with its details as "key_value_key_value".
inline void RecordEvent(const std::string& name, const std::string& details) {
    Post(EVENT_TALKING_DATA_EVENT, name, details);
}
// Something that is only counted, under its own name.
inline void RecordEvent(const std::string& name) {
    RecordEvent(name, name + "_1");
}

}  // namespace ZR
