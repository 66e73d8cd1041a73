/*
 * Queues posted events and passes each to the handlers registered for its id, in the order of
 * posting and then of registration.
 */
#include "Classes/kernel/KEventSystem.h"

namespace ZR {

void KEventSystem::Post(EVENT event) {
    if (event.id < kEventCount) m_EventQueue.push_back(std::move(event));
}

void KEventSystem::RegisterEvent(unsigned id, EventHandler handler, unsigned userValue) {
    if (handler && id < kEventCount) m_Handlers[id].push_back({std::move(handler), userValue});
}

void KEventSystem::ProcessEvent() {
    // The size is read anew each round, so an event posted by a handler is still delivered in this
    // call.
    for (std::size_t i = 0; i < m_EventQueue.size(); ++i) {
        const EVENT& event = m_EventQueue[i];
        const auto& handlers = m_Handlers[event.id];
        for (std::size_t k = 0; k < handlers.size(); ++k) {
            handlers[k].handler(&event, handlers[k].userValue);
        }
    }
    m_EventQueue.clear();
}

}  // namespace ZR
