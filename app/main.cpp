#include <cstdio>
#include <cstring>

#include "Classes/kernel/GameApplication.h"
#include "Classes/kernel/GameEntry.h"
#include "engine/director.h"
#include "engine/files.h"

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

}  // namespace

int main(int argc, char** argv) {
    ink::Window::Options options;
    options.title = "琉砂夜曲";
    for (int i = 1; i < argc; ++i) {
        if (std::strcmp(argv[i], "--window") == 0 && i + 1 < argc &&
            readWindowSize(argv[i + 1], options)) {
            ++i;
        } else {
            std::fprintf(stderr, "usage: %s [--window 1136x640]\n", argv[0]);
            return 2;
        }
    }
    setFolders();
    ZR::GameApplication game;
    const int result = game.run(options);
    if (result != 0) return result;  // without a window nothing was started
    // Screens die before the systems they talk to.
    ink::Director::instance().reset();
    ZR::GameEntry::GetInstance()->ReleaseGameRoot();
    return result;
}
