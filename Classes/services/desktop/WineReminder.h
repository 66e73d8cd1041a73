#pragma once

#include <condition_variable>
#include <mutex>
#include <string>
#include <thread>

namespace ZR {

// WineReminder shows a text through the desktop's notification service when the next of the two
// hours of wine begins, also while the game is minimised and its frames rest. There is one reminder
// at most; where the desktop has no such service, nothing happens.
class WineReminder {
  public:
    // Replaces the reminder that waits. Without the server's hours there is nothing to remind of.
    void Set(const std::string& text);

  private:
    std::mutex m_Lock;
    std::condition_variable_any m_Wake;
    std::jthread m_Waiting;  // stopped and joined when replaced
};

// When a time of day ("HH:MM") comes next after `now`, both in seconds since 1970; -1 for a text
// that is none.
double NextTimeOfDay(const std::string& time, double now);

}  // namespace ZR
