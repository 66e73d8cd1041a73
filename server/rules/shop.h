#pragma once

// What gold buys in the shop: card packs, and copper. The stock of packs is in weapons.h.

#include <vector>

#include "server/rules/dice.h"
#include "server/rules/rewards.h"
#include "server/rules/state.h"

namespace server {

int packPrice(CardPack kind);
enum class PackOffer { One = 1, ElevenForTen = 2 };
void buyPacks(PlayerState& player, CardPack kind, PackOffer offer);

// How many a day the player's VIP level brings.
int dailyPacks(const PlayerState& player, CardPack kind);
// Books them and says what they were; nothing when that has been done today.
Rewards creditDailyPacks(PlayerState& player);

struct DrawnCard {
    int weapon;
    int grade;
    bool isNew;
    Resources instead;  // of a weapon that the player has in this grade
};
// Uses one up, and gives what is in it.
std::vector<DrawnCard> openPack(PlayerState& player, CardPack kind, Dice& dice);

// Each holds the gold that is paid and the copper that it brings.
std::vector<Resources> exchangeOffers();
void exchangeGold(PlayerState& player, int offer);  // counted from 1

}  // namespace server
