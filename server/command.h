#pragma once

#include <json/value.h>

#include <initializer_list>
#include <optional>
#include <string>

#include "server/player.h"
#include "server/request.h"

namespace server {

class Game;

// Call is one request on its way through a command: what was asked, by whom, and when.
class Call {
  public:
    Call(Game& game, int serverId, const Request& request);

    std::string text(const char* parameter) const { return request_.text(parameter); }
    int number(const char* parameter) const { return int(request_.number(parameter)); }
    const Data& data() const;
    std::int64_t now() const { return now_; }
    int serverId() const { return serverId_; }

    // The player who asks. Commands for anyone have none before login().
    Player& player() { return *player_; }
    // Finds or creates the account of a platform user on this game server and opens a session.
    // Returns the session's id.
    std::string login(const std::string& user);

    // How many game servers there are, and where clients reach one of them.
    int servers() const;
    std::string address(int serverId) const;

  private:
    friend class Game;

    Game& game_;
    const Request& request_;
    const int serverId_;
    const std::int64_t now_;
    std::string account_;  // where the player's state is kept
    std::optional<Player> player_;
};

// A command answers one "act=" with the reply's "data"; an empty value leaves "data" out.
using Command = Json::Value (*)(Call& call);

enum class For { Players, Anyone };  // players have logged in

// A feature makes its commands known by a constant of this type at the end of its file:
//     const Commands commands{{"getHpPrice", getHpPrice}, {"addHp", addHp}};
class Commands {
  public:
    struct Entry {
        const char* act;
        Command command;
        For whom = For::Players;
    };

    Commands(std::initializer_list<Entry> entries);
    static const Entry* find(const std::string& act);
};

}  // namespace server
