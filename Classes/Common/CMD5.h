#pragma once

#include <array>
#include <bit>
#include <cstdint>
#include <string>
#include <string_view>

namespace ZR {

// CMD5 is one MD5 digest: the signature of requests to the game server, the check of a download.
class CMD5 {
  public:
    CMD5() = default;                         // all zero
    explicit CMD5(std::string_view hexText);  // what ToString gives; missing digits read as 0
    explicit CMD5(const std::array<std::uint32_t, 4>& words)
        : m_Bytes(std::bit_cast<decltype(m_Bytes)>(words)) {}

    void GenerateMD5(std::string_view data);
    std::string ToString() const;  // 32 lower-case hexadecimal digits

    CMD5 operator+(const CMD5& other) const;  // the exclusive or of both
    bool operator==(const CMD5&) const = default;

  private:
    std::array<std::uint8_t, 16> m_Bytes{};
};

}  // namespace ZR
