// The four rankings of the rivals and the player.

#include "server/features/replies.h"
#include "server/rules/line_up.h"
#include "server/rules/rivals.h"
#include "server/web/command.h"

namespace server {

namespace {

constexpr int placesTold = 100;

// By "rankType", from 1.
constexpr int (*scores[])(const PlayerState&) = {
    [](const PlayerState& who) { return lineUpStrength(who).attackMax; },
    [](const PlayerState& who) { return lineUpStrength(who).defenseMax; },
    [](const PlayerState& who) { return who.purse.money; },
    [](const PlayerState& who) { return who.arena.points; },
};

Json::Value rankingList(Call& call) {
    const PlayerState& player = call.player();
    const auto score = scores[call.number("rankType", 1, std::size(scores)) - 1];
    const Ranking ranking(rivalsOf(player, call.serverId()), player, score);

    Json::Value data;
    int place = 0;
    for (const Ranking::Entry& entry : ranking.entries()) {
        if (++place > placesTold) break;
        Json::Value& row = data["top"].append({});
        row["name"] = encoded(entry.who->name);
        row["score"] = entry.score;
        row["ranking"] = place;
    }
    data["owner"]["orderId"] = ranking.placeOf(player);
    data["owner"]["name"] = encoded(player.name);
    data["owner"]["level"] = player.level;
    data["owner"]["score"] = score(player);
    return data;
}

const Commands commands{{"rankingList", rankingList}};

}  // namespace

}  // namespace server
