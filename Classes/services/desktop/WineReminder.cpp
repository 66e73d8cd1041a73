#include "Classes/services/desktop/WineReminder.h"

#include <spawn.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdint>
#include <cstdio>
#include <cstring>
#include <ctime>

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/ConstantInfo.h"
#include "engine/clock.h"
#include "engine/log.h"

namespace ZR {

namespace {

// The text is an argument of its own: no shell ever reads it.
void ShowNotification(const std::string& text) {
    std::string words[] = {"notify-send", "--app-name=琉砂夜曲", "--", "琉砂夜曲", text};
    char* arguments[std::size(words) + 1] = {};
    std::transform(std::begin(words), std::end(words), arguments,
                   [](std::string& word) { return word.data(); });
    pid_t process = 0;
    // Nobody waits for it: a desktop that doesn't answer must not hold up the end of the game.
    const int error = posix_spawnp(&process, arguments[0], nullptr, nullptr, arguments, environ);
    if (error != 0) ink::logError("reminder", "%s: %s", arguments[0], std::strerror(error));
}

}  // namespace

void WineReminder::Set(const std::string& text) {
    const auto& constants = Game().m_pConstantInfo;
    if (!constants) return;
    const double now = ink::wallClock();
    const double first = NextTimeOfDay(constants->m_DrinkFirstStartTime, now);
    const double second = NextTimeOfDay(constants->m_DrinkSecondStartTime, now);
    const double next = first < 0 || second < 0 ? std::max(first, second) : std::min(first, second);
    if (next < 0) return;
    // By the system's clock, which goes on while the machine sleeps.
    const auto due = std::chrono::system_clock::now() +
                     std::chrono::milliseconds(std::int64_t((next - now) * 1000));
    m_Waiting = std::jthread([this, text, due](const std::stop_token& stop) {
        std::unique_lock lock(m_Lock);
        m_Wake.wait_until(lock, stop, due, [] { return false; });
        if (!stop.stop_requested()) ShowNotification(text);
    });
}

double NextTimeOfDay(const std::string& time, double now) {
    int hour = 0;
    int minute = 0;
    if (std::sscanf(time.c_str(), "%d:%d", &hour, &minute) != 2) return -1;
    const auto seconds = std::time_t(now);
    std::tm day = {};
    localtime_r(&seconds, &day);
    day.tm_hour = hour;
    day.tm_min = minute;
    day.tm_sec = 0;
    day.tm_isdst = -1;
    std::tm nextDay = day;
    const double today = double(std::mktime(&day));
    if (today > now) return today;
    nextDay.tm_mday += 1;
    return double(std::mktime(&nextDay));
}

}  // namespace ZR
