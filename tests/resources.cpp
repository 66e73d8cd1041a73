#include "tests/resources.h"

std::filesystem::path resourceFolder() {
    return RESOURCES;
}

std::filesystem::path paintedFolder() {
    return PAINTED;
}

std::filesystem::path pictureFolder() {
    return PICTURES;
}
