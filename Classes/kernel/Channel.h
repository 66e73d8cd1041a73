#pragma once

namespace ZR {

// How this release names itself to the servers: its distribution channel and its platform.
inline constexpr int kThirdPartyId = 3;
inline constexpr int kPlatformId = 1;

}  // namespace ZR
