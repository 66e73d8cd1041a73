#pragma once

#include <vector>

namespace ZR {

// AchieveContentInfo is an achievement and its goal.
struct AchieveContentInfo {
    int m_AchievementDefId = 0;
    int m_Status = 0;  // 1: reached and paid, whatever the counter says
    int m_ConditionValue = 0;
    int m_ConditionType = 0;  // the counter that measures the progress
};

// AchieveContentMolecularInfo is one of the player's counters.
struct AchieveContentMolecularInfo {
    int m_Type = 0;
    int m_Value = 0;
};

// AchievementLayerInfo is what the achievements screen shows: the types, and those of one type.
struct AchievementLayerInfo {
    std::vector<int> m_AchievementTypeInfo;
    std::vector<AchieveContentInfo> m_AchievementDefInfo;
    std::vector<AchieveContentMolecularInfo> m_UserStatisticInfo;
};

}  // namespace ZR
