#pragma once

#include <string>

// What only the device can do, asked of the Java half. Without one, nothing happens and the answers
// are the fixed ones that let the game run on.
namespace ZR {

// Asked at the launch, and by the tip that waits for a network.
class CCCheckNetwork {
  public:
    static bool DoCheckNetwork();  // true without a Java half
    static bool DoCheckWifi();     // the same
};

// The reminder of the wine, which the device shows when its next hour begins.
class CCSendLocalNotificationHelper {
  public:
    static void SendLocalNotification(const std::string& text);
    // The reminder of the wine in a chattier wording, which this release doesn't send.
    static void SendLocalNotification();
};

// The video that opens the story. It ends in EVENT_DO_CG_OVER, or EVENT_DO_CG_JUMP when skipped.
class CCCGHelper {
  public:
    enum : int { START, STOP };
    static void DoCG(int kind);  // with its music; an unknown kind stops both
};

// The page of notices.
class CCWebViewHelper {
  public:
    static void CreateWebView(const std::string& url);  // over the current scene
    static void RemoveWebView();
};

// Fetches and installs a newer package of the game.
class CCUpdateAppPacketHelper {
  public:
    static void DoUpdateAppPacket(const std::string& url);
};

// No device tells these any more.
class CCGetAdUdMac {
  public:
    static std::string GetUdid() { return ""; }
    static std::string GetIdfa() { return ""; }
    static std::string GetMac() { return ""; }
};

// The store of another kind of phone. Here players pay through the publisher's platform.
class CCApplePurchaseHelper {
  public:
    static void DoInit() {}
    static void DoSubmitBuy(const std::string&, const std::string&) {}
};

// What the video calls at its end, from any thread.
namespace PlayVideoView {
void nativePlayCompletion();
void nativePlayJump();
}  // namespace PlayVideoView

}  // namespace ZR
