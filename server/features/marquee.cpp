// The strip of news in the top menu bar: who has won a rare weapon or soul.

#include <algorithm>

#include "server/features/replies.h"
#include "server/rules/data.h"
#include "server/rules/souls.h"
#include "server/web/command.h"

namespace server {

namespace {

// The bar asks every 300 seconds and shows a message for 30. It goes on in the new list where it
// stopped in the old one, so during a session the list grows; after two hours the oldest news
// make room.
constexpr int secondsPerNews = 30;
constexpr int firstNews = 10;
constexpr int mostNews = 250;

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
    const Time login = call.player().loginTime;
    const int first = int(login / 3600 % 1000);
    const int end = first + firstNews + int((call.now() - login) / secondsPerNews);
    Json::Value list(Json::arrayValue);
    for (int n = std::max(first, end - mostNews); n < end; ++n)
        list.append(news(n));
    return list;
}

const Commands commands{{"getMarqueeMessage", getMarqueeMessage}};

}  // namespace

}  // namespace server
