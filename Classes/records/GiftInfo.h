#pragma once

#include <map>
#include <string>
#include <vector>

namespace ZR {

enum RewardType : int {
    REWARD_NOTHING = 0,
    REWARD_MONEY,
    REWARD_GOLD,
    REWARD_WOOD,
    REWARD_MINERAL,
    REWARD_STAMINA,
    // From here on a parameter says which.
    REWARD_SOUL,
    REWARD_WEAPON,
    REWARD_STATUE,
    REWARD_CARD_PACK,
    REWARD_STATUE_PIECE,
};

// HaveGiftInitInfo is a line of a reward.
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
    bool m_IsCredited = true;                           // they are in the player's purse

    // The received list, for filling it anew.
    std::vector<HaveGiftInitInfo>& Receive() {
        m_IsCredited = false;
        return m_HaveGiftInitInfos;
    }
};

// MemcacheQueueInfo holds the gifts for newly reached VIP levels, from the lowest level up.
struct MemcacheQueueInfo {
    std::map<int, std::vector<HaveGiftInitInfo>> m_VipGifts;
};

}  // namespace ZR
