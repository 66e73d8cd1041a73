#pragma once

#include <functional>
#include <string_view>
#include <thread>

// Watchdog gives the last word to a test that would otherwise die silently or never end. While one
// lives, a crash, a hang or memory that grows without bounds has the cause told, the stack printed
// and the program ended.
class Watchdog {
  public:
    // Called from a signal handler, on a program that is lost anyway: what matters most comes
    // first.
    using LastWords = std::function<void(std::string_view cause)>;

    explicit Watchdog(LastWords lastWords);
    ~Watchdog();

    // A sign of life. Some seconds of processor time without one are a hang.
    void feed();

  private:
    std::jthread thread_;
};
