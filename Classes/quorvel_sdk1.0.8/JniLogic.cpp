/*
 * Carries data and events between the Java side and the platform layer, as JSON text. Java first
 * stores a login or an order with SetLoginCheckInfo() or SetPayParam(), then reports what happened
 * through javaToCCallBack(). The order matters for a login: the check sends what was stored
 * before. GetInitInfo() and GetOrderParam() answer in the other direction. While no platform
 * exists, stored data is dropped and the order that is returned is empty.
 */
#include "Classes/quorvel_sdk1.0.8/JniLogic.h"

#include <cstdio>

#include "Classes/quorvel_sdk1.0.8/IQuorvelPlatform.h"
#include "Classes/quorvel_sdk1.0.8/PlatformLog.h"

namespace JniLogic {

using namespace sp_platform;

namespace {

// Has no members: Describe() supplies fixed values and ignores the record, so this can be written
// but not read.
struct _android_QuorvelSDKBaseInfo {
    static void Describe(const auto&, auto&& field) {
        field("is_target_android", true);
        field("m_platform_type", 2);
        field("m_platform_own_type", -1);
        field("m_game_type", 0);
        field("m_execute_type", 1);
        field("m_orientation_type", 0);
        field("s_rotate_type", false);
        field("cp_channel_id", kChannelId);
        field("cp_channel_code", std::string(kChannelCode));
    }
};

struct _android_OrderParam {
    std::string payOrderId;
    _Quorvel_Pay_Param order;

    static void Describe(const auto& self, auto&& field) {
        field("payOrderId", self.payOrderId);
        // Called with the same field object, so the order's fields stand beside payOrderId and not
        // in an object of their own.
        _Quorvel_Pay_Param::Describe(self.order, field);
    }
};

struct ChannelLogin {
    std::string userId;
    std::string token;

