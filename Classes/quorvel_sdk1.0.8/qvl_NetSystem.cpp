/*
 * Sends the platform's requests through a worker and routes the replies. SendPacket picks the
 * address by command and gives the worker two callbacks: one supplies the post, the other passes
 * the response body to Receive once Tick hands it over. There the reply's own commandId, not the
 * request it answers, decides which registered handlers run. A reply without handlers becomes a
 * connection error for both the game and the Java half.
 */
#include "Classes/quorvel_sdk1.0.8/qvl_NetSystem.h"

#include <cstdint>
#include <utility>

#include "Classes/Common/MaskSecrets.h"
#include "Classes/Common/Settings.h"
#include "Classes/quorvel_sdk1.0.8/DataModels.h"
#include "Classes/quorvel_sdk1.0.8/Notify.h"
#include "Classes/quorvel_sdk1.0.8/PlatformLog.h"

namespace http_net {

namespace {

using namespace sp_platform;

std::string AddressFor(int commandId) {
    const ZR::Settings& settings = ZR::Settings::Get();
    switch (std::uint32_t(commandId) & ~PLATFORM_REPLY_FLAG) {
        case PLATFORM_CMD_CREATE_ORDER:
            return settings.billingUrl + "/order?";
        case PLATFORM_CMD_QUERY_ORDER:
            return settings.billingUrl + "/inquire?";
        default:
            return settings.accountUrl + "/user?";
    }
}

// The id under which a reply is handled; kPackCount for a reply that nobody handles.
unsigned ReplyPack(int commandId) {
    switch (std::uint32_t(commandId)) {
        case PLATFORM_REPLY_FLAG | PLATFORM_CMD_LOGIN_CHECK:
            return PLATFORM_PACK_LOGIN_CHECK_REPLY;
        case PLATFORM_REPLY_FLAG | PLATFORM_CMD_REGIST:
            return PLATFORM_PACK_REGIST_REPLY;
        case PLATFORM_REPLY_FLAG | PLATFORM_CMD_CREATE_ORDER:
            return PLATFORM_PACK_CREATE_ORDER_REPLY;
        default:
            return kPackCount;
    }
}

}  // namespace

qvl_NetSystem::qvl_NetSystem()
    : m_Worker({.encodings = "",
                .log = [](const std::string& line) { QVL_Print("%s", line.c_str()); }}) {}

void qvl_NetSystem::SendPacket(const DATA_PACK& pack) {
    if (pack.id >= kPackCount) return;
    // The peers read the JSON as it stands behind "key=": nothing in it is escaped.
    const ZR::HttpWorker::Post post{AddressFor(pack.commandId), "key=" + pack.json};
    // The post is captured by value because the first callback runs on the worker's thread, when
    // SendPacket may have returned already.
    m_Worker.Send({
        [this, post] {
            // Only the logged body is masked; the one returned for sending stays whole.
            QVL_Print("qvl_NetSystem::SubmitNetMessage request::%s%s", post.url.c_str(),
                      ZR::MaskSecrets(post.body).c_str());
            SendQuorvelNotify(
                {GAME_NOTIFY_CODE_NET, GAME_NOTIFY_CONNECTION_CREATE, "create Connection !"}, this);
            return post;
        },
        [this](const ZR::HttpWorker::Response& response) { Receive(response.body); },
    });
}

void qvl_NetSystem::RegisterDataPack(unsigned id, Handler handler) {
    if (id < kPackCount && handler) m_Handlers[id].push_back(std::move(handler));
}

void qvl_NetSystem::Tick() {
    m_Worker.HandOver();
}

void qvl_NetSystem::Receive(const std::string& text) {
    DATA_PACK pack;
    pack.reply = parsepStringToJson(text);
    // A body that is no JSON gives commandId 0, which ReplyPack does not know, and so ends below
    // as a connection error.
    JsonReader{pack.reply}("commandId", pack.commandId);
    pack.id = ReplyPack(pack.commandId);
    // The range test comes first: kPackCount is one past the last index of m_Handlers.
    if (pack.id >= kPackCount || m_Handlers[pack.id].empty()) {
        QVL_Print("kNetSystem ParseNetMessage error!");
        return ReportConnectionError();
    }
    // Handlers run in the order of registration and must not register another for the same id,
    // which could move the vector under this loop.
    for (const Handler& handler : m_Handlers[pack.id])
        handler(pack);
}

void qvl_NetSystem::ReportConnectionError() const {
    SendQuorvelNotify(
        {GAME_NOTIFY_CODE_NET, GAME_NOTIFY_CONNECTION_ERROR, "Connection server error!"}, this);
    AndroidNotifyCallBack::SendAndroidNotify(QUORVEL_NOTIFY_TYPE_CONNECTION_TIMEOUT);
}

}  // namespace http_net
