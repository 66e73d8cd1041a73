#pragma once

#include <string>
#include <string_view>

namespace ZR {

// The text with the values of session ids, tokens, passwords and card numbers replaced by
// asterisks, in forms ("token=...") and in JSON alike: what the log may show of an exchange.
std::string MaskSecrets(std::string_view text);

}  // namespace ZR
