// The game as a program of its own, started where it can't have a window; and its local server.

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/wait.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <string>

#include "tests/temp_folder.h"

namespace {

std::string pathOf(const char* program) {
    return std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / program;
}

}  // namespace

TEST(Program, SaysWhyItCantStart) {
    const std::string game = pathOf("liusha");
    struct Case {
        const char* driver;
        const char* options;
        const char* reason;
    };
    const Case cases[] = {
        {"-u SDL_VIDEODRIVER", "", "There is no window to be had"},
        {"SDL_VIDEODRIVER=nowhere", "", "nowhere not available"},
        {"SDL_VIDEODRIVER=offscreen", "--window 20000x20000", "too large"},
    };
    for (const Case& one : cases) {
        const std::string command =
            std::string("env -u DISPLAY -u WAYLAND_DISPLAY ") + "-u XDG_RUNTIME_DIR " + one.driver +
            " ASAN_OPTIONS=detect_leaks=0 timeout 20 \"" + game + "\" " + one.options + " 2>&1";
        std::FILE* program = popen(command.c_str(), "r");
        std::string output;
        char buffer[4096];
        while (std::fgets(buffer, sizeof(buffer), program))
            output += buffer;
        const int status = pclose(program);
        EXPECT_TRUE(WIFEXITED(status) && WEXITSTATUS(status) == 1) << status;
        EXPECT_THAT(output, testing::HasSubstr(one.reason));
    }
}

// Whoever looks into a grown city must not lose his own.
TEST(Program, TheServerKeepsEachKindOfPlayerInAFileOfItsOwn) {
    const TempFolder home;
    for (const auto& [options, file] : {std::pair{"", ".local/share/liusha/server.json"},
                                        {"--player old", ".local/share/liusha/server-old.json"},
                                        {"--player new --state mine.json", "mine.json"}}) {
        // The server ends with the shell, which waits for its address.
        const std::string command =
            "cd '" + home.path().string() + "'; HOME=$PWD XDG_DATA_HOME= SERVER=\"" +
            pathOf("liusha-server") + "\" bash -c 'read -r _ < <(" +
            "exec setpriv --pdeathsig TERM \"$SERVER\" --port 0 " + options + ")'";
        EXPECT_EQ(std::system(command.c_str()), 0);
        EXPECT_TRUE(std::filesystem::exists(home.path() / (file + std::string(".lock")))) << file;
    }
}
