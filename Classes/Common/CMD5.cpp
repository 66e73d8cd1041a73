/*
 * Holds sixteen digest bytes and converts them from and to hexadecimal text; OpenSSL does the
 * hashing.
 */
#include "Classes/Common/CMD5.h"

#include <openssl/evp.h>

#include "engine/log.h"

namespace ZR {

namespace {

// A digit's index is its value, for reading as well as writing, so capitals aren't recognised.
constexpr std::string_view kDigits = "0123456789abcdef";

}  // namespace

CMD5::CMD5(std::string_view hexText) {
    for (std::size_t i = 0; i < m_Bytes.size() && 2 * i < hexText.size(); ++i) {
        // Each digit pushes the earlier one up four bits: "a3" gives 10, then 10 * 16 + 3 = 163.
        // An unknown character ends its pair, not the loop over the bytes.
        for (const char digit : hexText.substr(2 * i, 2)) {
            const std::size_t value = kDigits.find(digit);
            if (value == std::string_view::npos) break;
            m_Bytes[i] = static_cast<std::uint8_t>(m_Bytes[i] << 4 | value);
        }
    }
}

void CMD5::GenerateMD5(std::string_view data) {
    if (!EVP_Digest(data.data(), data.size(), m_Bytes.data(), nullptr, EVP_md5(), nullptr)) {
        ink::logError("md5", "the crypto library refuses MD5; signatures will be wrong");
    }
}

std::string CMD5::ToString() const {
    std::string text;
    for (const std::uint8_t byte : m_Bytes) {
        text += {kDigits[byte >> 4], kDigits[byte & 15]};
    }
    return text;
}

CMD5 CMD5::operator+(const CMD5& other) const {
    CMD5 sum;
    for (std::size_t i = 0; i < m_Bytes.size(); ++i) {
        sum.m_Bytes[i] = m_Bytes[i] ^ other.m_Bytes[i];
    }
    return sum;
}

}  // namespace ZR
