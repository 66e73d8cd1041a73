#include "Classes/Common/MaskSecrets.h"

#include <algorithm>
#include <cstring>
#include <utility>

namespace ZR {

namespace {

// The value that belongs to the name ending at `at`, as begin and end: "name=value&" or
// "name":"value". An empty range when no value follows.
std::pair<std::size_t, std::size_t> ValueBehind(const std::string& text, std::size_t at) {
    if (text.compare(at, 1, "=") == 0) {
        return {at + 1, std::min(text.find('&', at), text.size())};
    }
    if (text.compare(at, 1, "\"") != 0) return {at, at};
    std::size_t begin = std::min(text.find_first_not_of(" :\t\r\n", at + 1), text.size());
    const bool quoted = text.compare(begin, 1, "\"") == 0;
    if (quoted) ++begin;
    std::size_t end = begin;
    while (end < text.size() && !std::strchr(quoted ? "\"" : ",}", text[end]))
        end += text[end] == '\\' ? 2 : 1;
    return {begin, std::min(end, text.size())};
}

void MaskValues(std::string& text, std::string_view name) {
    std::size_t at = 0;
    while ((at = text.find(name, at)) != std::string::npos) {
        at += name.size();
        const auto [begin, end] = ValueBehind(text, at);
        if (begin == end) continue;
        text.replace(begin, end - begin, "***");
        at = begin;
    }
}

}  // namespace

std::string MaskSecrets(std::string_view text) {
    static constexpr std::string_view kSecrets[] = {"sessionId", "token",   "Token", "password",
                                                    "Password",  "userpwd", "cardNo"};
    std::string masked(text);
    for (const std::string_view name : kSecrets)
        MaskValues(masked, name);
    // Passwords are short: with the rest of a form and its digest, one is soon found by trying.
    if (masked.find("password=") != std::string::npos) MaskValues(masked, "&sign");
    return masked;
}

}  // namespace ZR
