#pragma once

// How the things that several features tell are written into a reply. A tell...() adds keys to an
// object; a ...Reply() makes a value of its own. Souls and battles have headers of their own.

#include <json/value.h>

#include <algorithm>
#include <initializer_list>
#include <string>
#include <vector>

#include "server/rules/rewards.h"
#include "server/rules/stages.h"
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

// "hpMax", "attack" and "defense".
void tellValues(Json::Value& data, const Values& values);
Json::Value boneReply(const Bone& bone);
Json::Value statueReply(const Statue& statue);
Json::Value statueInFull(const Statue& statue);  // with its values
// A page of the stored statues: "pageStoneFighterInfo", and "pageInfo" with the store's size.
Json::Value storePageReply(const PlayerState& player, int pageId, int pageSize);

// A country of the world map and of the soul cauldron's.
Json::Value regionReply(const Region& region);

}  // namespace server
