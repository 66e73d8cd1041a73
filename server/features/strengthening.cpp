// The strengthening screens: dragon bones, feeding souls, building and feeding statues.

#include "server/rules/strengthening.h"

#include <climits>

#include "server/features/replies.h"
#include "server/features/soul_replies.h"
#include "server/rules/bones.h"
#include "server/rules/souls.h"
#include "server/rules/statues.h"
#include "server/web/command.h"

namespace server {

namespace {

int pageId(const Call& call) {
    return call.number("pageId", 1, INT_MAX);
}

int pageSize(const Call& call) {
    return call.number("pageSize", 1, INT_MAX);
}

// --- Dragon bones -------------------------------------------------------------------------------

// A bone's id is the number of its ball.
Bone& askedBone(Call& call) {
    const int ball = call.number("dragonBoneId");
    if (!isOpen(call.player(), ball)) throw Refusal{NotOwned};
    return boneOf(call.player(), ball);
}

Json::Value showBone(Call& call) {
    const Bone& bone = askedBone(call);
    Json::Value data = boneReply(bone);
    data["money"] = priceOfNextLevel(bone).money;
    data["nextHpMax"] = boneValues(std::min(bone.level + 1, highestBoneLevel)).hp;
    return data;
}

Json::Value upgradeDragonBone(Call& call) {
    upgradeBone(call.player(), askedBone(call));
    Json::Value data = showBone(call);
    tellPurse(data, call.player(), {Resource::Money});
    return data;
}

// --- Souls --------------------------------------------------------------------------------------

Json::Value soulPage(Call& call, int id) {
    const Page page(soulsToFeed(call.player()), id, pageSize(call));
    Json::Value data;
    data["soul"] = soulList(call.player(), page.entries);
    data["pageInfo"] = page.info();
    return data;
}

Json::Value showSouls(Call& call) {
    Json::Value data;
    data["soulInfo"] = lineUpReply(call.player());
    data["soulIdList"] = soulPage(call, 1);
    return data;
}

Json::Value turnSoulPage(Call& call) {
    return soulPage(call, pageId(call));
}

Json::Value upgradeSoul(Call& call) {
    PlayerState& player = call.player();
    Json::Value data =
        soulReply(player, feedSoul(player, call.number("soulId"), call.numbers("eatSoulIdList")));
    data["soulInfo"] = lineUpReply(player);  // food from the aid area had a part in its strength
    return data;
}

// --- Statues ------------------------------------------------------------------------------------

Json::Value piecesReply(const PlayerState& player, int kind) {
    return listOf(piecesOfKind(kind), [&](int piece) {
        Json::Value data;
        data["stoneFighterPieceDefId"] = piece;
        data["amount"] = piecesOwned(player, piece);
        return data;
    });
}

Json::Value showStore(Call& call) {
    return storePageReply(call.player(), 1, pageSize(call));
}

Json::Value turnStorePage(Call& call) {
    return storePageReply(call.player(), pageId(call), pageSize(call));
}

Json::Value showWorkshop(Call& call) {
    Json::Value data = showStore(call);
    data["stoneFighterPieceInfo"] = piecesReply(call.player(), 1);
    return data;
}

Json::Value showPieces(Call& call) {
    return piecesReply(call.player(), call.number("stoneFighterDefId"));
}

Json::Value build(Call& call) {
    buildStatue(call.player(), call.number("stoneFighterDefId"));
    return {};
}

Json::Value showStatue(Call& call) {
    return statueInFull(findStatue(call.player(), call.number("stoneFighterId")));
}

Json::Value upgradeStatue(Call& call) {
    return statueInFull(feedStatue(call.player(), call.number("mainStoneFighterId"),
                                   call.numbers("stoneFighterIdArr")));
}

const Commands commands{
    {"getUpgradeDragonBonePriceInfo", showBone},
    {"upgradeDragonBone", upgradeDragonBone},
    {"getSoulForStrengthen", showSouls},
    {"getSoulForStrengthenByPage", turnSoulPage},
    {"upgradeSoulForStrengthen", upgradeSoul},
    {"getUserSynthesisStoneInit", showWorkshop},
    {"getStoneFighterPieceOfstoneFighterDefId", showPieces},
    {"addNewStoneFighter", build},
    {"getStrengthenUserStoneInit", showStore},
    {"getStoneFighterOfNextPage", turnStorePage},
    {"getUserStoneFighterInfo", showStatue},
    {"upgradeStrengthenUserStoneFighter", upgradeStatue},
};

}  // namespace

}  // namespace server
