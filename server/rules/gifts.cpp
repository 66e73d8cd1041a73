/*
 * Gives login prizes, the daily VIP gift and the rewards of promotion codes. A login prize takes
 * two steps: showLoginPrize notes the day of the row and the date, and claimLoginPrize moves that
 * note into the last claim and pays it. The last claim and an earlier one are kept so that
 * daysInRow can still find the row after the clock was wrong.
 */
#include "server/rules/gifts.h"

#include <algorithm>
#include <utility>

#include "server/rules/data.h"
#include "server/rules/guide.h"
#include "server/rules/refusal.h"
#include "server/rules/shop.h"
#include "server/rules/vip.h"

namespace server {

namespace {

// By way of its noon: not every day has 24 hours.
std::string dayBefore(Time now) {
    // At 15:20 this goes back 27 hours, to 12:20 of the day before. A clock change moves that by
    // an hour or so, which still falls on the same day.
    return dateOf(now - (calendar(now).tm_hour + 12) * secondsPerHour);
}

// The day from which the row goes on; 0 once a day was missed. Dates out of order come of a clock
// that is wrong or was it: nobody knows then what was missed, and the longer row counts.
int daysInRow(const PlayerState& player, Time now) {
    const auto& [day, date] = player.lastLoginPrize;
    const auto& [earlierDay, earlierDate] = player.earlierLoginPrize;
    if (date == dayBefore(now)) return day;
    // Dates are compared as text, which works because the year comes first, then month and day. A
    // claim made today can give 0 here, but showLoginPrize then shows 0 whatever the row is.
    return earlierDate > date || date > dateOf(now) ? std::max(earlierDay, day) : 0;
}

}  // namespace

bool isReadyForGifts(const PlayerState& player) {
    return player.guideStep >= guideDoneStep;
}

int loginPrizeDays() {
    return int(sample("gifts")["loginPrizes"].size());
}

int showLoginPrize(PlayerState& player, Time now) {
    const std::string today = dateOf(now);
    // After the last prize the cycle starts over: with 7 prizes, day 6 leads to 7 and day 7 to 1.
    const int next = daysInRow(player, now) % loginPrizeDays() + 1;
    player.shownLoginPrize = {player.lastLoginPrize.date == today ? 0 : next, today};
    return player.shownLoginPrize.day;
}

Reward claimLoginPrize(PlayerState& player) {
    if (player.shownLoginPrize.day == 0) throw Refusal{AlreadyReceived};
    // An earlier claim with a later date stays: if it bears 2014-05-09 from a clock that ran ahead
    // and the last one 2014-05-03, daysInRow can still compare the two.
    if (player.earlierLoginPrize.date <= player.lastLoginPrize.date)
        player.earlierLoginPrize = player.lastLoginPrize;
    // Taking the note away leaves nothing for a second claim to pay.
    player.lastLoginPrize = std::exchange(player.shownLoginPrize, {});
    const Reward prize = readReward(sample("gifts")["loginPrizes"][player.lastLoginPrize.day - 1]);
    book(player, prize);
    return prize;
}

Rewards takeDailyGift(PlayerState& player) {
    Rewards gift = creditDailyPacks(player);
    // The flag holds back only the resources; the card packs are settled by creditDailyPacks on
    // every call.
    if (std::exchange(player.today.vipGiftTaken, true)) return gift;
    const Rewards resources = rewardsOf(vipLevel(player.vipLevel).daily);
    book(player, resources);
    gift.insert(gift.end(), resources.begin(), resources.end());
    return gift;
}

std::vector<Promotion> promotions() {
    std::vector<Promotion> all;
    for (const Json::Value& entry : sample("gifts")["promotions"]) {
        all.push_back({entry["id"].asInt(), entry["code"].asString(), entry["lastDay"].asString(),
                       readRewards(entry["rewards"])});
    }
    return all;
}

Rewards redeem(PlayerState& player, const std::string& code, Time now) {
    const std::vector<Promotion> all = promotions();
    const auto promotion = std::ranges::find(all, code, &Promotion::code);
    if (promotion == all.end()) throw Refusal{UnknownPromotion};
    if (player.promotionsUsed.contains(promotion->id)) throw Refusal{PromotionUsed};
    // The last day itself still counts. A code already used is reported as used even when it is
    // over, as that check comes first.
    if (dateOf(now) > promotion->lastDay) throw Refusal{PromotionOver};
    player.promotionsUsed.insert(promotion->id);
    book(player, promotion->rewards);
    return promotion->rewards;
}

}  // namespace server
