// The strip of news in the top menu bar.

#include "server/features/replies.h"
#include "server/rules/news.h"
#include "server/web/command.h"

namespace server {

namespace {

Json::Value newsReply(const std::optional<News>& news) {
    if (!news) return Json::objectValue;  // at a null the game would stop reading
    const bool isWeapon = news->what == News::Of::Weapon;
    Json::Value entry;
    entry["type"] = int(news->what);
    Json::Value& data = entry["data"];
    data["username"] = encoded(news->winner);
    data[isWeapon ? "soulEquipmentDefId" : "soulDefId"] = news->kind;
    data[isWeapon ? "cardPackDefId" : "source"] = news->source;
    data["stars"] = news->stars;
    return entry;
}

Json::Value getMarqueeMessage(Call& call) {
    return listOf(readNews(call.player()), newsReply);
}

const Commands commands{{"getMarqueeMessage", getMarqueeMessage}};

}  // namespace

}  // namespace server
