#include "Classes/dispatch/ServerRequest.h"

#include <algorithm>

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "Classes/records/PlayerData.h"
#include "engine/touch.h"

namespace ZR {

namespace {

// By its name. Those that only look are called after what they tell; the guide and the choice of a
// role lead to the login after any failure.
bool MayChangePlayer(std::string_view act) {
    constexpr std::string_view harmless[] = {"Info",    "Def",        "Init",  "List", "Page",
                                             "Price",   "Map",        "Show",  "Log",  "Feedback",
                                             "SoulInn", "Collection", "Guide", "Role"};
    if (act.ends_with("getSoulForStrengthen")) return false;  // though it sounds like a gain
    return std::ranges::none_of(harmless,
                                [&](std::string_view word) { return act.find(word) != act.npos; });
}

}  // namespace

ServerRequest::ServerRequest(PackId pack, std::string_view act) {
    m_Pack.id = pack;
    m_Pack.raisedIndicator = true;
    m_Pack.Add("act", act);
}

ServerRequest& ServerRequest::User() {
    const PlayerData* player = Game().m_pPlayerData;
    m_Pack.mayChangePlayer = MayChangePlayer(m_Pack.params.front());
    return Add("userId", player ? player->m_UserId : std::string());
}

ServerRequest& ServerRequest::Quiet() {
    m_Pack.raisedIndicator = false;
    return *this;
}

ServerRequest& ServerRequest::Loading() {
    m_Pack.raisedLoading = true;
    return Quiet();
}

ServerRequest& ServerRequest::WithGuideStep() {
    m_ReportsGuideStep = true;
    return *this;
}

ServerRequest& ServerRequest::To(std::string_view url) {
    m_Url = url;
    return *this;
}

void ServerRequest::Send() {
    if (m_Pack.raisedIndicator) {
        Post(EVENT_SHOW_NET_INDICATOR);
        // The indicator may be gone before the second click.
        if (m_Pack.mayChangePlayer) ink::TouchDispatcher::instance().ignoreDoubleClick();
    }
    KGameRoot::s_pNetSystem->SendPacket(&m_Pack, m_ReportsGuideStep, m_Url);
    if (m_Pack.raisedLoading) Post(EVENT_SHOW_LOADING_LAYER, kLoaded);
}

}  // namespace ZR
