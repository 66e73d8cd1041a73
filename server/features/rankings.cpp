// The four rankings of the rivals and the player.

#include "server/features/replies.h"
#include "server/rules/ranking.h"
#include "server/web/command.h"

namespace server {

namespace {

constexpr int placesTold = 100;

Json::Value rankingList(Call& call) {
    const PlayerState& player = call.player();
    const auto by = Ranking::By(call.number("rankType", Ranking::Attack, Ranking::ArenaPoints));
    const Ranking ranking(call.rivals(), player, by);
    const int own = ranking.placeOf(player);

    Json::Value data;
    int place = 0;
    for (const Ranking::Entry& entry : ranking.entries()) {
        if (++place > placesTold) break;
        Json::Value& row = data["top"].append({});
        row["name"] = encoded(entry.who->name);
        row["score"] = entry.score;
        row["ranking"] = place;
    }
    data["owner"]["orderId"] = own;
    data["owner"]["name"] = encoded(player.name);
    data["owner"]["level"] = player.level;
    data["owner"]["score"] = ranking.entries()[own - 1].score;
    return data;
}

const Commands commands{{"rankingList", rankingList}};

}  // namespace

}  // namespace server
