#include "Classes/dispatch/ScreenRegistry.h"

#include <algorithm>

namespace ZR {

namespace {

template <class Route>
void InsertByRank(std::vector<Route>& routes, Route route) {
    const auto place =
        std::upper_bound(routes.begin(), routes.end(), route.rank,
                         [](int rank, const Route& other) { return rank < other.rank; });
    routes.insert(place, std::move(route));
}

}  // namespace

ScreenRegistry& ScreenRegistry::Instance() {
    static ScreenRegistry registry;
    return registry;
}

void ScreenRegistry::Add(PackId pack, ReplyRoute route) {
    InsertByRank(m_ReplyRoutes[pack], std::move(route));
}

void ScreenRegistry::Add(EventId event, EventRoute route) {
    InsertByRank(m_EventRoutes[event], std::move(route));
}

const ScreenRegistry::Entry* ScreenRegistry::Find(std::string_view name) const {
    const auto found = std::find_if(m_Entries.begin(), m_Entries.end(),
                                    [&](const Entry& entry) { return entry.name == name; });
    return found == m_Entries.end() ? nullptr : &*found;
}

bool HandleEvent(EventId event, std::function<void(const EVENT&)> handler, int rank) {
    ScreenRegistry::Instance().Add(
        event,
        ScreenRegistry::EventRoute{rank, [handler = std::move(handler)](const EVENT& posted) {
                                       handler(posted);
                                       return true;
                                   }});
    return true;
}

bool HandleReply(PackId pack, std::function<bool(const std::string&)> handler) {
    ScreenRegistry::Instance().Add(pack, ScreenRegistry::ReplyRoute{0, std::move(handler)});
    return true;
}

}  // namespace ZR
