#pragma once

#include <json/value.h>

#include <filesystem>
#include <string>
#include <vector>

namespace server {

// Data reads what the server's world is made of: its own sample data and the game's tables. Files
// are read anew each time, so that an edit shows in the next reply.
class Data {
  public:
    using Row = std::vector<std::string>;

    explicit Data(std::filesystem::path root) : root_(std::move(root)) {}

    // server/data/<name>.json. Throws std::runtime_error when it is missing or broken.
    Json::Value sample(const std::string& name) const;
    // Resources/config/<name>-zh.txt, every row as texts; the first cell is the id.
    std::vector<Row> table(const std::string& name) const;

  private:
    std::filesystem::path root_;  // the folder of the project
};

// Reads a JSON file. Throws std::runtime_error when it is missing or broken.
Json::Value readJson(const std::filesystem::path& file);
// An empty object for a text that holds none.
Json::Value parseObject(const std::string& text);
// In one line, unless there is an indentation.
std::string writeJson(const Json::Value& value, const char* indentation = "");

}  // namespace server
