// The statue formation: laying out the defence ground, and clearing its weeds.

#include "server/features/replies.h"
#include "server/rules/data.h"
#include "server/rules/ground.h"
#include "server/rules/statues.h"
#include "server/web/command.h"

namespace server {

namespace {

Json::Value getStoneFighterInfo(Call& call) {
    Json::Value data = storePageReply(call.player(), 1, call.number("pageSize"));
    Weeds prices = call.player().weeds;
    std::ranges::transform(prices, prices.begin(), weedPrice);
    data["moneyPrice"] = joinNumbers(prices);
    return data;
}

Json::Value getStoneFighterInfoByPage(Call& call) {
    return storePageReply(call.player(), call.number("pageId"), call.number("pageSize"));
}

Json::Value getStoneFighterDetailInfo(Call& call) {
    Json::Value data = statueInFull(findStatue(call.player(), call.number("stoneFighterId")));
    data["stoneFighterSkillDefId"] = "";
    return data;
}

// Without "data": with it the game would lead its guide on by two steps.
Json::Value setStatueDown(Call& call) {
    const int id = call.number("stoneFighterId");
    const Cell cell{call.number("x"), call.number("y")};
    if (call.text("replaceStoneFighterId").empty()) {
        placeStatue(call.player(), id, cell);
    } else {
        replaceStatue(call.player(), id, call.number("replaceStoneFighterId"), cell);
    }
    return {};
}

Json::Value takeStatueOff(Call& call) {
    storeStatue(call.player(), call.number("stoneFighterId"));
    return {};
}

Json::Value discardStatue(Call& call) {
    loseStatue(call.player(), call.number("stoneFighterId"));
    return {};
}

Json::Value clearGroundTrash(Call& call) {
    const int groundId = call.number("groundId", 1, Cell::columns * Cell::rows);
    clearWeed(call.player(), Cell::numbered(groundId - 1));
    return {};
}

const Commands commands{
    {"getStoneFighterInfo", getStoneFighterInfo},
    {"getStoneFighterInfoByPage", getStoneFighterInfoByPage},
    {"getStoneFighterDetailInfo", getStoneFighterDetailInfo},
    {"addStoneFighter", setStatueDown},
    {"moveStoneFighter", setStatueDown},
    {"deleteStoneFighter", takeStatueOff},
    {"deleteStoneFighterId", discardStatue},
    {"clearGroundTrash", clearGroundTrash},
};

}  // namespace

}  // namespace server
