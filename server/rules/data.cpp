#include "server/rules/data.h"

#include <json/reader.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <fstream>
#include <mutex>
#include <sstream>
#include <stdexcept>
#include <unordered_map>

#include "server/options.h"

namespace server {

namespace {

std::vector<std::string> split(const std::string& text, char separator) {
    std::vector<std::string> parts;
    std::istringstream stream(text);
    for (std::string part; std::getline(stream, part, separator);)
        parts.push_back(part);
    return parts;
}

std::vector<Row> readTable(const std::filesystem::path& file) {
    std::ifstream stream(file);
    if (!stream) throw std::runtime_error(file.string() + " can't be read");
    std::vector<Row> rows;
    std::string line;
    std::getline(stream, line);  // the column types
    while (std::getline(stream, line)) {
        if (!line.empty() && line[0] != '#') rows.push_back({split(line, '\t')});
    }
    return rows;
}

// Rules ask thousands of times in one request, so the file's path is only spelled out to read it.
template <class Read>
const auto& readOnce(const std::string& name, Read read) {
    static std::mutex lock;
    static std::unordered_map<std::string, decltype(read())> known;
    std::lock_guard guard(lock);
    auto found = known.find(name);
    if (found == known.end()) found = known.emplace(name, read()).first;
    return found->second;
}

}  // namespace

const Json::Value& sample(const std::string& name) {
    return readOnce(name,
                    [&] { return readJson(projectFolder() / "server/data" / (name + ".json")); });
}

const std::vector<Row>& table(const std::string& name) {
    return readOnce(
        name, [&] { return readTable(projectFolder() / "Resources/config" / (name + "-zh.txt")); });
}

int constant(const char* name) {
    return sample("constants")[name].asInt();
}

std::vector<int> readNumbers(const Json::Value& list) {
    std::vector<int> numbers;
    for (const Json::Value& number : list)
        numbers.push_back(number.asInt());
    return numbers;
}

const Json::Value& entryOrLast(const Json::Value& list, int index) {
    return list[std::clamp(index, 0, int(list.size()) - 1)];
}

double figureBetween(const Json::Value& anchors, const char* key, int at, const char* figure) {
    Json::ArrayIndex next = 1;
    while (next + 1 < anchors.size() && anchors[next][key].asInt() < at)
        ++next;
    const Json::Value& from = anchors[next - 1];
    const Json::Value& to = anchors[next];
    const double first = from[key].asDouble();
    return std::lerp(from[figure].asDouble(), to[figure].asDouble(),
                     (at - first) / (to[key].asDouble() - first));
}

std::vector<int> splitNumbers(const std::string& text) {
    std::vector<int> numbers;
    for (const std::string& part : split(text, '_'))
        std::from_chars(part.data(), part.data() + part.size(), numbers.emplace_back());
    return numbers;
}

Json::Value readJson(const std::filesystem::path& file) {
    std::ifstream stream(file);
    if (!stream) throw std::runtime_error(file.string() + " can't be read");
    Json::Value value;
    std::string fault;
    Json::CharReaderBuilder reader;
    reader["collectComments"] = false;  // or they would be written into replies
    if (!Json::parseFromStream(reader, stream, &value, &fault))
        throw std::runtime_error(file.string() + ": " + fault);
    return value;
}

}  // namespace server
