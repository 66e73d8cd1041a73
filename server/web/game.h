#pragma once

#include <json/value.h>

#include <functional>
#include <map>
#include <mutex>
#include <string>

#include "server/options.h"
#include "server/rules/dice.h"
#include "server/web/clock.h"
#include "server/web/saved_game.h"

namespace server {

class Call;
class Request;

// Game answers the requests of the players: it checks who asks, runs the command of the "act=" and
// keeps what the command has changed. It may be called from any thread.
class Game {
  public:
    // Throws std::runtime_error when the state file can't be used.
    explicit Game(Options options);

    // Once the program has its port: this is where clients reach it, without a path.
    void open(std::string host);
    std::string address(int serverId) const;
    std::string filesAddress() const { return host_ + "/files"; }

    // The reply text.
    std::string answer(int serverId, const Request& request);

    // Changes a player outside any command, as a purchase does; false when there is no such
    // player. A Refusal passes through.
    bool edit(const Account& account, const std::function<void(PlayerState&)>& change);
    Account lastLogin();

    const Options& options() const { return options_; }
    Clock& clock() { return clock_; }

  private:
    friend class Call;

    Json::Value run(Call& call);
    void findPlayer(Call& call);
    PlayerState newPlayer() const;
    void keep(Call& call);

    const Options options_;
    Clock clock_;
    std::string host_;

    std::mutex lock_;  // one command at a time
    SavedGame saved_;
    Dice dice_;
    std::map<std::string, Account> accountOf_;  // by session
    std::map<Account, std::string> sessionOf_;  // the latest
    Account lastLogin_;
};

}  // namespace server
