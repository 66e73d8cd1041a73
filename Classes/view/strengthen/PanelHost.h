#pragma once

#include <functional>
#include <string>

#include "Classes/dispatch/OneRequest.h"
#include "Classes/dispatch/ServerReply.h"

namespace ZR {

class PanelHost;

// StrongPanel is one of the four jobs of strengthening. It is a member of its host, binds its nodes
// in the host's layout and owns its requests, replies, buttons and touches. Where the hosts want it
// to behave differently, they hand it a record of rules.
class StrongPanel : public ink::TouchDelegate {
  public:
    StrongPanel(const StrongPanel&) = delete;
    StrongPanel& operator=(const StrongPanel&) = delete;

    // Begins afresh and asks the server. Balls are counted from 0.
    virtual void Open(int ball) = 0;
    virtual void SelectBall(int /*ball*/) {}
    void SetVisible(bool visible) { m_pBg->setVisible(visible); }

    bool ccTouchBegan(ink::Touch*) override { return false; }

  protected:
    StrongPanel(PanelHost& host, const char* background);

    // What a press is counted as. Without an event it isn't.
    struct Analytics {
        const char* event = nullptr;
        const char* label = event;

        void Report() const;
    };

    void BindButton(const char* handler, std::function<void()> pressed);  // it clicks first

    PanelHost& m_Host;
    ink::Ref<ink::Sprite> m_pBg;  // what the panel adds goes in here
};

// PanelHost is a screen with panels, one of them open: a content of the strengthening frame, or the
// all-in-one screen. It sends their requests one at a time, reads the envelope of each reply, and
// hands touches to the open panel.
class PanelHost : public Screen {
  public:
    // What becomes of a request. `read` gets the "data" of a good reply, and answers false when it
    // can't make sense of it.
    struct Answer {
        std::function<bool(const ink::Json& data)> read;
        std::function<void()> failed = {};
        bool needsData = true;
    };

    using Screen::Bind;
    TouchForwarder& GetTouches() { return m_Touches; }

    ServerRequest MakeRequest(Act act) const;  // under its pack, for the player
    void Send(const ServerRequest& request, const Answer& answer);
    void UpdateStrongInfo(const std::string& text);

    void SelectBall(int ball);
    // Its first request has failed, and so far no other has brought anything.
    bool HasFailed() const { return !m_HasAnswer && !IsWaiting(); }

    bool ccTouchBegan(ink::Touch* touch) override;
    void ccTouchMoved(ink::Touch* touch) override;
    void ccTouchEnded(ink::Touch* touch) override;
    void ccTouchCancelled(ink::Touch* touch) override;

  protected:
    struct Manners {
        PackId pack;
        bool tellsCode = true;
        bool tellsMissingCode = false;  // as the code 0
        bool tellsSuccess = false;
    };

    explicit PanelHost(const Manners& manners) : m_Manners(manners) {}

    void OpenPanel(StrongPanel& panel, int ball);
    bool IsWaiting() const { return m_Request.IsWaiting(); }

  private:
    bool Accept(const ServerReply& reply, bool needsData) const;

    const Manners m_Manners;
    OneRequest<Answer> m_Request{*this};
    bool m_HasAnswer = false;  // to any request
    StrongPanel* m_pPanel = nullptr;
    StrongPanel* m_pTouched = nullptr;  // follows the present touch
};

}  // namespace ZR
