#pragma once

#include <string>
#include <string_view>

namespace ZR {

// ZBase64 carries free texts, such as names and messages, through requests and replies. It is
// Base64 with "." and "_" for the last two signs and a line break behind every 76 characters.
class ZBase64 {
  public:
    static std::string Encode(std::string_view data);
    // Signs outside the alphabet read as "A"; what is missing at the end, as padding.
    static std::string Decode(std::string_view text);
};

}  // namespace ZR
