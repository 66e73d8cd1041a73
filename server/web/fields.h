#pragma once

#include <json/value.h>

#include <array>
#include <map>
#include <optional>
#include <set>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <vector>

namespace server {

// Fields carries the members of a struct into a JSON object or out of it, so that one function
//     void shape(Fields field, Bone& bone) { field("level", bone.level); }
// serves saving and loading. A member is a number, a flag, an enum, a text, a struct with a
// shape(), or an optional, vector, set, array or map of these. Loading leaves a member as it is
// when its key is absent, and throws when the key holds something of another kind.
class Fields {
  public:
    static Fields savingTo(Json::Value& object) { return {&object, nullptr}; }
    static Fields loadingFrom(const Json::Value& object) { return {nullptr, &object}; }

    bool loads() const { return source_ != nullptr; }

    template <class Member>
    void operator()(const std::string& key, Member& member) const {
        if (!loads() || source_->isMember(key)) at(key).carry(member);
    }
    // For members that are saved one object further down.
    Fields at(const std::string& key) const {
        return loads() ? loadingFrom((*source_)[key]) : savingTo((*target_)[key]);
    }

  private:
    Fields(Json::Value* target, const Json::Value* source) : target_(target), source_(source) {}

    template <class Member>
    void carry(Member& member) const {
        if constexpr (std::is_class_v<Member>) {
            shape(*this, member);
        } else if (!loads()) {
            *target_ = plain(member);
        } else if (!source_->isNull()) {
            member = number<Member>(*source_);
        }
    }

    void carry(std::string& text) const {
        if (!loads())
            *target_ = text;
        else if (!source_->isNull())
            text = source_->asString();
    }

    template <class Value>
    void carry(std::optional<Value>& maybe) const {
        if (loads()) maybe = source_->isNull() ? std::optional<Value>() : Value();
        if (maybe) carry(*maybe);
    }

    template <class Entry>
    void carry(std::vector<Entry>& list) const {
        if (loads()) {
            expect(Json::arrayValue);
            list.assign(source_->size(), Entry());
        } else {
            *target_ = Json::arrayValue;
        }
        for (Json::ArrayIndex i = 0; i < list.size(); ++i)
            (loads() ? loadingFrom((*source_)[i]) : savingTo((*target_)[i])).carry(list[i]);
    }

    template <class Entry>
    void carry(std::set<Entry>& set) const {
        std::vector<Entry> list(set.begin(), set.end());
        carry(list);
        set = {list.begin(), list.end()};
    }

    template <class Entry, std::size_t size>
    void carry(std::array<Entry, size>& array) const {
        std::vector<Entry> list(array.begin(), array.end());
        carry(list);
        list.resize(size);
        std::copy(list.begin(), list.end(), array.begin());
    }

    // Keys are numbers or enums.
    template <class Key, class Value>
    void carry(std::map<Key, Value>& map) const {
        if (loads()) {
            expect(Json::objectValue);
            map.clear();
            for (const std::string& key : source_->getMemberNames())
                at(key).carry(map[number<Key>(key)]);
        } else {
            *target_ = Json::objectValue;
            for (auto& [key, value] : map)
                at(plain(key).asString()).carry(value);
        }
    }

    template <class Number>
    static Json::Value plain(Number value) {
        if constexpr (std::is_same_v<Number, bool> || std::is_floating_point_v<Number>)
            return value;
        else
            return Json::Int64(value);
    }

    // Ids were once saved as texts, and flags as numbers.
    template <class Number>
    static Number number(const Json::Value& value) {
        if constexpr (std::is_floating_point_v<Number>)
            return Number(value.asDouble());
        else
            return Number(value.isString() ? std::stoll(value.asString()) : value.asInt64());
    }

    void expect(Json::ValueType type) const {
        if (!source_->isNull() && source_->type() != type)
            throw std::runtime_error("a list or an object holds something else");
    }

    Json::Value* target_;
    const Json::Value* source_;
};

}  // namespace server
