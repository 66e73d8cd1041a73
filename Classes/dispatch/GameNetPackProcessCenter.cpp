#include "Classes/dispatch/GameNetPackProcessCenter.h"

#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/kernel/Post.h"

namespace ZR {

void GameNetPackProcessCenter::RegisterNetPackProcess() {
    for (unsigned id = 0; id < kPackCount; ++id) {
        KGameRoot::s_pNetSystem->RegisterDataPack(
            id, [](const DATA_PACK* reply, unsigned) { Deliver(*reply); });
    }
}

void GameNetPackProcessCenter::Deliver(const DATA_PACK& reply) {
    // First, so that it stays up when the screen sends its next request at once.
    if (reply.raisedIndicator) Post(EVENT_REMOVE_NET_INDICATOR);
    if (reply.raisedIndicator && reply.mayChangePlayer && !ServerReply(reply.Reply()).IsReadable())
        return Post(EVENT_SHOW_TIP_MSG, kBadNetwork, ServerReply::LOST);
    for (const auto& route : ScreenRegistry::Instance().Routes(static_cast<PackId>(reply.id))) {
        if (route.deliver(reply.Reply())) return;
    }
    // The scene may have changed while the request was on its way, and the next one got the layer.
    if (reply.raisedLoading) Post(EVENT_REMOVE_LOADING_LAYER);
}

}  // namespace ZR
