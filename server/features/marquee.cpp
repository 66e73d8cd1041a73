// The strip of news in the top menu bar: who has won a rare weapon or soul.

#include "Classes/Common/ZBase64.h"
#include "server/command.h"

namespace server {

using ZR::ZBase64;

namespace {

// The bar asks every 300 seconds and shows a message for 30. It goes on in the new list where it
// stopped in the old one, so during a session the list only grows.
constexpr int secondsPerNews = 30;
constexpr int firstNews = 10;

// The n-th piece of news, always the same.
Json::Value news(const Json::Value& names, const std::vector<Data::Row>& souls, int n) {
    const Data::Row& soul = souls[std::size_t(n) * 37 % souls.size()];
    const int id = std::stoi(soul[0]);
    Json::Value data;
    data["username"] = ZBase64::Encode(names[n % int(names.size())].asString());
    Json::Value entry;
    if (n % 2 == 0) {
        entry["type"] = 2;
        data["cardPackDefId"] = n % 3 + 1;
        data["soulEquipmentDefId"] = id;  // a weapon bears the id of its soul
        data["stars"] = 4 + n % 4 / 2;
    } else {
        entry["type"] = 3;
        data["source"] = n % 4 + 1;
        data["soulDefId"] = id;
        data["stars"] = std::stoi(soul[6]);
    }
    entry["data"] = data;
    return entry;
}

Json::Value getMarqueeMessage(Call& call) {
    const Json::Value names = call.data().sample("names");
    const std::vector<Data::Row> souls = call.data().table("WuHunText");
    const std::int64_t login = call.player()["loginTime"].asInt64();
    const int first = int(login / 3600 % 1000);
    const int count = firstNews + int((call.now() - login) / secondsPerNews);
    Json::Value list(Json::arrayValue);
    for (int n = first; n < first + count; ++n)
        list.append(news(names, souls, n));
    return list;
}

const Commands commands{{"getMarqueeMessage", getMarqueeMessage}};

}  // namespace

}  // namespace server
