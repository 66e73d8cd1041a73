#include "Classes/dispatch/ServerRequest.h"

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "Classes/records/PlayerData.h"
#include "engine/touch.h"

namespace ZR {

ServerRequest::ServerRequest(PackId pack, Act act) {
    m_Pack.id = pack;
    m_Pack.raisedIndicator = true;
    m_Pack.mayChangePlayer = act.isCommand;
    m_Pack.Add("act", act.name);
}

ServerRequest& ServerRequest::User() {
    const PlayerData* player = Game().m_pPlayerData;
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

ServerRequest& ServerRequest::WithOwnWayOut() {
    m_Pack.mayChangePlayer = false;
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
