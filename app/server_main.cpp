// The local game server as a program of its own: ./play starts it beside the game.

#include <charconv>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <filesystem>
#include <optional>
#include <random>
#include <string>
#include <vector>

#include "engine/files.h"
#include "server/game_server.h"

namespace fs = std::filesystem;

namespace {

constexpr const char* usage = R"(liusha-server [options]
  --port N         listen there instead of on 8620
  --player KIND    what an unknown user becomes: novice (has nothing and meets the guide; the
                   default), new (is past the guide but has no role yet) or old (has a grown city);
                   each kind has players of its own, who go on where they were
  --new            begin anew; the players until now are put aside
  --state FILE     keep the players there instead of in the user's data folder
  --servers N      length of the server list, 1 to 30
  --files FOLDER   serve these resources instead of the build's sample
  --trouble ACT=T  spoil the replies to a command, or to all (*): T is an error code, empty,
                   nonsense, nodata, lost, late:MILLISECONDS or spoil:SEED; to a file: an HTTP
                   status, cut:BYTES, slow:MILLISECONDS, noranges or nolength
)";

constexpr int highestPort = 65535;
constexpr int mostServers = 30;

// In the user's data folder, beside the game's own settings.
fs::path usualStateFile(const std::string& kind) {
    ink::Files::instance().setProgramName("liusha");
    return ink::Files::instance().writablePath() +
           (kind == "novice" ? "server.json" : "server-" + kind + ".json");
}

struct CommandLine {
    server::Options options;
    std::optional<fs::path> stateFile;
    std::vector<std::pair<std::string, server::Trouble>> troubles;
};

bool readNumber(const std::string& text, int least, int most, int& number) {
    const char* end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, number);
    return error == std::errc() && stop == end && number >= least && number <= most;
}

// False when there is something that can't be understood.
bool read(int argc, char** argv, CommandLine& line) {
    for (int i = 1; i < argc; ++i) {
        const std::string name = argv[i];
        if (name == "--new") {
            line.options.beginAnew = true;
            continue;
        }
        if (i + 1 == argc) return false;
        const std::string value = argv[++i];
        if (name == "--port") {
            if (!readNumber(value, 0, highestPort, line.options.port)) return false;
        } else if (name == "--state") {
            line.stateFile = value;
        } else if (name == "--player" && (value == "novice" || value == "new" || value == "old")) {
            line.options.newPlayers = value;
        } else if (name == "--files") {
            line.options.files = value;
        } else if (name == "--servers") {
            if (!readNumber(value, 1, mostServers, line.options.servers)) return false;
        } else if (name == "--trouble" && value.find('=') != std::string::npos) {
            const std::size_t sign = value.find('=');
            const auto trouble = server::Trouble::read(value.substr(sign + 1));
            if (!trouble) return false;
            line.troubles.emplace_back(value.substr(0, sign), *trouble);
        } else {
            return false;
        }
    }
    return true;
}

}  // namespace

int main(int argc, char** argv) {
    if (argc == 2 && argv[1] == std::string("--help")) {
        std::fputs(usage, stdout);
        return 0;
    }
    CommandLine line;
    line.options.port = ZR::kLocalServerPort;
    line.options.newPlayers = "novice";
    line.options.files = server::updateSampleFolder();
    // The game notes under a player's id what it has told him: another city needs other ids.
    line.options.firstUserId += int(std::random_device()() % 800'000);
    if (const char* key = std::getenv("LIUSHA_SIGNING_KEY")) line.options.signingKey = key;
    if (!read(argc, argv, line)) {
        std::fputs(usage, stdout);
        return 2;
    }
    line.options.stateFile =
        line.stateFile ? *line.stateFile : usualStateFile(line.options.newPlayers);

    // Before any thread starts, so that only the wait below gets them.
    sigset_t endings;
    sigemptyset(&endings);
    sigaddset(&endings, SIGINT);
    sigaddset(&endings, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &endings, nullptr);
    try {
        server::GameServer server(line.options);
        for (const auto& [act, trouble] : line.troubles)
            server.trouble(act, trouble);
        std::printf("game server at %s\nplayers kept in %s\n", server.url().c_str(),
                    line.options.stateFile.c_str());
        std::fflush(stdout);
        int signal = 0;
        sigwait(&endings, &signal);
    } catch (const std::exception& fault) {
        std::fprintf(stderr, "the game server can't start: %s\n", fault.what());
        return 1;
    }
    return 0;
}
