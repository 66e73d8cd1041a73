#include "tests/resources.h"

std::filesystem::path resourceFolder() {
    return RESOURCES;
}
