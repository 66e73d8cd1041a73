#pragma once

#include <string>
#include <vector>

#include "Classes/records/BattleInfo.h"

// What the player sees of a reward.
namespace ZR::Tools {

struct RewardLook {
    std::string picture;
    std::string text;  // name and amount: "铜钱x300"
};

// What a battle pays besides experience and the three resources: souls, statue pieces, statues,
// card packs, then the bonuses that aren't 0.
std::vector<RewardLook> GetRewardLooks(const WinData& won);

}  // namespace ZR::Tools
