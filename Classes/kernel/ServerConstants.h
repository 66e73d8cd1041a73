#pragma once

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/ConstantInfo.h"
#include "engine/clock.h"

namespace ZR {

// The server's rules; all 0 while they are not known. Reading them doesn't make them known, which
// would let the login go on without them.
inline const ConstantInfo& GetConstants() {
    static const ConstantInfo unknown;
    const ConstantInfo* told = Game().m_pConstantInfo;
    return told ? *told : unknown;
}

// The server's clock, in seconds since 1970. Until its time is known, the desktop's has to do.
inline std::int64_t GetServerTime(std::int64_t offset = GetConstants().m_ServerTimeOffset) {
    return offset == 0 ? static_cast<std::int64_t>(ink::wallClock())
                       : ink::steadyClock() / ink::kSecond + offset;
}

}  // namespace ZR
