// The strip of news in the top menu bar: who has won a rare weapon or soul.

#include <algorithm>

#include "server/features/replies.h"
#include "server/rules/data.h"
#include "server/rules/souls.h"
#include "server/web/command.h"

namespace server {

namespace {

// The bar shows ten news between two requests, and goes on in the new list where it stopped in the
// old one. So the list grows for as long as one bar asks, and what it has long passed is left
// blank.
constexpr int newsPerRequest = 10;
constexpr int toldNews = 100;
constexpr int mostRequests = 10'000;  // a month in the city; the game takes no reply above 1 MB

// The n-th piece of news, always the same.
Json::Value news(int n) {
    const Json::Value& names = sample("names");
    const SoulKind& soul = soulKinds()[std::size_t(n) * 37 % soulKinds().size()];
    Json::Value data;
    data["username"] = encoded(names[n % int(names.size())].asString());
    Json::Value entry;
    if (n % 2 == 0) {
        entry["type"] = 2;
        data["cardPackDefId"] = n % 3 + 1;
        data["soulEquipmentDefId"] = soul.id;  // a weapon bears the id of its soul
        data["stars"] = 4 + n % 4 / 2;
    } else {
        entry["type"] = 3;
        data["source"] = n % 4 + 1;
        data["soulDefId"] = soul.id;
        data["stars"] = soul.stars;
    }
    entry["data"] = data;
    return entry;
}

Json::Value getMarqueeMessage(Call& call) {
    PlayerState& player = call.player();
    player.newsRequests = std::min(player.newsRequests + 1, mostRequests);
    const int first = int(player.loginTime / 3600 % 1000);
    const int count = newsPerRequest * (player.newsRequests + 1);
    Json::Value list(Json::arrayValue);
    for (int i = 0; i < count; ++i)
        list.append(i < count - toldNews ? Json::Value(Json::objectValue) : news(first + i));
    return list;
}

const Commands commands{{"getMarqueeMessage", getMarqueeMessage}};

}  // namespace

}  // namespace server
