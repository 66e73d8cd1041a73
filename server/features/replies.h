#pragma once

// How the things that several features tell are written into a reply. A tell...() adds keys to an
// object; a ...Reply() makes a value of its own.

#include <json/value.h>

#include <algorithm>
#include <initializer_list>
#include <string>
#include <vector>

#include "server/rules/rewards.h"
#include "server/rules/state.h"
#include "server/rules/strength.h"

namespace server {

// A list, also an empty one, of what `write` makes of each entry.
template <class Entries, class Write>
Json::Value listOf(const Entries& entries, Write write) {
    Json::Value list(Json::arrayValue);
    for (const auto& entry : entries)
        list.append(write(entry));
    return list;
}

// One page of a list, counted from 1. A page beyond the last is empty; there is at least one.
template <class Entry>
struct Page {
    Page(const std::vector<Entry>& all, int pageId, int pageSize) : id(pageId) {
        const long long size = std::max(1, pageSize);
        const long long count = std::ssize(all);
        const long long first = pageId < 1 ? count : std::min((pageId - 1) * size, count);
        entries.assign(all.begin() + first, all.begin() + std::min(first + size, count));
        total = int(std::max(1LL, (count + size - 1) / size));
    }

    // The "pageInfo".
    Json::Value info() const {
        Json::Value data;
        data["pageId"] = id;
        data["totalPages"] = total;
        return data;
    }

    std::vector<Entry> entries;
    int id;
    int total = 1;
};

// Names and messages travel encoded; the state keeps them plain.
std::string encoded(const std::string& text);
// Seconds, as the texts that replies want.
std::string leftText(const Cooldown& cooldown, Time now);
std::string lengthText(const Cooldown& cooldown, Time now);

// "level", "exp", "vipLevel", "money", "gold" and the like, as the city and the profile read them.
void tellFigures(Json::Value& data, const PlayerState& player);
// "userMoney", "userGold", "userWood", "userMineral".
void tellPurse(Json::Value& data, const PlayerState& player,
               std::initializer_list<Resource> resources = {Resource::Money, Resource::Gold,
                                                            Resource::Wood, Resource::Mineral});
// "rewardType", "amount" and "paramId".
Json::Value rewardReply(const Reward& reward);

// "hpMax", "attackMin" and so on.
void tellStrength(Json::Value& data, const Strength& strength);
// Ids, place, level and values: an entry of any list of souls.
Json::Value soulReply(const PlayerState& player, const Soul& soul);
// With name, description, skills and combinations too. It may be one that the player doesn't have:
// soulInFull(player, {.kind = 182}).
Json::Value soulInFull(const PlayerState& player, const Soul& soul);
// "moneyPrice", "woodPrice", "mineralPrice", and the gold that pays instead.
void tellSoulPrices(Json::Value& data, int kind, const char* goldKey);
// A kind of soul in full, with its prices and what the player has to pay them.
Json::Value soulOnOffer(const PlayerState& player, int kind);
// The "soulInfo": the souls on the balls.
Json::Value lineUpReply(const PlayerState& player);

Json::Value boneReply(const Bone& bone);
Json::Value statueReply(const Statue& statue);
// A page of the stored statues: "pageStoneFighterInfo", and "pageInfo" with the store's size.
Json::Value storePageReply(const PlayerState& player, int pageId, int pageSize);

}  // namespace server
