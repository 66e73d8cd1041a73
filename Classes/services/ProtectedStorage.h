#pragma once

#include <string>
#include <string_view>

// Named texts that must not lie on the disk in the clear, such as the local account's password.
// They are kept encrypted in the writable folder; docs/platform.md says what that is good for.
namespace ZR::ProtectedStorage {

// "" for a name that was never written, and when the store can't be decrypted.
std::string Read(std::string_view name);
// An empty text clears the name. False when it couldn't be kept.
bool Write(std::string_view name, std::string_view text);

}  // namespace ZR::ProtectedStorage
