#pragma once

#include <string>

#include "Classes/dispatch/HomeHosts.h"
#include "Classes/dispatch/OneRequest.h"
#include "Classes/dispatch/ServerReply.h"
#include "engine/menu.h"

namespace ZR {

// ActivityScreen is what the fruit machine, the worship, the wine and the word war have in common.
// Such a screen asks for its status and stays hidden until it knows it; a button then sends an
// action. When it is closed with nothing left to do, its icon on the activity bar stops blinking.
//
// Its layout names the panel and the two buttons as the members below are called.
class ActivityScreen : public Screen {
  public:
    void UpdateActivity(const std::string& text);
    // What a bout or a spin has brought is still to be seen.
    bool IsInHand() const override { return !m_pMenuItemClose->isEnabled(); }

  protected:
    struct Activity {
        ActivityType type;
        PackId pack;
        Act statusCommand;
        const char* closeHandler = "OnMenuItemCloseClicked";
        void (*closeSound)() = PlayClose;
        ServerReply::CodeRule codeRule = ServerReply::CODE_REQUIRED;
        bool offersGold = false;  // when the server finds too little of it
    };
    enum class Asked { Status, Action, ActionForGold };

    explicit ActivityScreen(const Activity& activity);
    void Initialization() override;
    // False when nothing was sent: a reply is awaited, or the screen closes.
    bool Request(Asked asked, Act command);

    // The "data" of a good reply.
    virtual void TakeReply(const ink::Json& data, Asked asked) = 0;
    // Tells the player why a reply is no good.
    virtual void TakeFailure(const ServerReply& reply);
    virtual bool IsSpent() const = 0;
    virtual void OnClosed() {}

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::MenuItem> m_pBeginItem{Bind(), "m_pBeginItem"};
    ink::Bound<ink::MenuItem> m_pMenuItemClose{Bind(), "m_pMenuItemClose"};

  private:
    void Close();

    const Activity m_Activity;
    OneRequest<Asked> m_Request{*this};
};

}  // namespace ZR
