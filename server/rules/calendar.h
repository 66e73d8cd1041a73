#pragma once

// Moments, days and waits. A day is the player's: it ends at this machine's midnight.

#include <algorithm>
#include <cstdint>
#include <ctime>
#include <string>

namespace server {

using Time = std::int64_t;  // seconds since 1970

inline constexpr int secondsPerHour = 60 * 60;
inline constexpr int secondsPerDay = 24 * secondsPerHour;

// A moment on the player's calendar and clock.
inline std::tm calendar(Time time) {
    const std::time_t moment = time;
    std::tm parts{};
    localtime_r(&moment, &parts);
    return parts;
}

// The day on which a moment falls: "2014-05-01".
inline std::string dateOf(Time time) {
    const std::tm day = calendar(time);
    char text[16];
    return {text, std::strftime(text, sizeof text, "%Y-%m-%d", &day)};
}

// A wait that goes on while nobody plays.
struct Cooldown {
    Time ends = 0;
    int seconds = 0;

    int left(Time now) const { return int(std::max<Time>(0, ends - now)); }
    bool runs(Time now) const { return ends > now; }
    int length(Time now) const { return runs(now) ? seconds : 0; }

    void start(Time now, int length) { *this = {now + length, length}; }
    void end() { *this = {}; }
    bool operator==(const Cooldown&) const = default;
};

}  // namespace server
