#pragma once

#include <initializer_list>
#include <string>

#include "engine/json.h"
#include "server/game_server.h"

// Visitor plays on a local game server without the game: it signs and posts as the client does.
class Visitor {
  public:
    explicit Visitor(const server::GameServer& server)
        : host_(server.host()), path_(server.url().substr(host_.size())) {}

    // Logs in on the first game server of the list; later requests bear the session and the id.
    ink::Json login(const std::string& user = "tester");
    // The whole reply; parameters are texts of the form key=value.
    std::string text(const std::string& act, std::initializer_list<std::string> params = {});
    ink::Json ask(const std::string& act, std::initializer_list<std::string> params = {}) {
        return ink::Json::parse(text(act, params));
    }
    int code(const std::string& act, std::initializer_list<std::string> params = {}) {
        return ask(act, params).integer("code");
    }
    // The "data" of a reply that has to be good.
    ink::Json data(const std::string& act, std::initializer_list<std::string> params = {});

    std::string userId;
    std::string sessionId;
    std::string signingKey = ZR::kLocalSigningKey;
    long long clock = 0;  // what time stamps say instead of the game's time

  private:
    std::string host_;
    std::string path_;
};
