#pragma once

#include <cstdint>

#include "Classes/kernel/KClass.h"

namespace ZR {

// ITimeSystem is the wall clock in whole seconds. May be read from any thread.
class ITimeSystem : public KClass {
  public:
    static inline const KRuntimeClass classITimeSystem{"ITimeSystem", &classKClass};
    const KRuntimeClass& GetRuntimeClass() const override { return classITimeSystem; }

    virtual std::uint32_t CurrentTime() const = 0;  // seconds since 1970
    // Seconds from start to end; an end before the start is read as a counter that wrapped.
    virtual std::uint32_t CalSubTime(std::uint32_t start, std::uint32_t end) const = 0;
};

}  // namespace ZR
