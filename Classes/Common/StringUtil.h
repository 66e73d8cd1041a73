#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace ZR {

// StringUtil converts, cuts and compares byte texts. Numbers travel as decimal text in events,
// named variables and requests, and within some texts of replies ("3_0_12"); these are written and
// read here. A reply's own numbers are read by ink::Json.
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

    // The number with zeros before it, up to so many digits.
    static std::string Padded(unsigned number, std::size_t digits);

    // Read what stands at the start of the text after white space; no number gives 0. A whole
    // number beyond 32 bits stops at the limit.
    static int IntValue(const std::string& text);
    static int LongValue(const std::string& text) { return IntValue(text); }
    static unsigned UIntValue(const std::string& text);  // "-1" reads as the largest
    static float FloatValue(const std::string& text);
    static double DoubleValue(const std::string& text);
    static bool BoolValue(std::string_view text) { return text == "true"; }

    // Takes the next line from the front of the rest; nothing when no line is left. Line ends of
    // any kind count, empty lines in between vanish, and a zero byte ends the text.
    static std::optional<std::string_view> GetLine(std::string_view& rest);
    // Cuts at any of the delimiter characters. A run of them counts as one and never gives empty
    // parts, but an empty text gives one empty part. A limit of n leaves n + 1 parts at most; kept
    // delimiters stand as parts of their own.
    static std::vector<std::string> Split(std::string_view text, std::string_view delimiters,
                                          unsigned limit = 0, bool keepDelimiters = false);
    // The numbers of "3_0_12", as replies and events join them; a part that is none gives 0.
    static std::vector<int> SplitNumbers(std::string_view text);
    // Split with quoting: between two equal quote characters delimiters are plain text.
    static std::vector<std::string> Tokenise(std::string_view text, std::string_view delimiters,
                                             std::string_view quotes, unsigned limit = 0);

    // Blanks are spaces, tabs and carriage returns.
    static void Trim(std::string& text, bool left = true, bool right = true);
    static std::string ReplaceAll(std::string text, std::string_view what, std::string_view with);
    static std::string ConnactString(std::string_view first, std::string_view second);
    // One character below the other, as labels show vertical text.
    static std::string InsertLinefeedToText(std::string_view text);

    static void ToLowerCase(std::string& text);  // ASCII letters only
    static void ToUpperCase(std::string& text);
    // An empty pattern never matches. Folding changes the text alone: give the pattern in lower
    // case.
    static bool StartsWith(std::string_view text, std::string_view pattern, bool fold = false);
    static bool EndsWith(std::string_view text, std::string_view pattern, bool fold = false);
    // "*" stands for any run of bytes; it takes the first place where the next byte fits.
    static bool Match(std::string text, std::string pattern, bool caseSensitive = true);
    static int StrLen(std::string_view text) { return static_cast<int>(text.size()); }

    static std::string StandardisePath(std::string path);  // "/" between and behind all folders
    // Folds "." and ".." away; those at the start that lead upwards stay.
    static std::string NormalizeFilePath(std::string_view path, bool lowerCase = false);
    static void SplitFilename(std::string_view qualified, std::string& base, std::string& path);
    static void SplitBaseFilename(std::string_view name, std::string& base, std::string& extension);
    static void SplitFullFilename(std::string_view qualified, std::string& base,
                                  std::string& extension, std::string& path);

    // Reads "2014-03-05 08:30:00" and answers how many of the numbers were there; the others keep
    // their values.
    static int ParseTime(const std::string& text, int& year, int& month, int& day, int& hour,
                         int& minute, int& second);
    // The same as local time in seconds since 1970; 0 for an incomplete text.
    static void ParseTime(const std::string& text, std::int64_t& seconds);
};

}  // namespace ZR
