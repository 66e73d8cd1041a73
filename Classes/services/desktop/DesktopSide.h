#pragma once

#include <functional>
#include <string>

#include "Classes/services/JavaSide.h"
#include "Classes/services/desktop/WebView.h"
#include "Classes/services/desktop/WineReminder.h"
#include "engine/object.h"

namespace ZR {

// DesktopSide does on a desktop what the Java half does on a phone: it logs the player in and pays
// for the orders, always successfully, and stands in for the device's services. Like the real one
// it answers in a later frame, never inside the call.
class DesktopSide : public JavaSide, public ink::Object {
  public:
    void cToJavaCallBack(const std::string& notify) override;
    bool Ask(const std::string& method) override;
    void Do(const std::string& method) override;
    void Do(const std::string& method, const std::string& text) override;

  private:
    void OpenLogin();
    void Login(std::string account);
    void PayOrder();
    void StartVideo();
    void Later(const std::string& name, std::function<void()> work);
    static void Answer(int notifyType);

    bool m_IsLoggedOut = false;  // the player wants another account
    WineReminder m_Reminder;
    WebView m_WebView;
};

}  // namespace ZR
