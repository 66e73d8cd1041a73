#include "server/rules/data.h"

#include <json/reader.h>
#include <json/writer.h>

#include <algorithm>
#include <cctype>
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

Json::Value parseObject(const std::string& text) {
    Json::Value value;
    std::istringstream stream(text);
    if (!Json::parseFromStream(Json::CharReaderBuilder(), stream, &value, nullptr) ||
        !value.isObject())
        return Json::objectValue;
    return value;
}

std::string writeJson(const Json::Value& value, const char* indentation) {
    Json::StreamWriterBuilder writer;
    writer["emitUTF8"] = true;
    writer["indentation"] = indentation;
    return Json::writeString(writer, value);
}

std::string keyAt(std::size_t place, const std::string& key) {
    return std::string{'\1', char('a' + place)} + key;
}

std::string writeReply(const Json::Value& reply) {
    constexpr std::string_view mark = R"("\u0001)";  // a place's letter follows
    std::string text = writeJson(reply);
    for (auto at = text.find(mark); at != text.npos; at = text.find(mark, at + 1)) {
        if (std::islower(static_cast<unsigned char>(text[at + mark.size()])))
            text.erase(at + 1, mark.size());
    }
    return text;
}

}  // namespace server
