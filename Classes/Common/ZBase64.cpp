/*
 * Turns bytes into text and back, three bytes to four signs at a time, through one 24-bit number
 * per group. Both directions share the alphabet, where a sign's place is its value.
 */
#include "Classes/Common/ZBase64.h"

#include <algorithm>
#include <cstdint>

namespace ZR {

namespace {

constexpr std::string_view kAlphabet =
    "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789._";

std::uint32_t ValueOf(char sign) {
    const std::size_t value = kAlphabet.find(sign);
    return value == std::string_view::npos ? 0 : static_cast<std::uint32_t>(value);
}

}  // namespace

std::string ZBase64::Encode(std::string_view data) {
    constexpr std::size_t kGroupsInLine = 19;
    std::string text;
    std::size_t groups = 0;
    for (; !data.empty(); data.remove_prefix(std::min<std::size_t>(3, data.size()))) {
        std::uint32_t bits = 0;
        for (std::size_t i = 0; i < 3; ++i) {
            bits = bits << 8 | (i < data.size() ? static_cast<std::uint8_t>(data[i]) : 0);
        }
        for (std::size_t i = 0; i < 4; ++i) {
            // One byte fills two signs and two bytes fill three; the rest is padding. "M" (77)
            // becomes 19 and 16, thus "TQ==".
            text += i <= data.size() ? kAlphabet[bits >> (18 - 6 * i) & 63] : '=';
        }
        // 19 groups make 76 signs. A padded group isn't counted, but an input of exactly 57 bytes
        // ends in a break.
        if (data.size() >= 3 && ++groups % kGroupsInLine == 0) text += "\r\n";
    }
    return text;
}

std::string ZBase64::Decode(std::string_view text) {
    std::string data;
    while (!text.empty()) {
        // Breaks are skipped just between groups; inside one they would take a sign's place.
        if (text.front() == '\r' || text.front() == '\n') {
            text.remove_prefix(1);
            continue;
        }
        std::string group(text.substr(0, 4));
        text.remove_prefix(group.size());
        group.resize(4, '=');
        std::uint32_t bits = 0;
        for (const char sign : group) {
            bits = bits << 6 | ValueOf(sign);
        }
        data += static_cast<char>(bits >> 16);
        if (group[2] == '=') continue;
        data += static_cast<char>(bits >> 8);
        if (group[3] != '=') data += static_cast<char>(bits);
    }
    return data;
}

}  // namespace ZR