    static void Describe(auto& self, auto&& field) {
        field("userId", self.userId);
        field("token", self.token);
    }
};

template <class Record>
Record Read(const std::string& json) {
    // What comes from Java is read in the Strict manner, unlike the servers' replies, for which
    // CreateBeanForJson() leaves the reader at its default.
    return ReadJson<Record>(parsepStringToJson(json), JsonReader::Manner::Strict);
}

void LogNotify(const char* line) {
    QVL_Print("--- MyGame::QuorvelNotify notify: %s ---", line);
}

void TellGame(int type, int code) {
    // The notification takes the code before the type, the reverse of this function's parameters.
    // Both are whole numbers, so a mix-up would go unnoticed.
    IQuorvelPlatform::SendNotifyToGame({code, type, ""});
}

}  // namespace

// Needs no platform, so Java can ask for this before the game has started one.
std::string GetInitInfo() {
    const std::string info = WriteJson(_android_QuorvelSDKBaseInfo{});
    QVL_Print("sdkInfo = %s", info.c_str());
    return info;
}

void SetLoginCheckInfo(const std::string& json) {
    const auto login = Read<ChannelLogin>(json);
    QVL_Print("Java_quorvel_sdk_android_framework_JniLogic_SetLoginCheckInfo");
    // The user id is logged as it is, the token just as asterisks.
    QVL_Print("userId = %s, token = ***", login.userId.c_str());
    // Storing the login sends nothing. The check starts when Java reports
    // QUORVEL_NOTIFY_TYPE_LOGIN_CHECK.
    if (IQuorvelPlatform* platform = IQuorvelPlatform::GetPlatform())
        platform->getUserInfo().setChannelLogin(login.userId, login.token);
}

void SetPayParam(const std::string& json) {
    const auto order = Read<_Quorvel_Pay_Param>(json);
    if (IQuorvelPlatform* platform = IQuorvelPlatform::GetPlatform())
        platform->getUserInfo().setPayData(order);
}

std::string GetOrderParam() {
    _android_OrderParam param;
    if (IQuorvelPlatform* platform = IQuorvelPlatform::GetPlatform()) {
        // Both parts come from one Copy(), so the order id and the order belong to the same moment
        // even if another thread changes the user info meanwhile.
        const qvl_UserInfo::Session session = platform->getUserInfo().Copy();
        param = {session.tokens.payOrderId, session.order};
    }
    // Without a platform this writes the default record, so Java gets JSON and not an empty text.
    const std::string text = WriteJson(param);
    std::printf("orderParam = %s\n", text.c_str());
    return text;
}

// Translates Java's event types into the game's own and passes the code on unchanged. Events
// without a counterpart are just logged. Each case returns, some with the result of a void call,
// so none falls through into the next.
void javaToCCallBack(const std::string& json) {
    const auto [type, code] = AndroidNotifyCallBack::FromJson(json);
    switch (type) {
        case QUORVEL_NOTIFY_TYPE_ENVIRONMENT_INIT:
            QVL_Print("-- MyGame::QuorvelNotify notify: QUORVEL_NOTIFY_TYPE_ENVIRONMENT_INIT --");
            return TellGame(GAME_NOTIFY_PLATFORM_INIT_OVER, code);
        case QUORVEL_NOTIFY_TYPE_OPEN_LOGIN_VIEW:
            LogNotify("QUORVEL_NOTIFY_TYPE_OPEN_LOGIN_VIEW");
            return TellGame(GAME_NOTIFY_LOGIN_VIEW_OPEN, code);
        case QUORVEL_NOTIFY_TYPE_LOGIN_CHECK:
            LogNotify("QUORVEL_NOTIFY_TYPE_OPEN_LOGIN_VIEW");
            // The game isn't told anything yet, and the code is not used. It hears the result when
            // the server's reply arrives in RespondLoninCheckHandle().
            if (IQuorvelPlatform* platform = IQuorvelPlatform::GetPlatform())
                platform->LoninCheck();
            return;
        case QUORVEL_NOTIFY_TYPE_CLOSE_LOGIN_VIEW:
            LogNotify("QUORVEL_NOTIFY_TYPE_CLOSE_LOGIN_VIEW");
            return TellGame(GAME_NOTIFY_LOGIN_VIEW_CLOSE, code);
        case ANDROID_NOTIFY_TYPE_ORDERSUBMITED:
            LogNotify("ANDROID_NOTIFY_TYPE_ORDERSUBMITED");
            return TellGame(GAME_NOTIFY_ORDER_SUBMITTED, code);
        case QUORVEL_NOTIFY_TYPE_LOGIN_OUT:
            LogNotify("QUORVEL_NOTIFY_TYPE_LOGIN_OUT");
            return TellGame(GAME_NOTIFY_LOGOUT, code);
        // Only logged: the game learns the outcome of an order from the billing server's reply, in
        // RespondCreateBuyHandle().
        case QUORVEL_NOTIFY_TYPE_CREATE_ORDER:
            return LogNotify("QUORVEL_NOTIFY_TYPE_CREATE_ORDER");
        case QUORVEL_NOTIFY_TYPE_OPEN_USER_CENTER:
        case QUORVEL_NOTIFY_TYPE_OPEN_BBS:
        case QUORVEL_NOTIFY_TYPE_OPEN_USER_REFLECT:
            return LogNotify("QUORVEL_NOTIFY_TYPE_OPEN_USER_CENTER");
        // Logged only, too; the result of a registration is reported by RespondRegistHandle().
        case QUORVEL_NOTIFY_TYPE_REGIST:
            return LogNotify("QUORVEL_NOTIFY_TYPE_REGIST");
        case QUORVEL_NOTIFY_TYPE_CONNECTION_CREATE:
            return LogNotify("QUORVEL_NOTIFY_TYPE_CONNECTION_CREATE");
        case QUORVEL_NOTIFY_TYPE_CONNECTION_TIMEOUT:
            return LogNotify("QUORVEL_NOTIFY_TYPE_CONNECTION_TIMEOUT");
        // A type that isn't known here is logged and otherwise ignored, so the Java side may send
        // further ones without disturbing the game.
        default:
            return LogNotify("default");
    }
}

}  // namespace JniLogic
