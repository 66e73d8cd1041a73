#include "server/web/json_text.h"

#include <json/reader.h>
#include <json/writer.h>

#include <cctype>
#include <sstream>

namespace server {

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
