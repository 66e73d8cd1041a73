// What the Java test needs of the native side: the game's part in a login, without the game.

#include <jni.h>

#include <chrono>
#include <thread>

#include "Classes/quorvel_sdk1.0.8/QuorvelPlatform.h"
#include "Classes/services/DeviceServices.h"
#include "Classes/services/JavaSide.h"

extern "C" {

JNIEXPORT jstring JNICALL Java_PlatformTest_logIn(JNIEnv* env, jclass) {
    auto& platform = sp_platform::QuorvelPlatform::getQuorvelSDK();
    platform.QVL_LoginView();
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
    while (platform.getDoubleCheckData().userId.empty() && std::chrono::steady_clock::now() < end) {
        platform.HttpLoop();
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
    const std::string account = platform.getDoubleCheckData().userId;
    // The account's last character has two halves in Java.
    const bool isWhole = account == "沙\xF0\xA0\x80\x80";
    const jchar text[] = {0x6C99, 0xD840, 0xDC00};
    return isWhole ? env->NewString(text, 3) : env->NewStringUTF(account.c_str());
}

JNIEXPORT jstring JNICALL Java_PlatformTest_useDevice(JNIEnv* env, jclass) {
    using namespace ZR;
    CCSendLocalNotificationHelper::SendLocalNotification("酒\xF0\xA0\x80\x80");
    JavaSide::Get()->Do("StopCG");  // its exception stays in Java
    std::string answers;
    std::thread([&] {  // one that Java doesn't know yet
        answers += CCCheckNetwork::DoCheckNetwork() ? '1' : '0';
        answers += CCCheckNetwork::DoCheckWifi() ? '1' : '0';
    })
        .join();
    return env->NewStringUTF(answers.c_str());
}
}
