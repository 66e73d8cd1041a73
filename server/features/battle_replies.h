#pragma once

// The two replies of a battle of any kind: before the shot, and after it.

#include <json/value.h>

#include "server/rules/battle.h"

namespace server {

// What the game shows while the player aims.
Json::Value armiesReply(const Army& attacker, const Army& defender);

// The fight for the game to replay, its rating, the collected spoils and the player's stamina. It
// also pays and tells the achievements that are due, so it comes last in a command.
Json::Value battleReply(PlayerState& player, const Battle& battle, const Spoils& spoils = {});

}  // namespace server
