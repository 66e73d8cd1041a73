#pragma once

#include <string>

namespace server {

// The publisher's account server and billing server. A request is one JSON object behind "key=",
// taken as it stands: it is no form, and nothing in it is escaped.
struct PlatformRequest {
    explicit PlatformRequest(const std::string& body);

    std::string json;
    std::string act;  // "LOGIN", "CREATE"
};

// Checks a login, or takes an order. An error code refuses it, with a message for the player.
std::string answerPlatform(const PlatformRequest& request, int errorCode = 0);

}  // namespace server
