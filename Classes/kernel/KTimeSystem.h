/*
 * Reads the wall clock as an unsigned 32-bit number and gives the span between two such readings.
 */
#pragma once

#include "Classes/kernel/ITimeSystem.h"
#include "engine/clock.h"

namespace ZR {

// KTimeSystem reads the program's clock.
class KTimeSystem : public ITimeSystem {
  public:
    static inline const KRuntimeClass classKTimeSystem{"KTimeSystem", &classITimeSystem,
                                                       &CreateNew<KTimeSystem>};
    const KRuntimeClass& GetRuntimeClass() const override { return classKTimeSystem; }

    std::uint32_t CurrentTime() const override {
        return static_cast<std::uint32_t>(ink::wallClock());
    }
    // When end is not before start this is the plain difference: 100 to 130 gives 30, and equal
    // readings give 0.
    std::uint32_t CalSubTime(std::uint32_t start, std::uint32_t end) const override {
        return end >= start ? end - start : UINT32_MAX - start + end;
    }
};

}  // namespace ZR
