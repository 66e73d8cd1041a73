#pragma once

// What the server's world is made of: its own numbers and the game's tables. A file is parsed when
// it is first asked for and stays as it is until the program ends.

#include <json/value.h>

#include <filesystem>
#include <string>
#include <vector>

namespace server {

// A row of a table; column 0 is its key.
struct Row {
    std::vector<std::string> cells;

    const std::string& text(std::size_t column) const { return cells.at(column); }
    int number(std::size_t column) const { return std::stoi(text(column)); }
};

// server/data/<name>.json. Both throw std::runtime_error for a file that is missing or broken.
const Json::Value& sample(const std::string& name);
// Resources/config/<name>-zh.txt.
const std::vector<Row>& table(const std::string& name);

// A number of constants.json, which the client is told too.
int constant(const char* name);
// A list of whole numbers, such as the weights of a draw.
std::vector<int> readNumbers(const Json::Value& list);
// The entry of a list that is not empty; the last one stands for all later ones.
const Json::Value& entryOrLast(const Json::Value& list, int index);
// A figure on the straight line between two anchors of a list that is sorted by `key`: the one
// before `at` and the one after it.
double figureBetween(const Json::Value& anchors, const char* key, int at, const char* figure);

// Lists of numbers are written "3_14_6", in tables, requests and replies alike. What is no number
// reads as 0.
std::vector<int> splitNumbers(const std::string& text);
template <class Numbers>
std::string joinNumbers(const Numbers& numbers) {
    std::string text;
    for (const int number : numbers)
        text += (text.empty() ? "" : "_") + std::to_string(number);
    return text;
}

// Throws std::runtime_error when the file is missing or broken.
Json::Value readJson(const std::filesystem::path& file);

}  // namespace server
