// Looking at souls: one in full, and the collection of a kingdom.

#include "server/features/replies.h"
#include "server/features/soul_replies.h"
#include "server/rules/data.h"
#include "server/rules/souls.h"
#include "server/web/command.h"

namespace server {

namespace {

Json::Value getSoulDetailInfo(Call& call) {
    return soulInFull(call.player(), findSoul(call.player(), call.number("soulId")));
}

// Also for the soul that waits in the cauldron, so it comes with its prices.
Json::Value juHunDingSoulShowInfo(Call& call) {
    return soulOnOffer(call.player(), call.number("soulDefId"));
}

Json::Value getSoulCollection(Call& call) {
    const int country = call.number("country", 1, countryCount);
    std::vector<int> all;
    std::vector<int> collected;
    for (const SoulKind& kind : soulKinds()) {
        if (kind.country != country) continue;
        all.push_back(kind.id);
        if (call.player().collection.contains(kind.id)) collected.push_back(kind.id);
    }
    Json::Value data;
    data["soulDefInfo"] = listOf(all, kindReply);
    data["soulCollectionInfo"]["souls"] = joinNumbers(collected);
    return data;
}

const Commands commands{
    {"getSoulDetailInfo", getSoulDetailInfo},
    {"juHunDingSoulShowInfo", juHunDingSoulShowInfo},
    {"getSoulCollectionForJuXianZhuang", getSoulCollection},
};

}  // namespace

}  // namespace server
