#include "server/data.h"

#include <json/reader.h>
#include <json/writer.h>

#include <fstream>
#include <sstream>
#include <stdexcept>

namespace server {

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

Json::Value Data::sample(const std::string& name) const {
    return readJson(root_ / "server/data" / (name + ".json"));
}

std::vector<Data::Row> Data::table(const std::string& name) const {
    const std::filesystem::path file = root_ / "Resources/config" / (name + "-zh.txt");
    std::ifstream stream(file);
    if (!stream) throw std::runtime_error(file.string() + " can't be read");
    std::vector<Row> rows;
    std::string line;
    std::getline(stream, line);  // the column types
    while (std::getline(stream, line)) {
        if (line.empty() || line[0] == '#') continue;
        std::istringstream cells(line);
        Row& row = rows.emplace_back();
        for (std::string cell; std::getline(cells, cell, '\t');)
            row.push_back(cell);
    }
    return rows;
}

}  // namespace server
