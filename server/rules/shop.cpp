/*
 * Sells card packs and money for gold, credits the packs of the day and opens packs. Prices, odds
 * and daily amounts are read from the shop's data at each call. openPack uses up a pack before it
 * draws three cards, and a card brings either a weapon or, where gainWeapon returns false,
 * resources that depend on the grade.
 */
#include "server/rules/shop.h"

#include <utility>

#include "server/rules/data.h"
#include "server/rules/player.h"
#include "server/rules/weapons.h"

namespace server {

namespace {

constexpr int cardsInPack = 3;

const Json::Value& numbersOf(CardPack kind) {
    // CardPack counts from 1, the list in the data from 0.
    return sample("shop")["cardPacks"][int(kind) - 1];
}

DrawnCard drawCard(PlayerState& player, CardPack kind, Dice& dice) {
    // The throw gives a position in the odds from 0, while grades start at 1.
    const int grade = dice.weighted(readNumbers(numbersOf(kind)["odds"])) + 1;
    const int weapon = dice.pick(weaponIds());
    if (gainWeapon(player, weapon, grade)) return {weapon, grade, true, {}};
    const Resources instead = readResources(entryOrLast(sample("shop")["ownedWeapon"], grade - 1));
    earn(player, instead);
    return {weapon, grade, false, instead};
}

}  // namespace

int packPrice(CardPack kind) {
    return numbersOf(kind)["gold"].asInt();
}

void buyPacks(PlayerState& player, CardPack kind, PackOffer offer) {
    const bool isOne = offer == PackOffer::One;
    pay(player, {.gold = packPrice(kind) * (isOne ? 1 : 10)});
    // Eleven packs for the price of ten: at 20 gold a pack, they cost 200.
    gainPacks(player, kind, isOne ? 1 : 11);
}

int dailyPacks(const PlayerState& player, CardPack kind) {
    return entryOrLast(numbersOf(kind)["daily"], player.vipLevel).asInt();
}

Rewards creditDailyPacks(PlayerState& player) {
    Rewards packs;
    // Marked before anything is counted, so a second call on the same day returns an empty list
    // and books nothing, even if the VIP level has risen since.
    if (std::exchange(player.today.packsCredited, true)) return packs;
    for (const CardPack kind : cardPackKinds) {
        if (const int amount = dailyPacks(player, kind); amount > 0)
            packs.push_back({RewardKind::CardPack, amount, int(kind)});
    }
    book(player, packs);
    return packs;
}

std::vector<DrawnCard> openPack(PlayerState& player, CardPack kind, Dice& dice) {
    usePack(player, kind);
    std::vector<DrawnCard> cards;
    for (int i = 0; i < cardsInPack; ++i)
        cards.push_back(drawCard(player, kind, dice));
    return cards;
}

std::vector<Resources> exchangeOffers() {
    std::vector<Resources> offers;
    for (const Json::Value& entry : sample("shop")["exchange"])
        offers.push_back(readResources(entry));
    return offers;
}

void exchangeGold(PlayerState& player, int offer) {
    const std::vector<Resources> offers = exchangeOffers();
    // Offers are numbered from 1.
    if (offer < 1 || offer > std::ssize(offers)) throw Refusal{BadRequest};
    // Only the money of an offer is given; its gold is the price.
    const Resources copper{.money = offers[offer - 1].money};
    requireRoomFor(player, copper);
    pay(player, {.gold = offers[offer - 1].gold});
    earn(player, copper);
}

}  // namespace server
