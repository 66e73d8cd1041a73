#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace ZR {

// StringUtil converts, cuts and compares byte texts. Numbers travel as decimal text in events,
// named variables, requests and replies; all of them are written and read here.
class StringUtil {
  public:
    // Numbers as decimal text, fractions with six places; a text stays as it is.
    template <class Value>
    static std::string valueOf(const Value& value) {
        if constexpr (std::is_convertible_v<const Value&, std::string_view>) {
            return std::string(std::string_view(value));
        } else {
            return std::to_string(value);
        }
    }

    // Read what stands at the start of the text after white space; no number gives 0.
    static int IntValue(const std::string& text);
    static float FloatValue(const std::string& text);

    // Cuts at any of the delimiter characters. A run of them counts as one and never gives empty
    // parts, but an empty text gives one empty part.
    static std::vector<std::string> Split(std::string_view text, std::string_view delimiters);
};

}  // namespace ZR
