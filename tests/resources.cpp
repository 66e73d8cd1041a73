#include "tests/resources.h"

#include <unistd.h>

#include <cstdlib>
#include <string>

std::filesystem::path resourceFolder() {
    return RESOURCES;
}

std::filesystem::path paintedFolder() {
    return PAINTED;
}

std::filesystem::path pictureFolder() {
    return PICTURES;
}

void forgetOuterSettings() {
    for (char** line = environ; *line;) {
        const std::string setting = *line;
        if (setting.starts_with("LIUSHA_"))
            unsetenv(setting.substr(0, setting.find('=')).c_str());  // the next moves up
        else
            ++line;
    }
}
