/*
 * Walks UTF-8 texts by their leading bytes, checks and censors what players type, escapes texts
 * for addresses, and writes sizes and times. The checks of names look at single bytes, which works
 * because no byte of a longer UTF-8 character is ASCII. Forbidden words and the font scale come
 * from the systems of KGameRoot, which have to exist before those functions are called.
 */
#include "Classes/Common/TextTools.h"

#include <algorithm>
#include <bit>
#include <cmath>

#include "Classes/Common/StringUtil.h"
#include "Classes/kernel/KGameRoot.h"
#include "engine/clock.h"
#include "engine/utf8.h"

namespace ZR::Tools {

namespace {

constexpr bool IsBetween(unsigned char byte, char first, char last) {
    return byte >= first && byte <= last;
}

// The value of a hexadecimal digit, or -1.
int HexValue(char digit) {
    if (IsBetween(digit, '0', '9')) return digit - '0';
    if (IsBetween(digit, 'a', 'f')) return digit - 'a' + 10;
    if (IsBetween(digit, 'A', 'F')) return digit - 'A' + 10;
    return -1;
}

// The forbidden words in byte order; without their table there are none.
const std::map<std::string_view, int>& DirtyWords() {
    static const std::map<std::string_view, int> kNone;
    // Asked for on each call, so a call made before the table is there doesn't settle the answer
    // for later ones.
    const KTableFile* table = KGameRoot::s_pConfigSystem->GetTableFile(TABLE_DIRTY_TEXT);
    return table ? table->GetTextKeys() : kNone;
}

}  // namespace

int utf8_char_size(unsigned char first) {
    // The leading ones of the first byte give the length: 0x41 has none and is one byte, 0xE9 has
    // three. A single one marks a byte inside a character, hence 0.
    const int ones = std::countl_one(first);
    return ones == 0 ? 1 : ones == 1 ? 0 : ones;
}

std::size_t utf8_step(std::string_view text) {
    // The engine takes the character off a copy of the view; what the copy lost is the step.
    std::string_view rest = text;
    ink::takeCharacter(rest);
    return text.size() - rest.size();
}

// Counts the bytes that begin a character: "铜钱x3" has 8 bytes and gives 4. Stray inner bytes
// aren't counted, though utf8_step takes a step for each, so the two agree on well-formed texts
// only.
unsigned utf8_len(std::string_view text) {
    return static_cast<unsigned>(
        std::ranges::count_if(text, [](char byte) { return utf8_char_size(byte) != 0; }));
}

// In "铜钱x" character 2 begins at byte 6. The index just behind the last character gives -1, not
// the text's length. Each call walks from the start.
int utf8_char_at(std::string_view text, int character) {
    std::size_t at = 0;
    for (int i = 0; at < text.size(); ++i) {
        if (i == character) return static_cast<int>(at);
        at += utf8_step(text.substr(at));
    }
    return -1;
}

bool utf8_isascii(unsigned char byte) {
    return byte < 0x80;
}

bool utf8_is_ascii_en_num(unsigned char byte) {
    return IsBetween(byte, '0', '9') || IsBetween(byte, 'a', 'z') || IsBetween(byte, 'A', 'Z');
}

bool utf8_is_half_width_punctuation(unsigned char byte) {
    return std::string_view("!$&'()*+,-./:;=?@_").find(byte) != std::string_view::npos;
}

bool utf8_is_full_width_punctuation(unsigned char byte) {
    return byte == 0xEF;  // begins U+F000 to U+FFFF, the full-width forms among them
}

bool utf8_is_cn(unsigned char byte) {
    return !utf8_is_ascii_en_num(byte) && !utf8_is_half_width_punctuation(byte);
}

// An empty text passes, here and in CheckChineseText, so a caller that needs some input has to
// check the length itself.
bool CheckUseName(std::string_view text) {
    return std::ranges::all_of(text, utf8_is_ascii_en_num);
}

bool CheckUsePWD(std::string_view text) {
    return CheckUseName(text);
}

bool CheckChineseText(std::string_view text) {
    return std::ranges::all_of(text, [](unsigned char byte) {
        return utf8_is_cn(byte) && !utf8_is_full_width_punctuation(byte);
    });
}

bool CheckInputIsLawful(std::string_view text) {
    return std::ranges::none_of(DirtyWords(), [text](const auto& word) {
        // An empty word would be found in every text and forbid them all.
        return !word.first.empty() && text.find(word.first) != std::string_view::npos;
    });
}

void ReplaceInputNotLawful(std::string& text) {
    for (const auto& [word, line] : DirtyWords()) {
        text = StringUtil::ReplaceAll(std::move(text), word, "***");
    }
}

// "铜" becomes "%E9%93%9C" and a space "%20". Signs such as "&", "=" and "%" pass unchanged, so a
// whole address can go through at once.
std::string UrlEncode(std::string_view text) {
    constexpr const char* kDigits = "0123456789ABCDEF";
    std::string encoded;
    for (const unsigned char byte : text) {
        if (utf8_isascii(byte) && byte != ' ') {
            encoded += static_cast<char>(byte);
        } else {
            encoded += {'%', kDigits[byte >> 4], kDigits[byte & 15]};
        }
    }
    return encoded;
}

std::string UrlDecode(std::string_view text) {
    std::string decoded;
    for (std::size_t i = 0; i < text.size(); ++i) {
        // Both digits have to lie within the text; a "%" too near the end is copied as it is.
        const int high = text[i] == '%' && i + 2 < text.size() ? HexValue(text[i + 1]) : -1;
        const int low = high >= 0 ? HexValue(text[i + 2]) : -1;
        // Means nothing unless both digits were read, which is why low is tested below; it is -1
        // whenever high is.
        const int value = high * 16 + low;
        // Printable signs stay escaped, but for the star and the at sign.
        const bool stays = IsBetween(value, '!', '~') && value != '*' && value != '@';
        if (low >= 0 && !stays) {
            decoded += static_cast<char>(value);
            i += 2;
        } else {
            // For an escape that stays, this copies just the "%"; its digits follow as plain
            // characters in the next rounds. "%41" stays "%41", while "%2A" becomes "*".
            decoded += text[i] == '+' ? ' ' : text[i];
        }
    }
    return decoded;
}

float GetFontScalRate() {
    float scale = 0;
    KGameRoot::s_pGlobalVariableSystem->GetGlobalVariable("FontScalRate", scale);
    return scale;
}

float GetFontSize(int size) {
    // Drops the fraction: at a scale of 1.5, size 25 gives 18.
    return std::trunc(GetFontScalRate() * static_cast<float>(size) / 2);
}

// 3725 gives "1时2分5秒". Hours aren't folded into days: 90000 begins with "25时".
std::string GetTimeWithSecond(long seconds) {
    return StringUtil::valueOf(seconds / 3600) + "时" + StringUtil::valueOf(seconds / 60 % 60) +
           "分" + StringUtil::valueOf(seconds % 60) + "秒";
}

std::int64_t GetTimeStamp() {
    return static_cast<std::int64_t>(ink::wallClock());
}

double Difftime(long end, long start) {
    // Converted before subtracting, so the difference can't overflow a long. Negative when the end
    // lies before the start.
    return static_cast<double>(end) - static_cast<double>(start);
}

}  // namespace ZR::Tools
