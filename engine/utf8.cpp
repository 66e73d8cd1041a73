#include "engine/utf8.h"

namespace ink {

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

}  // namespace ink
