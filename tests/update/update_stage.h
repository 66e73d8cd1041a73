#pragma once

#include <chrono>
#include <filesystem>
#include <fstream>
#include <optional>
#include <set>
#include <string>
#include <thread>

#include "Classes/UpdateAppRes/CBFileUtils.h"
#include "engine/files.h"
#include "tests/player/player.h"

// A game whose server offers the files of a folder of the test's own, at first none.
struct UpdateStage {
    explicit UpdateStage(ink::Size window = {1136, 640}) : player(optionsFor(window)) {}
    ~UpdateStage() { std::filesystem::remove_all(served()); }

    // The server's side.
    static std::filesystem::path served() {
        return std::filesystem::temp_directory_path() /
               ("liusha-served-" + std::to_string(getpid()));
    }
    static void serve(const std::string& name, const std::string& content) {
        write(served() / name, content);
    }
    std::string urlOf(const std::string& name) const {
        return player.server.host() + "/files/" + name;
    }

    // The game's resource folder.
    static std::string folder() { return ZR::CBFileUtils::GetInstance()->getAppResourcePath(); }
    static void put(const std::string& name, const std::string& content) {
        write(folder() + name, content);
    }
    static std::optional<std::string> stored(const std::string& name) {
        return ink::Files::instance().read(folder() + name);
    }
    static std::set<std::string> files() {
        std::set<std::string> names;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder())) {
            if (!entry.is_directory()) names.insert(entry.path().string().substr(folder().size()));
        }
        return names;
    }

    // Lets frames pass until something holds. The workers need real time, on a busy machine much.
    bool waitFor(const std::function<bool()>& condition) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1);
        while (!condition()) {
            if (std::chrono::steady_clock::now() > end) return false;
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            player.wait(0.02);
        }
        return true;
    }

    Player player;

  private:
    static Player::Options optionsFor(ink::Size window) {
        Player::Options options = Player::as("old", window);
        options.server.files = served();
        return options;
    }
    static void write(const std::filesystem::path& path, const std::string& content) {
        std::filesystem::create_directories(path.parent_path());
        std::ofstream(path, std::ios::binary) << content;
    }
};

// So many bytes, of which no stretch is like the one before.
inline std::string numbered(std::size_t size) {
    std::string text;
    for (int number = 0; text.size() < size; ++number)
        text += std::to_string(number) + " ";
    return text.substr(0, size);
}
