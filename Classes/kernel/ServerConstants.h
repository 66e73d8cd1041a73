#pragma once

#include <ctime>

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

// A moment of the server's, on the player's calendar and clock.
inline std::tm GetServerCalendar(std::int64_t time = GetServerTime()) {
    const std::time_t seconds = time;
    std::tm calendar{};
    localtime_r(&seconds, &calendar);
    return calendar;
}

}  // namespace ZR
