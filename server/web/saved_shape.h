#pragma once

// The state as JSON and back: for the saved file, and for the first values of new players.

#include <json/value.h>

#include <string>

#include "server/rules/state.h"

namespace server {

// A player who has just begun, by data/players.json: "novice", "new" or "old".
PlayerState firstState(const std::string& kind);

// What a saved player lacks keeps the first value of its kind, so that a game saved before a
// feature was there still loads. Loading throws std::exception for what has another shape.
PlayerState loadPlayer(const Json::Value& saved);
Json::Value savePlayer(PlayerState player);

SharedState loadShared(const Json::Value& saved);
Json::Value saveShared(SharedState shared);

}  // namespace server
