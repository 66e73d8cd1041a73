// New souls: the cauldron, the decision about what it has drawn, and the inn.

#include "server/rules/cauldron.h"

#include "server/features/replies.h"
#include "server/features/soul_replies.h"
#include "server/rules/campaign.h"
#include "server/rules/souls.h"
#include "server/web/command.h"

namespace server {

namespace {

// What every purchase answers.
Json::Value purseReply(const PlayerState& player) {
    Json::Value data;
    tellPurse(data, player);
    data["openSlotNeedGold"] = nextRoomGold(player);
    return data;
}

// --- The cauldron -------------------------------------------------------------------------------

Json::Value getSearchSoulMap(Call& call) {
    // One that waits may go to the inn.
    if (call.player().cauldron.waitingSoul == 0) requireRoomForSoul(call.player());
    return listOf(openRegions(call.player()), regionReply);
}

Json::Value getSoulForJuHunDing(Call& call) {
    const int kind = summon(call.player(), call.number("castleDefId"), call.now(), call.dice());
    return soulOnOffer(call.player(), kind);
}

template <Payment payment>
Json::Value take(Call& call) {
    takeSummoned(call.player(), payment);
    return purseReply(call.player());
}

Json::Value store(Call& call) {
    lodgeSummoned(call.player(), call.now());
    return {};
}

Json::Value buyRoomAndStore(Call& call) {
    lodgeSummonedInNewRoom(call.player(), call.now());
    return purseReply(call.player());
}

Json::Value discard(Call& call) {
    releaseSummoned(call.player());
    return {};
}

// --- The inn ------------------------------------------------------------------------------------

Json::Value guestReply(const Guest& guest, Time now) {
    Json::Value data;
    data["juXianZhuangSoulId"] = std::to_string(guest.id);
    data["soulDefId"] = guest.kind;
    data["expiration"] = Json::Int64(guest.stay.ends);
    data["countDownOfExpiration"] = guest.stay.left(now);
    tellSoulPrices(data, guest.kind, "getSoulOfGoldPriceList");
    return data;
}

Json::Value listGuests(Call& call) {
    PlayerState& player = call.player();
    lookIntoInn(player, call.now(), call.dice());
    Json::Value data;
    data["juXianZhuangSoulInfo"] = listOf(guestsAt(player, call.now()), [&](const Guest& guest) {
        return guestReply(guest, call.now());
    });
    data["openSlotNeedGold"] = nextRoomGold(player);
    data["openSoulStorageNeedGold"] = 0;  // the storehouse doesn't grow
    return data;
}

template <Payment payment>
Json::Value recruit(Call& call) {
    recruitGuest(call.player(), call.number("juXianZhuangSoulId"), payment, call.now());
    return purseReply(call.player());
}

Json::Value dismiss(Call& call) {
    dismissGuest(call.player(), call.number("juXianZhuangSoulId"), call.now());
    return {};
}

Json::Value openRoom(Call& call) {
    buyRoom(call.player());
    return purseReply(call.player());
}

const Commands commands{
    {"getSearchSoulMap", getSearchSoulMap},
    {"getSoulForJuHunDing", getSoulForJuHunDing},
    {"getSoulForJuHunDingSoul", take<Payment::Materials>},
    {"getSoulGoldForJuHunDingSoul", take<Payment::Gold>},
    {"saveSoulForJuXianZhuang", store},
    {"expansionPackAndGetSoulForJuHunDing", buyRoomAndStore},
    {"giveUpSoulForJuHunDingSoul", discard},

    {"getSoulInnForJuXianZhuang", listGuests},
    {"getSoulForJuXianZhuangInn", recruit<Payment::Materials>},
    {"getSoulGoldForJuXianZhuangInn", recruit<Payment::Gold>},
    {"giveUpSoulForJuXianZhuangInn", dismiss},
    {"expansionPackForJuXianZhuang", openRoom},
};

}  // namespace

}  // namespace server
