#pragma once

#include <initializer_list>
#include <string>
#include <type_traits>
#include <variant>
#include <vector>

#include "Classes/records/Countdown.h"
#include "engine/json.h"
#include "engine/log.h"

namespace ZR {

// The game server's replies come in blocks that fill the records of the game state:
//
//   ReadRecord(data["shenBingKuInfo"], library, {{"level", &Shenbingku::m_Level},
//                                                {"cdEndTimeOfLevelUp", &...}});
//
// A key that the block lacks sets 0, false or "": the server may leave out what is nothing. Members
// that aren't named keep their values, and a missing block changes nothing at all. A Countdown
// takes the seconds that are left.

// A key of a block and the member that it fills.
template <class Record>
struct Field {
    const char* key;
    std::variant<int Record::*, float Record::*, bool Record::*, std::string Record::*,
                 Countdown Record::*>
        member;
};

template <class Record>
using Fields = std::initializer_list<Field<Record>>;

// False for a missing block, or an element that says nothing.
inline bool HasBlock(const ink::Json& block) {
    if (block && !block.isNull()) return true;
    ink::log("Invalid JSON Node");
    return false;
}

template <class Record>
bool ReadRecord(const ink::Json& block, Record& record,
                const std::type_identity_t<Fields<Record>>& fields) {
    if (!HasBlock(block)) return false;
    for (const Field<Record>& field : fields) {
        if (const auto* number = std::get_if<int Record::*>(&field.member))
            record.*(*number) = block.integer(field.key);
        else if (const auto* real = std::get_if<float Record::*>(&field.member))
            record.*(*real) = static_cast<float>(block.real(field.key));
        else if (const auto* flag = std::get_if<bool Record::*>(&field.member))
            record.*(*flag) = block.flag(field.key);
        else if (const auto* wait = std::get_if<Countdown Record::*>(&field.member))
            record.*(*wait) = Countdown(block.integer(field.key));
        else
            record.*std::get<std::string Record::*>(field.member) = block.text(field.key);
    }
    return true;
}

// Fills a list anew. An element that says nothing ends it: what was read before stays, and the
// answer is false.
template <class Record>
bool ReadEach(const ink::Json& block, std::vector<Record>& records, const auto& readElement,
              const Record& blank = {}) {
    if (!HasBlock(block)) return false;
    records.clear();
    for (const ink::Json& element : block) {
        Record record = blank;
        if (!readElement(element, record)) return false;
        records.push_back(record);
    }
    return true;
}

template <class Record>
bool ReadRecords(const ink::Json& block, std::vector<Record>& records,
                 const std::type_identity_t<Fields<Record>>& fields, const Record& blank = {}) {
    const auto readElement = [&](const ink::Json& element, Record& record) {
        return ReadRecord(element, record, fields);
    };
    return ReadEach(block, records, readElement, blank);
}

}  // namespace ZR
