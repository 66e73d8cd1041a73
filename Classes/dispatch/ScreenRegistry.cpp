#include "Classes/dispatch/ScreenRegistry.h"

#include <algorithm>

#include "Classes/records/Find.h"

namespace ZR {

namespace {

template <class Route>
void InsertByRank(std::vector<Route>& routes, Route route) {
    routes.insert(std::ranges::upper_bound(routes, route.rank, {}, &Route::rank), std::move(route));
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
    return FindBy(m_Entries, &Entry::name, name);
}

bool HandleEvent(EventId event, std::function<void(const EVENT&)> handler, int rank) {
    ScreenRegistry::Instance().Add(event, ScreenRegistry::EventRoute{rank, std::move(handler)});
    return true;
}

bool HandleReply(PackId pack, std::function<bool(const std::string&)> handler) {
    ScreenRegistry::Instance().Add(pack, ScreenRegistry::ReplyRoute{0, std::move(handler)});
    return true;
}

}  // namespace ZR
