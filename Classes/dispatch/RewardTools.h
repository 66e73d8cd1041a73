#pragma once

#include <string>
#include <vector>

#include "Classes/records/BattleInfo.h"
#include "Classes/records/GiftInfo.h"
#include "engine/json.h"

// Rewards: reading their lines, what the player sees of them, and putting them into the purse.
namespace ZR::Tools {

struct RewardLook {
    std::string picture;
    std::string text;  // name and amount: "铜钱x300"
};

// What a battle pays besides experience and the three resources: souls, statue pieces, statues,
// card packs, then the bonuses that aren't 0.
std::vector<RewardLook> GetRewardLooks(const WinData& won);

// Each place that shows reward lines has its own manner of captions.
enum class RewardPlace {
    ReceivedGift,  // "铜钱*300"
    VipLevelGift,  // "300"; packs 2 and 3 go by each other's name and picture here
    FruitMachine,  // "300"; souls and statues have no caption, and winning nothing has a picture
};
// Without a picture when the line can't be shown there.
RewardLook GetRewardLook(const HaveGiftInitInfo& reward, RewardPlace place);
// "铜钱X300"; "" for an unknown kind.
std::string GetPrizeInfo(int rewardType, int defId, int amount);

HaveGiftInitInfo ReadReward(const ink::Json& line);
// Like ReadRecords: false for a missing block, which changes nothing, and for a list cut short.
bool ReadRewards(const ink::Json& block, std::vector<HaveGiftInitInfo>& rewards);

// Adds copper, gold, wood or mineral to the player's record; false for any other kind, which only
// the server keeps. Telling the menu bars is up to the caller.
bool CreditReward(const HaveGiftInitInfo& reward);

}  // namespace ZR::Tools
