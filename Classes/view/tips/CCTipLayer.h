#pragma once

#include <string>

#include "Classes/widgets/MessageWindow.h"

namespace ZR {

// CCTipLayer is a message over everything else. Screens don't name it: they post EVENT_SHOW_TIP_MSG
// or one of its kin, for which it is opened. Several may lie on top of each other.
class CCTipLayer : public MessageWindow {
  public:
    void ShowTipWithCloseButton(const std::string& text);
    // What the screens beneath show may be out of date: it closes them all, for a fresh city.
    void ShowLostReplyTip(const std::string& text);
    // The session is over: every way out leads to the login.
    void ShowReLoginTip(const std::string& text);
    // Stays open until there is a network, then starts the game.
    void ShowNetNotReachabilityTip(const std::string& text);
    void ShowPayTip(const std::string& text);
    // Its X leads into the game without the files that failed.
    void ShowReDownLoadClientRes(const std::string& text);
    // A line of text that goes by itself after half a second.
    void ShowToast(const std::string& text);
    bool IsInHand() const override { return true; }  // until it is read

  private:
    void OnClosed();
    void LeaveBattle();
    void GiveBackInput();
    void ReturnToLogin();
    void PutOffUpdate();
    void TryNetwork();
    void CloseToast();
};

}  // namespace ZR
