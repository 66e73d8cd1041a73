#include "server/options.h"

namespace server {

std::filesystem::path projectFolder() {
    return PROJECT_FOLDER;
}

std::filesystem::path updateSampleFolder() {
    return UPDATE_SAMPLE;
}

}  // namespace server
