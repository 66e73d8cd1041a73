#pragma once

#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <string>
#include <string_view>

#include "engine/files.h"
#include "engine/user_defaults.h"

// A fresh folder that serves as the writable one while a test runs, so that no test sees or changes
// what a player or another test has stored. Roots and search folders come back with its end, too.
class TempFolder {
  public:
    TempFolder() {
        std::filesystem::remove_all(path_);
        std::filesystem::create_directories(path_);
        ink::Files::instance().setWritablePath(path_);
        ink::UserDefaults::instance().reload();
    }
    ~TempFolder() {
        ink::Files::instance() = before_;
        ink::UserDefaults::instance().reload();
        std::filesystem::remove_all(path_);
    }
    TempFolder(const TempFolder&) = delete;
    TempFolder& operator=(const TempFolder&) = delete;

    const std::filesystem::path& path() const { return path_; }

    // Writes a file, with the folders on its way.
    void put(const std::filesystem::path& name, std::string_view content) const {
        std::filesystem::create_directories((path_ / name).parent_path());
        std::ofstream(path_ / name, std::ios::binary) << content;
    }

  private:
    const ink::Files before_ = ink::Files::instance();
    const std::filesystem::path path_ =
        std::filesystem::temp_directory_path() / ("liusha-test-" + std::to_string(getpid()));
};
