#pragma once

#include <string>

#include "engine/json.h"

namespace http_net {

// Whose a request or reply of the platform is. Replies have ids of their own.
enum GAME_DATA_PACK : unsigned {
    PLATFORM_PACK_LOGIN_CHECK = 0,
    PLATFORM_PACK_LOGIN_CHECK_REPLY = 1,
    PLATFORM_PACK_REGIST_REPLY = 3,
    PLATFORM_PACK_CREATE_ORDER = 8,
    PLATFORM_PACK_CREATE_ORDER_REPLY = 9,
};
inline constexpr unsigned kPackCount = 12;

// One request on its way to a server, or one reply on its way to its handlers.
struct DATA_PACK {
    unsigned id = 0;
    int commandId = 0;
    std::string json;  // a request's text
    ink::Json reply = {};
};

}  // namespace http_net
