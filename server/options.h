#pragma once

#include <filesystem>
#include <optional>
#include <string>

#include "Classes/Common/Settings.h"
#include "server/clock.h"

namespace server {

// The folder of the project, where the sample data and the game's tables lie.
std::filesystem::path projectFolder();

struct Options {
    int port = 0;                     // 0 takes a free one
    std::filesystem::path stateFile;  // where the players are kept; empty keeps them in memory
    std::string newPlayers = "new";   // what an unknown user becomes: a kind of data/players.json
    int servers = 3;                  // length of the server list, up to 30
    std::string signingKey = ZR::kLocalSigningKey;
    std::optional<unsigned> seed;  // fixes the dice
    Clock::Source clock;           // empty for the real time
    std::filesystem::path root = projectFolder();
};

}  // namespace server
