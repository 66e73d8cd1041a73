#pragma once

#include <map>
#include <string>
#include <vector>

namespace ZR {

// HaveGiftInitInfo is a line of a reward. Kinds: 1 copper, 2 gold, 3 wood, 4 mineral, 6 a soul,
// 8 a statue, 9 a card pack; for the last three the parameter says which.
struct HaveGiftInitInfo {
    int m_RewardType = 0;
    int m_Amount = 0;
    int m_ParamId = 0;
    int m_AchievementDefId = 0;  // only in rewards for an achievement
};

// GiftInitInfo is an event that gives something for a promotion code.
struct GiftInitInfo {
    int m_PromotionCodeEventDefId = 0;
    int m_IsComplete = 0;
    std::string m_EndTime;  // "year-month-day"
};

struct GiftLayerInfo {
    std::vector<GiftInitInfo> m_GiftInitInfos;
    std::vector<HaveGiftInitInfo> m_HaveGiftInitInfos;  // just received, to be shown
};

// MemcacheQueueInfo holds the gifts for newly reached VIP levels, from the lowest level up.
struct MemcacheQueueInfo {
    std::map<int, std::vector<HaveGiftInitInfo>> m_VipGifts;
};

}  // namespace ZR
