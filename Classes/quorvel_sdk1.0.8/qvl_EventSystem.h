#pragma once

#include <array>
#include <deque>
#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "Classes/Common/StringUtil.h"

namespace http_net {

struct EVENT {
    unsigned id = 0;
    std::vector<std::string> params = {};
};

// qvl_EventSystem is the platform layer's own event queue, delivered once a frame by its pump.
// Nothing in this release posts to it.
class qvl_EventSystem {
  public:
    using Handler = std::function<void(const EVENT& event)>;

    template <class... Values>
    void PushEvent(unsigned id, const Values&... values) {
        if (id < m_Handlers.size()) m_Queue.push_back({id, {ZR::StringUtil::valueOf(values)...}});
    }
    void RegisterEvent(unsigned id, Handler handler) {
        if (id < m_Handlers.size() && handler) m_Handlers[id].push_back(std::move(handler));
    }
    // What handlers post is delivered in the same pass.
    void ProcessEvent() {
        for (; !m_Queue.empty(); m_Queue.pop_front())
            for (const Handler& handler : m_Handlers[m_Queue.front().id])
                handler(m_Queue.front());
    }

  private:
    std::array<std::vector<Handler>, 2> m_Handlers;
    std::deque<EVENT> m_Queue;  // a handler keeps its event while others are posted
};

}  // namespace http_net
