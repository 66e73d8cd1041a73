#include "engine/utf8.h"

namespace ink {

namespace {

bool isBetween(char32_t character, char32_t first, char32_t last) {
    return character >= first && character <= last;
}

bool isBlank(char32_t character) {
    return character == ' ' || character == 0xA0 || character == 0x3000 || character == 0xFEFF ||
           isBetween(character, 0x2000, 0x200F) || isBetween(character, 0x2028, 0x202F) ||
           isBetween(character, 0x205F, 0x206F);
}

// Writing a character anew would take as many bytes, unless it was spelled too long.
std::size_t bytesOf(char32_t character) {
    return character < 0x80 ? 1 : character < 0x800 ? 2 : character < 0x10000 ? 3 : 4;
}

}  // namespace

char32_t takeCharacter(std::string_view& utf8) {
    constexpr char32_t kBroken = 0xFFFD;
    const auto first = static_cast<unsigned char>(utf8.front());
    utf8.remove_prefix(1);
    if (first < 0x80) return first;
    const int more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : first >= 0xC0 ? 1 : 0;
    if (more == 0 || first >= 0xF8 || utf8.size() < static_cast<std::size_t>(more)) return kBroken;
    char32_t character = first & (0x3F >> more);
    for (int i = 0; i < more; ++i) {
        const auto next = static_cast<unsigned char>(utf8[i]);
        if ((next & 0xC0) != 0x80) return kBroken;
        character = character << 6 | (next & 0x3F);
    }
    utf8.remove_prefix(more);
    return character;
}

std::u32string decodeUtf8(std::string_view utf8) {
    std::u32string text;
    text.reserve(utf8.size());
    while (!utf8.empty())
        text += takeCharacter(utf8);
    return text;
}

bool isReadable(std::string_view utf8) {
    bool showsSomething = false;
    while (!utf8.empty()) {
        const std::size_t before = utf8.size();
        const char32_t c = takeCharacter(utf8);
        const bool isControl = c < 0x20 || isBetween(c, 0x7F, 0x9F);
        const bool isNone = c == 0xFFFD || isBetween(c, 0xD800, 0xDFFF) || c > 0x10FFFF;
        const bool isEmoji = isBetween(c, 0x1F000, 0x1FFFF);
        if (isControl || isNone || isEmoji || before - utf8.size() != bytesOf(c)) return false;
        showsSomething |= !isBlank(c);
    }
    return showsSomething;
}

}  // namespace ink
