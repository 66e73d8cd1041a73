#pragma once

// How souls are written into a reply, from a mere face to the whole sheet with its prices.

#include <json/value.h>

#include <vector>

#include "server/rules/state.h"
#include "server/rules/strength.h"

namespace server {

// "hpMax", "attackMin" and so on.
void tellStrength(Json::Value& data, const Strength& strength);
// "soulDefId" alone, where a list shows only faces.
Json::Value kindReply(int kind);
// Ids, place, level and values: an entry of any list of souls.
Json::Value soulReply(const PlayerState& player, const Soul& soul);
Json::Value soulList(const PlayerState& player, const std::vector<Soul>& souls);
// With name, description, skills and combinations too. It may be one that the player doesn't have:
// soulInFull(player, {.kind = 182}).
Json::Value soulInFull(const PlayerState& player, const Soul& soul);
// "moneyPrice", "woodPrice", "mineralPrice", and the gold that pays instead.
void tellSoulPrices(Json::Value& data, int kind, const char* goldKey);
// A kind of soul in full, with its prices and what the player has to pay them.
Json::Value soulOnOffer(const PlayerState& player, int kind);
// The "soulInfo": the souls on the balls.
Json::Value lineUpReply(const PlayerState& player);

}  // namespace server
