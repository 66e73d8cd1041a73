#pragma once

#include <algorithm>

#include "engine/clock.h"

namespace ZR {

// Countdown is a wait, kept as the moment at which it ends. So it goes on while the window is
// minimised or the machine sleeps, as it does for the server; frames only show what is left.
class Countdown {
  public:
    Countdown() = default;  // over
    explicit Countdown(int seconds) : m_End(ink::steadyClock() + seconds * ink::kSecond) {}

    ink::Ticks Left() const { return std::max<ink::Ticks>(m_End - ink::steadyClock(), 0); }
    bool IsOver() const { return Left() == 0; }
    int SecondsLeft() const {  // 0 only when it is over
        return static_cast<int>((Left() + ink::kSecond - 1) / ink::kSecond);
    }
    // Begins the next one where this one ends, however long ago that was.
    void Repeat(int seconds) { m_End += seconds * ink::kSecond; }

  private:
    ink::Ticks m_End = 0;
};

}  // namespace ZR
