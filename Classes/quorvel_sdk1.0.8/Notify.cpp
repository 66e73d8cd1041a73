/*
 * Holds the callbacks through which the platform layer reaches the game and the Java half, and
 * turns Java's notifies from JSON into records and back. Sending calls the callback directly on
 * the sender's thread; nothing is queued for later.
 */
#include "Classes/quorvel_sdk1.0.8/Notify.h"

#include <atomic>

#include "Classes/quorvel_sdk1.0.8/PlatformLog.h"

namespace {

constexpr int kHighestCode = 3;
constexpr int kHighestType = 776;

std::atomic<NotifyCallBack> s_CallBack = nullptr;
std::atomic<JavaCallBack> s_JavaCallBack = nullptr;

}  // namespace

void InitNotifyCallBack(NotifyCallBack callback, const void* receiver) {
    if (callback && receiver) s_CallBack = callback;
}

void SendQuorvelNotify(const quorvel_CallBackNotifyData& notify, const void* sender) {
    // Loaded once, so the pointer tested is the pointer called even if another thread replaces it.
    const NotifyCallBack callback = s_CallBack;
    if (!callback || !sender) return;
    if (notify.notifyCode > kHighestCode || notify.notifyType > kHighestType) return;
    callback(notify, sender);
}

void InitJavaCallBack(JavaCallBack callback) {
    // Null is stored too and stops delivery, unlike in InitNotifyCallBack.
    s_JavaCallBack = callback;
}

AndroidNotifyCallBack AndroidNotifyCallBack::FromJson(const std::string& json) {
    const ink::Json parsed = ink::Json::parse(json);
    if (!parsed) QVL_Print("------- AndroidNotifyCallBack:AndroidNotifyCallBack error! --------");
    // Reading overwrites the defaults of -1, so a missing notifyCode comes out as 0.
    return sp_platform::ReadJson<AndroidNotifyCallBack>(parsed,
                                                        sp_platform::JsonReader::Manner::Strict);
}

void AndroidNotifyCallBack::SendAndroidNotify(int type, int code) {
    const std::string json = sp_platform::WriteJson(AndroidNotifyCallBack{type, code});
    QVL_Print("------------ get json string info::SendAndroidNotify %s -------------",
              json.c_str());
    if (const JavaCallBack callback = s_JavaCallBack) callback(json);
}
