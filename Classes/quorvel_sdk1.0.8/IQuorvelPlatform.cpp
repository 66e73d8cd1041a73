/*
 * Sends login checks and orders, and turns the servers' replies into notifications for the game.
 * The constructor makes the object the current platform and registers a handler for each of three
 * replies. The handlers share Answer(), which parses the reply, stores a success in m_UserInfo and
 * reports the result. Requests are built from that same m_UserInfo, so what is stored there has to
 * be set before a request is sent.
 */
#include "Classes/quorvel_sdk1.0.8/IQuorvelPlatform.h"

#include <atomic>

#include "Classes/Common/MaskSecrets.h"
#include "Classes/quorvel_sdk1.0.8/PlatformLog.h"

namespace sp_platform {

namespace {

// Atomic because Java's threads read it through GetPlatform() while the game sets it. It doesn't
// own the platform.
std::atomic<IQuorvelPlatform*> s_Platform = nullptr;

// What all replies share: a success is kept and logged, and the game hears the result.
template <class Model>
bool Answer(const char* name, const ink::Json& json, int notifyType, qvl_UserInfo& userInfo,
            void (qvl_UserInfo::*save)(const Model&)) {
    const Model reply = CreateBeanForJson<Model>(json);
    const bool succeeded = reply.errorCode == 0;
    if (succeeded) {
        // The reply is masked before it is logged, since a login reply carries the player's token.
        QVL_Print("%s::args = \n%s", name, ZR::MaskSecrets(WriteJson(reply)).c_str());
        (userInfo.*save)(reply);
    }
    // Comes after the save, so the new data is in place when the game hears of the success. A
    // refusal stores nothing and passes on the server's message.
    IQuorvelPlatform::SendNotifyToGame(
        {succeeded ? GAME_NOTIFY_CODE_OK : GAME_NOTIFY_CODE_FAIL, notifyType, reply.errorMsg});
    return succeeded;
}

}  // namespace

IQuorvelPlatform::IQuorvelPlatform(http_net::qvl_NetSystem& net) : m_Net(net) {
    // Only one platform may exist at a time: a second would take this place, and the destructor of
    // either sets it to null.
    s_Platform = this;
    using http_net::DATA_PACK;
    net.RegisterDataPack(http_net::PLATFORM_PACK_LOGIN_CHECK_REPLY,
                         [this](const DATA_PACK& pack) { RespondLoninCheckHandle(pack.reply); });
    net.RegisterDataPack(http_net::PLATFORM_PACK_CREATE_ORDER_REPLY,
                         [this](const DATA_PACK& pack) { RespondCreateBuyHandle(pack.reply); });
    // Registrations are answered here although this class sends no such request itself.
    net.RegisterDataPack(http_net::PLATFORM_PACK_REGIST_REPLY,
                         [this](const DATA_PACK& pack) { RespondRegistHandle(pack.reply); });
}

IQuorvelPlatform::~IQuorvelPlatform() {
    s_Platform = nullptr;
}

IQuorvelPlatform* IQuorvelPlatform::GetPlatform() {
    return s_Platform;
}

void IQuorvelPlatform::SendNotifyToGame(const quorvel_CallBackNotifyData& notify) {
    SendQuorvelNotify(notify, GetPlatform());
}

void IQuorvelPlatform::QVL_SubmitBuy(const _Quorvel_Pay_Param& order) {
    m_Net.SendPacket(m_UserInfo.CreateCreateBuyPack(order));
}

void IQuorvelPlatform::QVL_SubmitBuy() {
    QVL_SubmitBuy(m_UserInfo.Copy().order);
}

void IQuorvelPlatform::LoninCheck() {
    m_Net.SendPacket(m_UserInfo.CreateLoginCheckPack());
}

void IQuorvelPlatform::RespondLoninCheckHandle(const ink::Json& json) {
    QVL_Print("---------- IQuorvelPlatfor::RespondLoninCheckHandle ---------");
    Answer("RespondLoninCheckHandle", json, GAME_NOTIFY_LOGIN_CHECK_RESULT, m_UserInfo,
           &qvl_UserInfo::SaveLoginCheckData);
}

void IQuorvelPlatform::RespondRegistHandle(const ink::Json& json) {
    QVL_Print("----------- IQuorvelPlatfor::RespondRegistHandle ---------");
    Answer("RespondRegistHandle", json, GAME_NOTIFY_REGIST_RESULT, m_UserInfo,
           &qvl_UserInfo::SaveRegistData);
}

void IQuorvelPlatform::RespondCreateBuyHandle(const ink::Json& json) {
    QVL_Print("----------- IQuorvelPlatfor::RespondCreateBuyHandle ---------");
    // Answer() runs first as the argument, so the notification is sent before the device's
    // OnOrderAnswered() learns the result. That one is called for refusals too, with false.
    OnOrderAnswered(Answer("RespondCreateBuyHandle", json, GAME_NOTIFY_CREATE_ORDER_RESULT,
                           m_UserInfo, &qvl_UserInfo::SaveCreateBuyData));
}

}  // namespace sp_platform
