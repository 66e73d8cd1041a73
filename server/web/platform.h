#pragma once

#include <json/value.h>

#include <string>

namespace server {

class Game;

// The publisher's account server and billing server. A request is one JSON object behind "key=",
// taken as it stands: it is no form, and nothing in it is escaped.
struct PlatformRequest {
    explicit PlatformRequest(const std::string& body);

    Json::Value json;
    std::string act;  // "LOGIN", "CREATE"
};

// Checks a login, or takes an order and hands the gold to the player at once: nobody is billed
// here, and any token is good. An error code refuses either, with a message for the player.
std::string answerPlatform(Game& game, const PlatformRequest& request, int errorCode);

}  // namespace server
