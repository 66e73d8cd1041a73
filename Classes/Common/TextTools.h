#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// The helpers that all screens share are functions of Tools, grouped by subject in headers of their
// own. Here: walking UTF-8 texts, checking what a player types, and writing times and sizes.
namespace ZR::Tools {

// Bytes of the character that begins with this byte, 0 when none does.
int utf8_char_size(unsigned char first);
// Bytes to the next character of a text that isn't empty: a broken byte counts as one character,
// and no step leads beyond the end.
std::size_t utf8_step(std::string_view text);
unsigned utf8_len(std::string_view text);                // in characters
int utf8_char_at(std::string_view text, int character);  // its byte offset, or -1

// What kind of byte a text holds. "Chinese" is whatever is neither an ASCII letter or digit nor
// common ASCII punctuation.
bool utf8_isascii(unsigned char byte);
bool utf8_is_ascii_en_num(unsigned char byte);
bool utf8_is_half_width_punctuation(unsigned char byte);
bool utf8_is_full_width_punctuation(unsigned char byte);
bool utf8_is_cn(unsigned char byte);

// Account names and passwords hold ASCII letters and digits only.
bool CheckUseName(std::string_view text);
bool CheckUsePWD(std::string_view text);
// Role names hold Chinese characters only: no letters, digits or punctuation.
bool CheckChineseText(std::string_view text);
// Words that nobody may write, from the table of forbidden words.
bool CheckInputIsLawful(std::string_view text);
void ReplaceInputNotLawful(std::string& text);  // by "***"

// Escape and read what isn't ASCII; other reserved signs pass both ways.
std::string UrlEncode(std::string_view text);
std::string UrlDecode(std::string_view text);

// The start-up's scale is always 2, for which this size is written as it is. What sizes there are
// is said in LabelTools.h.
float GetFontScalRate();
float GetFontSize(int size);

std::string GetTimeWithSecond(long seconds);  // "0时2分5秒"
std::int64_t GetTimeStamp();                  // seconds since 1970
double Difftime(long end, long start);

}  // namespace ZR::Tools
