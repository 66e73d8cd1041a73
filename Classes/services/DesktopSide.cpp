#include "Classes/services/DesktopSide.h"

#include <utility>

#include "Classes/Common/Settings.h"
#include "Classes/quorvel_sdk1.0.8/JniLogic.h"
#include "Classes/quorvel_sdk1.0.8/Notify.h"
#include "Classes/services/DeviceServices.h"
#include "engine/scheduler.h"

namespace ZR {

void DesktopSide::cToJavaCallBack(const std::string& notify) {
    const auto [type, code] = AndroidNotifyCallBack::FromJson(notify);
    switch (type) {
        case QUORVEL_NOTIFY_TYPE_OPEN_LOGIN_VIEW:
            return Later("login", [this] { OpenLogin(); });
        case QUORVEL_NOTIFY_TYPE_LOGIN_OUT:
            m_IsLoggedOut = true;
            return Later("logout", [] { Answer(QUORVEL_NOTIFY_TYPE_LOGIN_OUT); });
        case QUORVEL_NOTIFY_TYPE_CREATE_ORDER:
            if (code == 0) Later("pay", [this] { PayOrder(); });
            return;
        case QUORVEL_NOTIFY_TYPE_ENVIRONMENT_INIT:
        case QUORVEL_NOTIFY_TYPE_CLOSE_LOGIN_VIEW:
            return Later("answer", [answered = type] { Answer(answered); });
        default:
            return;  // a phone has views for these
    }
}

void DesktopSide::OpenLogin() {
    Login("player");
}

void DesktopSide::Login(const std::string& user) {
    m_IsLoggedOut = false;
    struct {
        std::string userId;
        std::string token;
    } login{user, "desktop"};
    sp_platform::JsonWriter json;
    json("userId", login.userId);
    json("token", login.token);
    JniLogic::SetLoginCheckInfo(json.Text());
    Answer(QUORVEL_NOTIFY_TYPE_LOGIN_CHECK);
}

void DesktopSide::PayOrder() {
    const ink::Json order = ink::Json::parse(JniLogic::GetOrderParam());
    if (!order.text("payOrderId").empty()) Answer(ANDROID_NOTIFY_TYPE_ORDERSUBMITED);
}

bool DesktopSide::Ask(const std::string&) {
    return Settings::Get().network == "connected";
}

void DesktopSide::Do(const std::string& method) {
    if (method == "StartCG") Later("video", [] { PlayVideoView::nativePlayJump(); });
}

void DesktopSide::Do(const std::string& method, const std::string& text) {
    if (method == "SendNotification") m_Reminder.Set(text);
}

void DesktopSide::Later(const std::string& name, std::function<void()> work) {
    ink::Scheduler::instance().scheduleOnce(
        this, name, [work = std::move(work)](float) { work(); }, 0);
}

void DesktopSide::Answer(int notifyType) {
    JniLogic::javaToCCallBack(sp_platform::WriteJson(AndroidNotifyCallBack{notifyType, 0}));
}

}  // namespace ZR
