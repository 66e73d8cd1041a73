#pragma once

#include <chrono>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "server/options.h"
#include "server/web/request.h"
#include "server/web/trouble.h"

namespace server {

// GameServer is the local game server: it listens on the loopback device from its construction to
// its destruction. Tests run it in their own process on a free port, ./play as a program.
class GameServer {
  public:
    // Throws std::runtime_error when the port or the state file is taken.
    explicit GameServer(const Options& options = {});
    ~GameServer();

    const std::string& host() const;  // "http://127.0.0.1:" and the port
    // The root URL for clients; it leads to the first game server of the list.
    std::string url() const;

    // Makes trouble with the replies to one "act=", or to all of them with "*", until mended. The
    // account and billing servers know the acts LOGIN and CREATE. A served file goes by its name
    // in the folder, and only by that.
    void trouble(const std::string& act, Trouble trouble);
    void mend(const std::string& act);
    // Lets time pass at once.
    void skip(std::chrono::seconds time);

    // The player who has logged in last: a copy to look at, and a way to change it. Both need
    // server/rules/state.h.
    PlayerState player() const;
    void edit(const std::function<void(PlayerState&)>& change);

    // How many requests for an "act=" have come, and the last of them.
    int count(const std::string& act) const;
    Request last(const std::string& act) const;
    // The last one's body to the letter, for peers that get no form.
    std::string lastBody(const std::string& act) const;
    // What each GET of a served file has asked for: "bytes=300-", or "" for all of it.
    std::vector<std::string> ranges(const std::string& file) const;

  private:
    struct Web;
    std::unique_ptr<Web> web_;
};

}  // namespace server
