#pragma once

namespace ZR {

// The variable "AchieveIndex" at this value has the gift popup show an achievement's reward.
inline constexpr int kAchievementGift = 10;

// Opens the gift popup if the last battle has completed achievements; else it does nothing.
void ShowAchievementRewards();

}  // namespace ZR
