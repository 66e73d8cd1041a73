#include "server/options.h"

namespace server {

std::filesystem::path projectFolder() {
    return PROJECT_FOLDER;
}

}  // namespace server
