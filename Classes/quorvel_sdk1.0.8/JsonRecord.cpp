/*
 * Turns records into JSON text and back, one member per call. A record's Describe hands its
 * members to a writer, which collects the pairs in one string, or to a reader, which looks each
 * key up in parsed JSON and overwrites the member. Values reach the writer's Add as finished JSON,
 * so quoting happens before it.
 */
#include "Classes/quorvel_sdk1.0.8/JsonRecord.h"

#include <json/writer.h>

#include <charconv>

#include "Classes/quorvel_sdk1.0.8/PlatformLog.h"

namespace sp_platform {

namespace {

std::string Quoted(const std::string& text) {
    Json::StreamWriterBuilder builder;
    builder["emitUTF8"] = true;
    return Json::writeString(builder, text);
}

}  // namespace

void JsonWriter::operator()(std::string_view key, const std::string& text) {
    Add(key, Quoted(text));
}

void JsonWriter::operator()(std::string_view key, int number) {
    Add(key, std::to_string(number));
}

void JsonWriter::operator()(std::string_view key, std::uint32_t number) {
    Add(key, std::to_string(number));
}

void JsonWriter::operator()(std::string_view key, float number) {
    char text[32];  // not through printf: it would write the locale's comma
    // Large values turn to exponents: 0.5 gives 0.5, but 1234567 gives 1.23457e+06. No terminating
    // zero is written, hence the end pointer.
    const auto end =
        std::to_chars(text, text + sizeof(text), number, std::chars_format::general, 6).ptr;
    Add(key, {text, end});
}

void JsonWriter::operator()(std::string_view key, bool flag) {
    Add(key, flag ? "true" : "false");
}

void JsonWriter::Object(std::string_view key, const std::string& json) {
    if (!json.empty()) Add(key, json);
}

void JsonWriter::Add(std::string_view key, std::string_view value) {
    if (!m_Pairs.empty()) m_Pairs += ',';
    // The key goes in unescaped, so it must be a plain name.
    m_Pairs.append("\"").append(key).append("\":").append(value);
}

ink::Json parsepStringToJson(const std::string& text) {
    const ink::Json json = ink::Json::parse(text);
    if (!json) QVL_Print("------- BaseDataModel::parsepStringToJson error! --------");
    return json;
}

void JsonReader::operator()(std::string_view key, std::string& text) const {
    const ink::Json value = Member(key);
    text = m_Manner == Manner::Lenient || value.isText() ? value.text() : "";
}

void JsonReader::operator()(std::string_view key, int& number) const {
    number = Number(key).integer();
}

void JsonReader::operator()(std::string_view key, std::uint32_t& number) const {
    number = std::uint32_t(Number(key).integer());
}

void JsonReader::operator()(std::string_view key, float& number) const {
    number = float(Number(key).real());
}

ink::Json JsonReader::Member(std::string_view key) const {
    // Of duplicate keys the first wins.
    for (const ink::Json& member : m_Json)
        if (member.name() == key) return member;
    return {};
}

ink::Json JsonReader::Number(std::string_view key) const {
    const ink::Json value = Member(key);
    // A text does not count as a number: "12" reads as 0 in either manner.
    const bool counts = m_Manner == Manner::Lenient ? !value.isText() : value.isNumber();
    return counts ? value : ink::Json();
}

}  // namespace sp_platform
