/*
 * Makes up news from their running numbers. readNews counts the player's requests, and madeUpNews
 * seeds its dice with each number, so the same number gives the same news while the data stays as
 * it is. The count of requests is all that changes in the player, and rewindNews sets it back to
 * 0.
 */
#include "server/rules/news.h"

#include <algorithm>

#include "server/rules/data.h"
#include "server/rules/dice.h"
#include "server/rules/souls.h"
#include "server/rules/weapons.h"

namespace server {

namespace {

constexpr int newsPerRequest = 10;
constexpr int toldNews = 100;
constexpr int mostRequests = 10'000;  // a month in the city; the game takes no reply above 1 MB
constexpr int soulSources = 4;
constexpr int fewestStars = 4;  // that are worth telling

News madeUpNews(Time number) {
    Dice dice{std::uint64_t(number)};
    const std::string winner = dice.pick(sample("names")).asString();
    const int stars = dice.between(fewestStars, highestWeaponGrade);
    if (number % 2 == 0) {
        const CardPack pack = stars == fewestStars ? CardPack::Gold : CardPack::Platinum;
        return {News::Of::Weapon, winner, dice.pick(weaponIds()), stars, int(pack)};
    }
    const std::vector<int> kinds = soulKindsWithStars(stars);
    return {News::Of::Soul, winner, dice.pick(kinds), stars, dice.between(1, soulSources)};
}

}  // namespace

std::vector<std::optional<News>> readNews(PlayerState& player) {
    player.newsRequests = std::clamp(player.newsRequests + 1, 1, mostRequests);
    // The first request gets 20 entries, the tenth 110, of which the first 10 are blank.
    const int count = newsPerRequest * (player.newsRequests + 1);
    // Counted from the login, not from now, so that an entry keeps its number while the list
    // grows.
    const Time first = player.loginTime / secondsPerHour;
    std::vector<std::optional<News>> list(count);
    for (int i = std::max(0, count - toldNews); i < count; ++i)
        list[i] = madeUpNews(first + i);
    return list;
}

void rewindNews(PlayerState& player) {
    player.newsRequests = 0;
}

}  // namespace server
