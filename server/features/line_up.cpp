// The line-up screen and the manor's tab of the player's souls: who is where, and all their moves.

#include "server/rules/line_up.h"

#include "server/features/replies.h"
#include "server/features/soul_replies.h"
#include "server/rules/arrange.h"
#include "server/rules/souls.h"
#include "server/web/command.h"

namespace server {

namespace {

// --- Lists --------------------------------------------------------------------------------------

Json::Value storehousePage(Call& call, int pageId, const char* key) {
    const PlayerState& player = call.player();
    const int pageSize = call.number("pageSize", 1, storehousePlaces);
    const std::vector<Soul> stored = soulsAt(player, Position::Storehouse);
    const Page page(stored, pageId, pageSize);
    Json::Value data;
    data[key] = soulList(player, page.entries);
    data["pageInfo"] = page.info();
    // A soul is put down on a free place, so the last page has one while there is room.
    if (hasRoom(player, Position::Storehouse))
        data["pageInfo"]["totalPages"] = int(stored.size()) / pageSize + 1;
    data["pageInfo"]["stoneFighterStorageMaxCapacityPage"] =
        (storehousePlaces + pageSize - 1) / pageSize;
    return data;
}

Json::Value getSouls(Call& call) {
    const PlayerState& player = call.player();
    Json::Value data = storehousePage(call, 1, "soulStorageIdInfo");
    data["supportSoulInfo"] = soulList(player, soulsAt(player, Position::Aid));
    tellStrength(data, lineUpStrength(player));
    return data;
}

Json::Value getPage(Call& call) {
    return storehousePage(call, call.number("pageId"), "soulInfo");
}

// --- Moves --------------------------------------------------------------------------------------

// The place of the soul that a parameter names, which has to be there; a free one for no name.
SoulPlace placeIn(Call& call, Position position, const char* parameter) {
    if (call.text(parameter).empty()) return {position};
    const SoulPlace place = placeOfSoul(call.player(), call.number(parameter));
    if (place.position != position) throw Refusal{NotOwned};
    return place;
}

// The game takes a move for complete only when its reply has data.
Json::Value movedReply(const PlayerState& player) {
    Json::Value data;
    data["soulInfo"] = lineUpReply(player);
    tellStrength(data, lineUpStrength(player));
    return data;
}

Json::Value exchangeWithBall(Call& call, const SoulPlace& place) {
    exchangePlaces(call.player(), placeOnBall(call.player(), call.number("orderId")), place);
    return movedReply(call.player());
}

Json::Value leaveBall(Call& call) {
    const auto position = Position(call.number("position"));
    if (position != Position::Aid && position != Position::Storehouse) throw Refusal{BadRequest};
    return exchangeWithBall(call, placeIn(call, position, "soulId"));
}

Json::Value comeOnBall(Call& call) {
    return exchangeWithBall(call, placeOfSoul(call.player(), call.number("soulId")));
}

Json::Value exchangeAidAndStored(Call& call) {
    exchangePlaces(call.player(), placeIn(call, Position::Aid, "supportSoulId"),
                   placeIn(call, Position::Storehouse, "wareHouseSoulId"));
    return movedReply(call.player());
}

Json::Value deleteSoul(Call& call) {
    loseSoul(call.player(), call.number("soulId"));
    return movedReply(call.player());
}

// --- Balls --------------------------------------------------------------------------------------

Json::Value openDragonBone(Call& call) {
    Json::Value data = boneReply(buyBall(call.player(), call.number("orderId")));
    tellPurse(data, call.player(), {Resource::Gold});
    return data;
}

const Commands commands{{"getSoulInfoForJuXianZhuang", getSouls},
                        {"getSoulInfoForJuXianZhuangByPage", getPage},
                        {"soulToSupportSoulOrWareHouseSoul", leaveBall},
                        {"supportSoulOrWareHouseSoulToSoul", comeOnBall},
                        {"soulToSoul", comeOnBall},
                        {"supportSoulAsWareHouseSoulReplaceSoul", exchangeAidAndStored},
                        {"wareHouseSoulAsSupportSoulReplaceSoul", exchangeAidAndStored},
                        {"deleteSoul", deleteSoul},
                        {"openDragonBone", openDragonBone}};

}  // namespace

}  // namespace server
