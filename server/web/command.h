#pragma once

// What a file of features/ works with: the call that a command answers, and how it is registered.

#include <json/value.h>

#include <filesystem>
#include <initializer_list>
#include <optional>
#include <string>
#include <vector>

#include "server/rules/dice.h"
#include "server/rules/refusal.h"
#include "server/rules/rivals.h"
#include "server/rules/state.h"
#include "server/web/request.h"
#include "server/web/saved_game.h"

namespace server {

class Game;

// Call is one request on its way through a command: what was asked, by whom, and when.
class Call {
  public:
    Call(Game& game, int serverId, const Request& request);

    // The parameters. One that is absent reads as "", 0 or an empty list.
    bool has(const char* parameter) const { return request_.has(parameter); }
    std::string text(const char* parameter) const { return request_.text(parameter); }
    std::string decoded(const char* parameter) const;  // a name or a message
    int number(const char* parameter) const;
    int number(const char* parameter, int least, int most) const;  // refuses any other
    std::vector<int> numbers(const char* parameter) const;         // "4_17_9"

    Time now() const { return now_; }
    Dice& dice();
    int serverId() const { return change_.account.serverId; }

    // The player who asks. Commands for anyone have none before login().
    PlayerState& player() { return change_.player.value(); }
    // What all players of this game server share.
    SharedState& shared();
    // Its made-up players, as the one who asks meets them.
    const Rivals& rivals() { return rivalsOf(player(), serverId()); }

    // Finds or creates the account of a platform user on this game server. Returns the id of the
    // session that opens when the command has succeeded.
    std::string login(const std::string& user);
    bool hasAccount(const std::string& user) const;

    // How many game servers there are, and where clients reach one of them.
    int servers() const;
    std::string address(int serverId) const;
    // The folder of the served files, maybe none, and where clients reach it.
    const std::filesystem::path& files() const;
    std::string filesAddress() const;

  private:
    friend class Game;

    Game& game_;
    const Request& request_;
    const Time now_;
    SavedGame::Change change_;
    std::string newSession_;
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
