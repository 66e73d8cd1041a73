#pragma once

#include <json/value.h>

#include <map>
#include <mutex>
#include <string>

#include "server/clock.h"
#include "server/data.h"
#include "server/options.h"

namespace server {

class Call;
class Player;
class Request;

// Game answers the requests of the players: it checks who asks, runs the command of the "act=" and
// keeps what the command has changed, in memory and in the state file.
class Game {
  public:
    // Reads the state file; one that is broken is put aside.
    explicit Game(Options options);

    // Where clients reach this program, without a path.
    void setHost(std::string host) { host_ = std::move(host); }
    std::string address(int serverId) const;

    // The reply text. May be called from any thread.
    std::string answer(int serverId, const Request& request);

    // Gold that a platform user has bought for the player on one of the game servers.
    void sell(int serverId, const std::string& user, int gold);

    const Options& options() const { return options_; }
    const Data& data() const { return data_; }
    Clock& clock() { return clock_; }
    std::string login(Call& call, const std::string& user);

  private:
    Json::Value run(Call& call);
    void findPlayer(Call& call);
    void keep(const std::string& account, const Player& player);
    void save() const;

    const Options options_;
    const Data data_;
    Clock clock_;
    std::string host_;

    std::mutex lock_;  // one command at a time
    Json::Value state_;
    std::map<std::string, std::string> accountOf_;  // by session
    std::map<std::string, std::string> sessionOf_;  // by account, the latest
};

}  // namespace server
