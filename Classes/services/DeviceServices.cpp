#include "Classes/services/DeviceServices.h"

#include "Classes/Common/CCSimpleAudioEngine.h"
#include "Classes/Common/HttpWorker.h"
#include "Classes/kernel/Post.h"
#include "Classes/services/JavaSide.h"
#include "Classes/services/MainQueue.h"
#include "engine/log.h"

namespace ZR {

namespace {

constexpr const char* kVideoMusic = "sound/bgm_cg.mp3";

bool AskJava(const char* method) {
    JavaSide* java = JavaSide::Get();
    return !java || java->Ask(method);
}

}  // namespace

bool CCCheckNetwork::DoCheckNetwork() {
    const bool connected = AskJava("DoCheckNetwork");
    ink::log("isNetworkConnected:: %d", connected);
    return connected;
}

bool CCCheckNetwork::DoCheckWifi() {
    const bool connected = AskJava("DoCheckWifi");
    ink::log("isWifiConnected:: %d", connected);
    return connected;
}

void CCSendLocalNotificationHelper::SendLocalNotification(const std::string& text) {
    if (JavaSide* java = JavaSide::Get()) java->Do("SendNotification", text);
    ink::log("SendLocalNotification over");
}

void CCSendLocalNotificationHelper::SendLocalNotification() {
    SendLocalNotification(
        "亲！青梅酒已经煮熟了，快去一饮而尽吧。喝完这一碗酒亲就可以继续驰骋沙场，"
        "纵横《琉砂夜曲》…");
}

void CCCGHelper::DoCG(int kind) {
    JavaSide* java = JavaSide::Get();
    if (!java) return;
    if (kind == START) {
        Audio().playBackgroundMusic(kVideoMusic, false);
        java->Do("StartCG");
    } else {
        Audio().stopBackgroundMusic(true);
        java->Do("StopCG");
    }
    ink::log("CGImlAndriod::DoCG over");
}

void CCWebViewHelper::CreateWebView(const std::string& url) {
    if (JavaSide* java = JavaSide::Get()) java->Do("ShowWebView", url);
    ink::log("CreateWebView over");
}

void CCWebViewHelper::RemoveWebView() {
    if (JavaSide* java = JavaSide::Get()) java->Do("RemoveWebView");
    ink::log("RemoveWebView over");
}

// The address comes from the game server: only what a browser would open goes on to the device.
void CCUpdateAppPacketHelper::DoUpdateAppPacket(const std::string& url) {
    if (!url.empty() && !IsWebAddress(url)) {
        ink::logError("update", "no web address: %s", url.c_str());
        return;
    }
    ink::log("a newer package is at %s", url.c_str());
    if (JavaSide* java = JavaSide::Get()) java->Do("DoUpdateAppPacket", url);
}

void PlayVideoView::nativePlayCompletion() {
    MainQueue::Add([] { Post(EVENT_DO_CG_OVER); });
}

void PlayVideoView::nativePlayJump() {
    MainQueue::Add([] { Post(EVENT_DO_CG_JUMP); });
}

}  // namespace ZR
