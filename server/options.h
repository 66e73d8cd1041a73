#pragma once

// What a program or a test tells a GameServer, and where the project's files lie.

#include <filesystem>
#include <functional>
#include <optional>
#include <string>

#include "Classes/Common/Settings.h"
#include "server/web/clock.h"

namespace server {

struct PlayerState;

// The folder of the project, where the sample data and the game's tables lie.
std::filesystem::path projectFolder();
// The files that the build makes for the resource update to fetch.
std::filesystem::path updateSampleFolder();

struct Options {
    int port = 0;                     // 0 takes a free one
    std::filesystem::path stateFile;  // where the players are kept; empty keeps them in memory
    bool beginAnew = false;           // puts them aside, once the server is sure to run
    int firstUserId = 10001;          // a file's players are numbered from here
    std::string newPlayers = "new";   // what an unknown user becomes: a kind of data/players.json
    std::function<void(PlayerState&)> prepare;  // changes the first values of each
    int servers = 3;                            // length of the server list, up to 30
    std::filesystem::path files;                // a folder to be served under /files/, if any
    std::string signingKey = ZR::kLocalSigningKey;
    std::optional<unsigned> seed;  // fixes the dice
    Clock::Source clock;           // empty for the real time
    // Sees whom a command leaves, before he is saved.
    std::function<void(const PlayerState&)> watch;
};

}  // namespace server
