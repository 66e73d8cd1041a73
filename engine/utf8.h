#pragma once

#include <string>
#include <string_view>

namespace ink {

// Takes the first character off a text that isn't empty. A broken byte counts as one character,
// U+FFFD, so every text has an end.
char32_t takeCharacter(std::string_view& utf8);

std::u32string decodeUtf8(std::string_view utf8);

// Whether a text can be read by everybody: it shows something, and holds no control characters,
// broken ones or emoji.
bool isReadable(std::string_view utf8);

}  // namespace ink
