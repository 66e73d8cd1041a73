#pragma once

// What a player is given just so: for coming day after day, for being a VIP, for knowing a code.

#include <string>
#include <vector>

#include "server/rules/rewards.h"

namespace server {

// The game drops its pop-ups while the guide runs, so gifts wait for its end.
bool isReadyForGifts(const PlayerState& player);

int loginPrizeDays();  // of a full cycle
// The day that the board shows, from 1; 0 once today's prize is claimed.
int showLoginPrize(PlayerState& player, Time now);
// Pays what was shown last, though it may be past midnight by now.
Reward claimLoginPrize(PlayerState& player);

// Books the card packs and resources of the player's VIP level; nothing for the rest of the day.
Rewards takeDailyGift(PlayerState& player);

struct Promotion {
    int id;  // its row of GiftText
    std::string code;
    std::string lastDay;  // "2014-05-01"
    Rewards rewards;
};
std::vector<Promotion> promotions();
Rewards redeem(PlayerState& player, const std::string& code, Time now);

}  // namespace server
