#pragma once

#include <array>
#include <deque>

#include "Classes/kernel/IEventSystem.h"

namespace ZR {

// KEventSystem is the game's event queue.
class KEventSystem : public IEventSystem {
  public:
    static inline const KRuntimeClass classKEventSystem{"KEventSystem", &classIEventSystem,
                                                        &CreateNew<KEventSystem>};
    const KRuntimeClass& GetRuntimeClass() const override { return classKEventSystem; }

    void RegisterEvent(unsigned id, EventHandler handler, unsigned userValue = 0) override;
    void ProcessEvent() override;

  protected:
    void Post(EVENT event) override;

  private:
    struct Registration {
        EventHandler handler;
        unsigned userValue;
    };

    // Both grow while handlers run; a deque leaves its elements where they are.
    std::array<std::deque<Registration>, kEventCount> m_Handlers;
    std::deque<EVENT> m_EventQueue;
};

}  // namespace ZR
