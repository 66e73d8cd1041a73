/*
 * Converts, cuts, compares and joins byte texts without any state between calls. The cutting
 * functions walk a text with a start and an end offset and stop when a search finds nothing; the
 * path functions work on copies, so their results may go into the string they were given. Case
 * folding touches ASCII letters alone and leaves UTF-8 characters whole. Where characters rather
 * than bytes matter, the step comes from Tools::utf8_step.
 */
#include "Classes/Common/StringUtil.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <limits>
#include <utility>

#include "Classes/Common/TextTools.h"

namespace ZR {

namespace {

constexpr std::size_t kNowhere = std::string_view::npos;

// Doesn't depend on the locale, and bytes beyond ASCII pass unchanged.
char Lower(char c) {
    return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c;
}

char Upper(char c) {
    return c >= 'a' && c <= 'z' ? static_cast<char>(c - 'a' + 'A') : c;
}

// Texts of different length are never equal, which StartsWith relies on when the text is shorter
// than the pattern.
bool Equal(std::string_view text, std::string_view pattern, bool fold) {
    return std::ranges::equal(text, pattern,
                              [fold](char a, char b) { return (fold ? Lower(a) : a) == b; });
}

bool IsSeparator(char c) {
    return c == '/' || c == '\\';
}

}  // namespace

std::string StringUtil::Padded(unsigned number, std::size_t digits) {
    const std::string text = valueOf(number);
    // The min keeps the unsigned subtraction from wrapping when the number is already longer: 7
    // with 3 digits gives "007", 1234 stays "1234".
    return std::string(digits - std::min(digits, text.size()), '0') + text;
}

int StringUtil::IntValue(const std::string& text) {
    using Limits = std::numeric_limits<int>;
    // Read with 64 bits first, so that "3000000000" can be cut to 2147483647 instead of wrapping.
    return static_cast<int>(std::clamp<long long>(std::strtoll(text.c_str(), nullptr, 10),
                                                  Limits::min(), Limits::max()));
}

unsigned StringUtil::UIntValue(const std::string& text) {
    return static_cast<unsigned>(std::strtoull(text.c_str(), nullptr, 10));
}

float StringUtil::FloatValue(const std::string& text) {
    return static_cast<float>(DoubleValue(text));
}

double StringUtil::DoubleValue(const std::string& text) {
    return std::strtod(text.c_str(), nullptr);
}

// The line is a view into the caller's bytes, which have to outlive it. "a\r\n\r\nb" gives "a" and
// leaves "b". Only line ends behind a line are skipped, so one at the very front gives an empty
// line first.
std::optional<std::string_view> StringUtil::GetLine(std::string_view& rest) {
    if (rest.empty() || rest.front() == '\0') return std::nullopt;
    // The length is given because the zero byte would otherwise end the literal.
    constexpr std::string_view kEnds("\r\n\0", 3);
    const std::string_view line = rest.substr(0, rest.find_first_of(kEnds));
    rest.remove_prefix(line.size());
    // A zero byte isn't skipped here; it stays at the front, and the next call stops at it.
    rest.remove_prefix(std::min(rest.find_first_not_of("\r\n"), rest.size()));
    return line;
}

// "1_2_3" with a limit of 1 gives "1" and "2_3"; "a,,b" with kept delimiters gives "a", ",," and
// "b". Delimiters at the front give no part and aren't kept, but they use up one pass of the
// limit.
std::vector<std::string> StringUtil::Split(std::string_view text, std::string_view delimiters,
                                           unsigned limit, bool keepDelimiters) {
    std::vector<std::string> parts;
    std::size_t start = 0;
    std::size_t end = 0;
    for (unsigned pass = 0; end != kNowhere; ++pass) {
        end = text.find_first_of(delimiters, start);
        const std::size_t next = text.find_first_not_of(delimiters, end);
        if (end != start) {
            if (end == kNowhere || (limit > 0 && pass == limit)) {
                parts.emplace_back(text.substr(start));
                break;
            }
            parts.emplace_back(text.substr(start, end - start));
            if (keepDelimiters) parts.emplace_back(text.substr(end, next - end));
        }
        // Behind a delimiter at the end this is npos; the next search then gives npos as well, and
        // the loop ends without an empty part.
        start = next;
    }
    return parts;
}

// An empty text gives a single 0. "1__2" gives two numbers, not three, so a missing number moves
// those behind it forward.
std::vector<int> StringUtil::SplitNumbers(std::string_view text) {
    std::vector<int> numbers;
    for (const std::string& part : Split(text, "_"))
        numbers.push_back(IntValue(part));
    return numbers;
}

// With a space as delimiter, a "b c" d gives three parts: a, then b c, then d. A quote opens only
// where a part begins, and opening one uses up a pass of the limit. A quote that is never closed
// takes the rest of the text.
std::vector<std::string> StringUtil::Tokenise(std::string_view text, std::string_view delimiters,
                                              std::string_view quotes, unsigned limit) {
    const std::string all = ConnactString(delimiters, quotes);
    std::vector<std::string> parts;
    std::size_t start = 0;
    char openQuote = 0;
    for (unsigned pass = 0; start != kNowhere; ++pass) {
        const std::size_t end =
            openQuote ? text.find(openQuote, start) : text.find_first_of(all, start);
        if (end == start) {
            if (quotes.find(text[end]) != kNowhere) openQuote = text[end];
        } else if (end == kNowhere || (limit > 0 && pass == limit)) {
            parts.emplace_back(text.substr(start));
            break;
        } else {
            openQuote = 0;
            parts.emplace_back(text.substr(start, end - start));
        }
        start = end + 1;
        // Inside a quote, delimiters belong to the part and mustn't be skipped.
        if (!openQuote) start = text.find_first_not_of(delimiters, start);
    }
    return parts;
}

void StringUtil::Trim(std::string& text, bool left, bool right) {
    constexpr const char* kBlanks = " \t\r";
    // In a text of blanks the search gives npos, and npos + 1 is 0, so the whole text goes.
    if (right) text.erase(text.find_last_not_of(kBlanks) + 1);
    if (left) text.erase(0, text.find_first_not_of(kBlanks));
}

std::string StringUtil::ReplaceAll(std::string text, std::string_view what, std::string_view with) {
    // An empty pattern is found everywhere, and the loop below would not end.
    if (what.empty()) return text;
    // Goes on behind the inserted text, so replacing "a" by "aa" doesn't find its own result
    // again.
    for (std::size_t at = text.find(what); at != kNowhere; at = text.find(what, at + with.size())) {
        text.replace(at, what.size(), with);
    }
    return text;
}

std::string StringUtil::ConnactString(std::string_view first, std::string_view second) {
    return std::string(first).append(second);
}

std::string StringUtil::InsertLinefeedToText(std::string_view text) {
    std::string column;
    while (!text.empty()) {
        // At least one byte for a text that isn't empty, so the loop comes to an end.
        const std::size_t size = Tools::utf8_step(text);
        if (!column.empty()) column += '\n';
        column += text.substr(0, size);
        text.remove_prefix(size);
    }
    return column;
}

void StringUtil::ToLowerCase(std::string& text) {
    std::ranges::transform(text, text.begin(), Lower);
}

void StringUtil::ToUpperCase(std::string& text) {
    std::ranges::transform(text, text.begin(), Upper);
}

bool StringUtil::StartsWith(std::string_view text, std::string_view pattern, bool fold) {
    return !pattern.empty() && Equal(text.substr(0, pattern.size()), pattern, fold);
}

bool StringUtil::EndsWith(std::string_view text, std::string_view pattern, bool fold) {
    // The length is checked first because the subtraction below is unsigned.
    return !pattern.empty() && text.size() >= pattern.size() &&
           Equal(text.substr(text.size() - pattern.size()), pattern, fold);
}

// A star jumps to the next place of the byte behind it; on a later mismatch the pattern goes back
// to that star, which searches on from where the text stands. "aab" with "*ab" first takes the "a"
// at 0, fails at 1, goes back and matches from 1.
bool StringUtil::Match(std::string text, std::string pattern, bool caseSensitive) {
    if (!caseSensitive) {
        ToLowerCase(text);
        ToLowerCase(pattern);
    }
    std::size_t at = 0;
    std::size_t in = 0;
    std::size_t star = kNowhere;
    while (at < text.size() && in < pattern.size()) {
        if (pattern[in] == '*') {
            star = in++;
            at = in == pattern.size() ? text.size()
                                      : std::min(text.find(pattern[in], at), text.size());
        } else if (pattern[in] == text[at]) {
            ++in;
            ++at;
        } else if (star != kNowhere) {
            in = std::exchange(star, kNowhere);
        } else {
            return false;
        }
    }
    return at == text.size() && in == pattern.size();
}

std::string StringUtil::StandardisePath(std::string path) {
    std::ranges::replace(path, '\\', '/');
    // An empty path stays empty; a slash would turn it into the root.
    if (!path.empty() && !path.ends_with('/')) path += '/';
    return path;
}

// "a/./b/../c.png" gives "a/c.png", and "../a/../b" gives "../b". Only a name with a separator
// behind it is folded; a last "." or ".." stays as it stands.
std::string StringUtil::NormalizeFilePath(std::string_view path, bool lowerCase) {
    std::string result;
    std::size_t upwards = 0;  // length of the leading "../" that nothing can fold away
    while (!path.empty()) {
        const auto end = std::ranges::find_if(path, IsSeparator);
        const std::string_view name = path.substr(0, end - path.begin());
        const bool closed = end != path.end();
        path.remove_prefix(name.size() + (closed ? 1 : 0));
        if (name.empty() || (closed && name == ".")) continue;
        if (closed && name == ".." && result.size() > upwards) {
            // The result ends in "/" here, so the search starts before that slash to find the one
            // that closes the parent. From "a/" it finds none, and nothing is left.
            const std::size_t parent = result.rfind('/', result.size() - 2);
            result.resize(parent == kNowhere ? 0 : parent + 1);
            continue;
        }
        result += name;
        if (closed) result += '/';
        // Folding never cuts into these leading steps, so "../../" stays whole.
        if (closed && name == "..") upwards = result.size();
    }
    if (lowerCase) ToLowerCase(result);
    return result;
}

void StringUtil::SplitFilename(std::string_view qualified, std::string& base, std::string& path) {
    std::string whole(qualified);
    std::ranges::replace(whole, '\\', '/');
    // Without a separator npos + 1 gives 0: all of it is the name, and the path is empty.
    const std::size_t nameStart = whole.rfind('/') + 1;
    base = whole.substr(nameStart);
    path = whole.substr(0, nameStart);
}

// The last dot divides: "a.tar.gz" gives "a.tar" and "gz". Give it a name without folders, since a
// dot in a folder's name would count too.
void StringUtil::SplitBaseFilename(std::string_view name, std::string& base,
                                   std::string& extension) {
    const std::string whole(name);
    const std::size_t dot = whole.rfind('.');
    base = whole.substr(0, dot);
    extension = dot == kNowhere ? "" : whole.substr(dot + 1);
}

void StringUtil::SplitFullFilename(std::string_view qualified, std::string& base,
                                   std::string& extension, std::string& path) {
    std::string name;
    // The path goes first, so that SplitBaseFilename sees no dots of folders.
    SplitFilename(qualified, name, path);
    SplitBaseFilename(name, base, extension);
}

int StringUtil::ParseTime(const std::string& text, int& year, int& month, int& day, int& hour,
                          int& minute, int& second) {
    const int read = std::sscanf(text.c_str(), "%d-%d-%d %d:%d:%d", &year, &month, &day, &hour,
                                 &minute, &second);
    // sscanf answers -1 for an empty text, which counts here as nothing read.
    return std::max(read, 0);
}

void StringUtil::ParseTime(const std::string& text, std::int64_t& seconds) {
    std::tm time{};
    const int read = ParseTime(text, time.tm_year, time.tm_mon, time.tm_mday, time.tm_hour,
                               time.tm_min, time.tm_sec);
    // tm counts years from 1900 and months from 0, so 2014-03 becomes 114 and 2.
    time.tm_year -= 1900;
    time.tm_mon -= 1;
    // Lets mktime find out whether daylight saving time holds on that day.
    time.tm_isdst = -1;
    seconds = read == 6 ? std::mktime(&time) : 0;
}

}  // namespace ZR
