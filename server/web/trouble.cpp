#include "server/web/trouble.h"

#include <climits>
#include <map>
#include <vector>

#include "Classes/Common/ZBase64.h"
#include "engine/log.h"
#include "server/rules/dice.h"
#include "server/web/json_text.h"

namespace server {

namespace {

// A value of a reply, and where it hangs.
struct Place {
    Json::Value* parent;
    Json::Value key;  // a name or an index
    Json::Value* value;
};

// The entries of a list share one path, or a long list would draw all the harm on itself.
using Places = std::map<std::string, std::vector<Place>>;

void collect(Json::Value& parent, const std::string& path, Places& places) {
    for (auto child = parent.begin(); child != parent.end(); ++child) {
        const std::string below = parent.isArray() ? path + "[]" : path + "/" + child.name();
        places[below].push_back({&parent, child.key(), &*child});
        collect(*child, below, places);
    }
}

void remove(const Place& place) {
    Json::Value gone;
    if (place.parent->isArray())
        place.parent->removeIndex(place.key.asUInt(), &gone);
    else
        place.parent->removeMember(place.key.asString());
}

Json::Value ofAnotherType(const Json::Value& value, Dice& dice) {
    std::vector<Json::Value> others{7, 1.5, true, "seven", Json::arrayValue, Json::objectValue};
    std::erase_if(others, [&](const Json::Value& other) { return other.type() == value.type(); });
    return dice.pick(others);
}

Json::Value absurdNumber(Dice& dice) {
    static constexpr Json::Int64 numbers[] = {0, 0, -1, -1000, INT_MIN, 1000, INT_MAX, LLONG_MAX};
    return dice.pick(numbers);
}

Json::Value longList(const Json::Value& list) {
    constexpr unsigned length = 300;
    Json::Value longer = list;
    for (unsigned i = 0; i < length; ++i)
        longer.append(list.empty() ? Json::Value(Json::objectValue) : list[i % list.size()]);
    return longer;
}

// Names and messages travel encoded, so half of the long texts do too.
Json::Value longText(Dice& dice) {
    std::string text;
    for (int i = 0; i < 400; ++i)
        text += "很长 long ";
    return dice.chance(50) ? text : ZR::ZBase64::Encode(text);
}

Json::Value extreme(const Json::Value& value, Dice& dice) {
    if (value.isObject()) return Json::objectValue;
    if (value.isArray()) return dice.chance(50) ? longList(value) : Json::arrayValue;
    if (!value.isString()) return absurdNumber(dice);
    const bool isNumber = value.asString().find_first_not_of("0123456789") == std::string::npos;
    if (isNumber && dice.chance(70)) return absurdNumber(dice).asString();
    return dice.chance(50) ? longText(dice) : "";
}

std::optional<int> numberAfter(const std::string& prefix, const std::string& text) {
    if (!text.starts_with(prefix)) return std::nullopt;
    const std::string number = text.substr(prefix.size());
    if (number.empty() || number.size() > 9 ||
        number.find_first_not_of("0123456789") != std::string::npos)
        return std::nullopt;
    return std::stoi(number);
}

}  // namespace

std::optional<Trouble> Trouble::read(const std::string& text) {
    if (text == "empty") return Trouble{.reply = ""};
    if (text == "nonsense") return Trouble{.reply = "<html>502 Bad Gateway</html>"};
    if (text == "nodata") return code(1);
    if (text == "lost") return Trouble{.isLost = true};
    if (const auto time = numberAfter("late:", text))
        return Trouble{.late = std::chrono::milliseconds(*time)};
    if (const auto seed = numberAfter("spoil:", text)) return Trouble{.spoil = unsigned(*seed)};
    if (text == "noranges") return Trouble{.ignoresRanges = true};
    if (text == "nolength") return Trouble{.hidesLength = true};
    if (const auto bytes = numberAfter("cut:", text)) return Trouble{.cut = bytes};
    if (const auto time = numberAfter("slow:", text))
        return Trouble{.slow = std::chrono::milliseconds(*time)};
    if (const auto number = numberAfter("", text)) return code(*number);
    return std::nullopt;
}

std::string spoilReply(const std::string& reply, unsigned seed) {
    Json::Value spoiled = parseObject(reply);
    Places places;
    collect(spoiled, "", places);
    if (places.empty()) return reply;

    Dice dice(seed);
    const auto& [path, alike] = *std::next(places.begin(), dice.below(int(places.size())));
    const Place& place = dice.pick(alike);
    const int harm = dice.below(6);
    if (harm == 0)
        remove(place);
    else if (harm == 1)
        *place.value = Json::nullValue;
    else if (harm == 2)
        *place.value = ofAnotherType(*place.value, dice);
    else
        *place.value = extreme(*place.value, dice);
    ink::log("spoiled by seed %u: %s is %.40s", seed, path.c_str(),
             harm == 0 ? "gone" : writeJson(*place.value).c_str());
    return writeJson(spoiled);
}

}  // namespace server
