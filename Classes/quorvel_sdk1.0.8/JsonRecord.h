#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/json.h"

// Records that travel as JSON, to the publisher's servers or to the Java half, list their members
// once, in the order of the text:
//
//   static void Describe(auto& self, auto&& field) {
//       field("act", self.act);
//       field("amount", self.amount);
//   }
//
// WriteJson and ReadJson do the rest.
namespace sp_platform {

// Writes the members in the order of its calls, which a JSON library would not keep.
class JsonWriter {
  public:
    void operator()(std::string_view key, const std::string& text);
    void operator()(std::string_view key, int number);
    void operator()(std::string_view key, std::uint32_t number);
    void operator()(std::string_view key, float number);  // six digits at most
    void operator()(std::string_view key, bool flag);
    // An object that is JSON already; an empty text leaves the key out.
    void Object(std::string_view key, const std::string& json);

    std::string Text() const { return "{" + m_Pairs + "}"; }

  private:
    void Add(std::string_view key, std::string_view value);

    std::string m_Pairs;
};

// The value of a text; one that is no JSON is reported in the log and has none.
ink::Json parsepStringToJson(const std::string& text);

// What is missing, or no value of the kind, reads as "" or 0. The servers are read leniently: a
// number may stand where a text is expected, and true counts as 1. The Java half is not.
class JsonReader {
  public:
    enum class Manner { Lenient, Strict };

    explicit JsonReader(ink::Json json, Manner manner = Manner::Lenient)
        : m_Json(std::move(json)), m_Manner(manner) {}

    void operator()(std::string_view key, std::string& text) const;
    void operator()(std::string_view key, int& number) const;  // the low 32 bits, fractions cut
    void operator()(std::string_view key, std::uint32_t& number) const;
    void operator()(std::string_view key, float& number) const;

    // By its exact name: the peers' "userid" and "userId" may be two things.
    ink::Json Member(std::string_view key) const;

  private:
    ink::Json Number(std::string_view key) const;

    const ink::Json m_Json;
    const Manner m_Manner;
};

template <class Record>
std::string WriteJson(const Record& record) {
    JsonWriter writer;
    Record::Describe(record, writer);
    return writer.Text();
}

template <class Record>
Record ReadJson(const ink::Json& json, JsonReader::Manner manner = JsonReader::Manner::Lenient) {
    Record record;
    Record::Describe(record, JsonReader(json, manner));
    return record;
}

}  // namespace sp_platform
