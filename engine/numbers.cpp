/*
 * Turns text into numbers and back with std::from_chars and std::to_chars. toWhole() tries an
 * exact integer first and falls back on toReal() for fractions, exponents and overflow.
 */
#include "engine/numbers.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

namespace ink {

namespace {

// What std::from_chars refuses to skip: leading blanks and a plus sign.
std::string_view trimmed(std::string_view text) {
    // Blank text gives npos, which the minimum turns into the full length, so an empty view is
    // left.
    text.remove_prefix(std::min(text.find_first_not_of(" \t\r\n"), text.size()));
    if (text.starts_with('+')) text.remove_prefix(1);
    return text;
}

template <class Number>
std::string shortest(Number value) {
    char buffer[32];
    const auto written = std::to_chars(buffer, buffer + sizeof buffer, value);
    return {buffer, written.ptr};
}

}  // namespace

double toReal(std::string_view text) {
    text = trimmed(text);
    if (text == "true") return 1;
    double value = 0;
    std::from_chars(text.data(), text.data() + text.size(), value);
    return std::isfinite(value) ? value : 0;
}

long long toWhole(std::string_view text) {
    text = trimmed(text);
    const char* const end = text.data() + text.size();
    long long value = 0;
    const auto read = std::from_chars(text.data(), end, value);
    // Digits followed by a point or an exponent go on to toReal(): "12.7" gives 12 and "1e3" gives
    // 1000, while "12px" is 12 at once. Testing for the end first keeps *read.ptr inside the text.
    const bool whole = read.ptr == end || std::string_view(".eE").find(*read.ptr) == text.npos;
    if (read.ec == std::errc() && whole) return value;
    constexpr double kLimit = 9223372036854775808.0;  // 2 to the 63rd
    const double real = toReal(text);
    if (std::abs(real) < kLimit) return static_cast<long long>(real);
    return real < 0 ? std::numeric_limits<long long>::min() : std::numeric_limits<long long>::max();
}

std::string toText(float value) {
    return shortest(value);
}

std::string toText(double value) {
    return shortest(value);
}

}  // namespace ink
