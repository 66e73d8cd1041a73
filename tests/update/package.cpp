#include "tests/update/package.h"

#include <minizip/zip.h>
#include <unistd.h>

#include <cstring>
#include <filesystem>

#include "engine/files.h"

std::string packageOf(const Entries& entries) {
    const std::string path =
        std::filesystem::temp_directory_path() / ("liusha-package-" + std::to_string(getpid()));
    const zipFile zip = zipOpen(path.c_str(), APPEND_STATUS_CREATE);
    for (const auto& [name, content] : entries) {
        zipOpenNewFileInZip(zip, name.c_str(), nullptr, nullptr, 0, nullptr, 0, nullptr, 0, 0);
        zipWriteInFileInZip(zip, content.data(), unsigned(content.size()));
        zipCloseFileInZip(zip);
    }
    zipClose(zip, nullptr);
    const std::string bytes = ink::Files::instance().read(path).value();
    std::filesystem::remove(path);
    return bytes;
}

std::string claimingSize(std::string package, unsigned size) {
    // It stands before the entry's content, and in the directory.
    std::memcpy(&package[package.rfind("PK\3\4") + 22], &size, sizeof size);
    std::memcpy(&package[package.rfind("PK\1\2") + 24], &size, sizeof size);
    return package;
}
