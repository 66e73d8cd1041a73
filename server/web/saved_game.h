#pragma once

#include <json/value.h>

#include <filesystem>
#include <optional>
#include <string>

#include "server/rules/state.h"

namespace server {

// A platform user on one game server of the list; each server has players of its own.
struct Account {
    int serverId = 0;
    std::string user;

    // NOLINTNEXTLINE(modernize-use-nullptr): it finds a 0 in what the compiler writes
    auto operator<=>(const Account&) const = default;
};

// SavedGame holds the state of all players between commands, in the state file when there is one.
// It hands out copies and takes them back whole, so a command that is refused leaves no trace. They
// pass through their saved shape each time: a member that is not saved is missed at once.
class SavedGame {
  public:
    // What one command has changed. It is kept entirely or not at all.
    struct Change {
        Account account;
        std::optional<PlayerState> player = {};
        std::optional<SharedState> shared = {};
    };

    // Reads the file; one that is broken is put aside. Throws std::runtime_error when it can't be
    // read, or another server uses it. An empty path keeps everything in memory.
    explicit SavedGame(std::filesystem::path file);

    std::optional<PlayerState> player(const Account& account) const;
    int playerCount() const;
    SharedState shared(int serverId) const;

    // Refuses when the file can't be written, and all stays as it was.
    void keep(const Change& change);
    // Puts the file aside, before anybody has played. Throws std::runtime_error when it can't.
    void beginAnew();

  private:
    // Keeps other servers off the file for as long as this one lives.
    class Lock {
      public:
        explicit Lock(const std::filesystem::path& file);
        Lock(const Lock&) = delete;
        Lock& operator=(const Lock&) = delete;
        ~Lock();

      private:
        int descriptor_ = -1;
    };

    void replace(Json::Value state);

    const std::filesystem::path file_;
    const Lock lock_;
    Json::Value state_;
};

}  // namespace server
