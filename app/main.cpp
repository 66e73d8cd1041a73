#include <fcntl.h>
#include <unistd.h>

#include <cstdio>
#include <cstring>
#include <string>

#include "Classes/kernel/GameApplication.h"
#include "Classes/kernel/GameEntry.h"
#include "engine/files.h"
#include "engine/log.h"

namespace {

void setFolders() {
    ink::Files::instance().setProgramName("liusha");
    // Real resources go before painted ones.
    ink::Files::instance().setRoots({RESOURCE_FOLDER, PAINTED_FOLDER});
}

bool readWindowSize(const char* text, ink::Window::Options& options) {
    return std::sscanf(text, "%dx%d", &options.width, &options.height) == 2 && options.width > 0 &&
           options.height > 0;
}

// From now on the terminal gets only errors. The file is new each time, and for the player alone:
// it holds his requests.
void keepLog() {
    const std::string file = ink::Files::instance().writablePath() + "game.log";
    ::unlink(file.c_str());
    const int log = ::open(file.c_str(), O_CREAT | O_EXCL | O_WRONLY | O_CLOEXEC, 0600);
    if (log < 0) return ink::logError("log", "can't write %s", file.c_str());
    std::printf("The log is kept in %s\n", file.c_str());
    std::fflush(stdout);
    const int terminal = ::fcntl(STDERR_FILENO, F_DUPFD_CLOEXEC, 0);
    ::dup2(log, STDOUT_FILENO);
    ::dup2(log, STDERR_FILENO);
    ::close(log);
    ink::setLogListener([terminal](std::string_view line, bool error) {
        if (error) ::dprintf(terminal, "%s\n", std::string(line).c_str());
    });
}

}  // namespace

int main(int argc, char** argv) {
    ink::Window::Options options;
    options.title = "琉砂夜曲";
    bool keepsLog = false;
    for (int i = 1; i < argc; ++i) {
        if (std::strcmp(argv[i], "--window") == 0 && i + 1 < argc &&
            readWindowSize(argv[i + 1], options)) {
            ++i;
        } else if (std::strcmp(argv[i], "--keep-log") == 0) {
            keepsLog = true;
        } else {
            std::fprintf(stderr, "usage: %s [--window 1136x640] [--keep-log]\n", argv[0]);
            return 2;
        }
    }
    setFolders();
    if (keepsLog) keepLog();
    ZR::GameApplication game;
    const int result = game.run(options);
    if (result != 0) return result;  // without a window nothing was started
    // The systems go after the screens that talk to them, which have ended by now.
    ZR::GameEntry::GetInstance()->ReleaseGameRoot();
    return result;
}
