/*
 * Turns a JSON text into a tree that is not changed afterwards, and answers lookups in it without
 * failing. parse() lets the JsonCpp library check and read the text; Node::from() then copies the
 * result, taking numbers straight from the source and members in their written order. A Json
 * without a node stands for a failed parse or a missing entry. Asking it further gives false, 0,
 * an empty text or another empty Json, so lookups can be chained without checks between them.
 */
#include "engine/json.h"

#include <json/reader.h>
#include <json/value.h>

#include <algorithm>
#include <exception>
#include <vector>

#include "engine/numbers.h"

namespace ink {

// One value. Plain ones keep their text as it was written, so a number reads as the very digits the
// server sent. One reference count serves the whole tree.
struct Json::Node {
    enum class Kind { null, flag, number, text, array, object };

    Kind kind = Kind::null;
    std::string name;
    std::string text;
    // Elements or members in written order. Json handles point into this vector, so it must not
    // change once the tree is shared.
    std::vector<Node> children;

    static Node from(const ::Json::Value& value, std::string_view source);
};

namespace {

// Bounds the recursion of Node::from() as well, since that only walks what the parser has
// accepted.
constexpr int kDeepest = 200;

bool equalIgnoringCase(std::string_view left, std::string_view right) {
    // Folds A to Z only, whatever the locale; the bytes of other letters must match exactly.
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? char(c - 'A' + 'a') : c; };
    return std::ranges::equal(left, right, {}, lower, lower);
}

}  // namespace

Json::Node Json::Node::from(const ::Json::Value& value, std::string_view source) {
    const auto start = static_cast<std::size_t>(value.getOffsetStart());
    const auto limit = static_cast<std::size_t>(value.getOffsetLimit());
    Node node;
    switch (value.type()) {
        case ::Json::nullValue:
            break;
        case ::Json::booleanValue:
            node.kind = Kind::flag;
            node.text = value.asBool() ? "true" : "false";
            break;
        case ::Json::stringValue:
            node.kind = Kind::text;
            node.text = value.asString();
            break;
        case ::Json::intValue:
        case ::Json::uintValue:
        case ::Json::realValue:
            node.kind = Kind::number;
            // The offsets count from the start of the parsed text, so `source` must be that same
            // text. A 1.50 stays "1.50", which a detour through double would lose.
            node.text = source.substr(start, limit - start);
            break;
        case ::Json::arrayValue:
            node.kind = Kind::array;
            for (const ::Json::Value& element : value) {
                node.children.push_back(from(element, source));
            }
            break;
        case ::Json::objectValue: {
            node.kind = Kind::object;
            // The library sorts members by name; their places in the text give the order back.
            std::vector<::Json::Value::const_iterator> members;
            for (auto member = value.begin(); member != value.end(); ++member) {
                // Iterators are kept instead of values, because the name is needed below and only
                // they know it.
                members.push_back(member);
            }
            std::ranges::sort(members, {}, [](auto& member) { return member->getOffsetStart(); });
            for (const auto& member : members) {
                node.children.push_back(from(*member, source));
                // from() sees just the value, so the name is added here; array elements and the
                // root keep an empty one.
                node.children.back().name = member.name();
            }
            break;
        }
    }
    return node;
}

Json Json::parse(std::string_view text) {
    // The byte order mark goes before parsing, so that offsets and source share the same start.
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    ::Json::CharReaderBuilder builder;
    builder["collectComments"] = false;
    // The top must be an array or an object, and nothing but white space may follow: a bare 12
    // fails, and so does {} with a word behind it.
    builder["strictRoot"] = true;
    builder["failIfExtra"] = true;
    builder["stackLimit"] = kDeepest;
    const std::unique_ptr<::Json::CharReader> reader(builder.newCharReader());
    try {
        ::Json::Value root;
        if (reader->parse(text.data(), text.data() + text.size(), &root, nullptr)) {
            return Json(std::make_shared<const Node>(Node::from(root, text)));
        }
    } catch (const std::exception&) {
        // Thrown for a text that is nested too deeply.
    }
    return {};
}

bool Json::isNull() const {
    // A null that was written in the text, unlike an empty Json, for which this is false.
    return value_ && value_->kind == Node::Kind::null;
}

bool Json::isArray() const {
    return value_ && value_->kind == Node::Kind::array;
}

bool Json::isObject() const {
    return value_ && value_->kind == Node::Kind::object;
}

bool Json::isNumber() const {
    return value_ && value_->kind == Node::Kind::number;
}

bool Json::isText() const {
    return value_ && value_->kind == Node::Kind::text;
}

Json Json::operator[](std::string_view name) const {
    if (isObject()) {
        for (const Node& child : value_->children) {
            // The new pointer aims at the child but shares ownership of the whole tree, so it
            // stays valid when the parent's handle is gone. If names differ only in case, the one
            // written first wins.
            if (equalIgnoringCase(child.name, name)) return Json({value_, &child});
        }
    }
    return {};
}

Json Json::operator[](std::size_t index) const {
    // Works for objects too, by written order. An empty Json has size 0, so value_ is not touched
    // then.
    return index < size() ? Json({value_, &value_->children[index]}) : Json();
}

std::size_t Json::size() const {
    return value_ ? value_->children.size() : 0;
}

int Json::integer() const {
    return static_cast<int>(wide());
}

long long Json::wide() const {
    return value_ ? toWhole(value_->text) : 0;
}

double Json::real() const {
    return value_ ? toReal(value_->text) : 0;
}

bool Json::flag() const {
    return real() != 0;
}

std::string Json::text() const {
    // Null, arrays and objects give an empty text, as from() sets none for them.
    return value_ ? value_->text : std::string();
}

Json::Iterator Json::begin() const {
    return {*this, 0};
}

Json::Iterator Json::end() const {
    // Plain values and an empty Json have size 0, so a loop over them does nothing.
    return {*this, size()};
}

const std::string& Json::name() const {
    // The result is a reference, so the empty case needs a string that outlives the call.
    static const std::string none;
    return value_ ? value_->name : none;
}

}  // namespace ink
