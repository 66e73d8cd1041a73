#include "Classes/services/desktop/DesktopSide.h"

#include <utility>

#include "Classes/Common/Settings.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/quorvel_sdk1.0.8/JniLogic.h"
#include "Classes/quorvel_sdk1.0.8/Notify.h"
#include "Classes/services/DeviceServices.h"
#include "Classes/services/desktop/CCChannelLoginLayer.h"
#include "engine/scheduler.h"
#include "engine/user_defaults.h"

namespace ZR {

namespace {

constexpr const char* kAccountKey = "channelAccount";  // used last on this desktop
constexpr const char* kLoginPanel = "CCChannelLoginLayer";
constexpr const char* kVideo = "CCVideoLayer";

}  // namespace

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
    std::string account = ink::UserDefaults::instance().text(kAccountKey);
    if (account.empty()) account = "player";
    const bool asks = m_IsLoggedOut || Settings::Get().login == "panel";
    if (!asks) return Login(account);
    if (GameEventProcessCenter::FindScreen(kLoginPanel)) return;
    auto* panel =
        dynamic_cast<CCChannelLoginLayer*>(GameEventProcessCenter::OpenScreen(kLoginPanel));
    if (!panel) return Login(account);  // there is no scene to ask on
    panel->Ask(account, {this, &DesktopSide::Login});
    Answer(QUORVEL_NOTIFY_TYPE_OPEN_LOGIN_VIEW);
}

void DesktopSide::Login(std::string account) {
    m_IsLoggedOut = false;
    ink::UserDefaults::instance().setText(kAccountKey, account);
    sp_platform::JsonWriter login;
    login("userId", account);
    login("token", std::string("desktop"));
    JniLogic::SetLoginCheckInfo(login.Text());
    Answer(QUORVEL_NOTIFY_TYPE_LOGIN_CHECK);
}

void DesktopSide::PayOrder() {
    const ink::Json order = ink::Json::parse(JniLogic::GetOrderParam());
    if (order.text("payOrderId").empty()) return;
    Answer(ANDROID_NOTIFY_TYPE_ORDERSUBMITED);
    // Nobody else says so, and a player who is still told that gold is short would pay again.
    Post(EVENT_PAY_SUCESS_INFO);
}

bool DesktopSide::Ask(const std::string&) {
    return Settings::Get().network == "connected";
}

void DesktopSide::StartVideo() {
    if (GameEventProcessCenter::FindScreen(kVideo)) return;
    // Without it the new player still has to come home.
    if (!GameEventProcessCenter::OpenScreen(kVideo, Z_TIP)) PlayVideoView::nativePlayJump();
}

void DesktopSide::Do(const std::string& method) {
    if (method == "StartCG") {
        Later("video", [this] { StartVideo(); });
    } else if (method == "StopCG") {
        ink::Scheduler::instance().unschedule(this, "video");
        GameEventProcessCenter::RemoveScreen(kVideo);
    } else if (method == "RemoveWebView") {
        m_WebView.Remove();
    }
}

void DesktopSide::Do(const std::string& method, const std::string& text) {
    if (method == "SendNotification") {
        m_Reminder.Set(text);
    } else if (method == "ShowWebView") {
        m_WebView.Show(text);
    }
}

void DesktopSide::Later(const std::string& name, std::function<void()> work) {
    ink::Scheduler::instance().scheduleOnce(
        this, name, [work = std::move(work)](float) { work(); }, 0);
}

void DesktopSide::Answer(int notifyType) {
    JniLogic::javaToCCallBack(sp_platform::WriteJson(AndroidNotifyCallBack{notifyType, 0}));
}

}  // namespace ZR
