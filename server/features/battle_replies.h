#pragma once

#include <json/value.h>

#include "server/rules/battle.h"
#include "server/rules/stages.h"

// The two replies of a battle of any kind, and what else the campaign shares with other features.
namespace server {

// What the game shows while the player aims.
Json::Value armiesReply(const Army& attacker, const Army& defender);

// The fight for the game to replay, its rating, the collected spoils and the player's stamina. It
// also pays and tells the achievements that are due, so it comes last in a command.
Json::Value battleReply(PlayerState& player, const Battle& battle, const Spoils& spoils = {});

// A country of the world map and of the soul cauldron's.
Json::Value regionReply(const Region& region);

}  // namespace server
