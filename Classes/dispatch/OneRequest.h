#pragma once

#include "Classes/dispatch/Screen.h"
#include "Classes/dispatch/ServerRequest.h"

namespace ZR {

// OneRequest is for a screen whose commands share a pack. A reply doesn't say what it answers, so
// only one request may be under way, and its kind is kept until the reply is there.
//
//   OneRequest<InnRequest> m_Request{*this};
//   m_Request.Send(InnRequest::List, ServerRequest(pack, kListGuests).User());
//   const InnRequest asked = m_Request.Finish();  // first thing in the reply's handler
template <class Kind>
class OneRequest {
  public:
    explicit OneRequest(const Screen& screen) : m_Screen(screen) {}

    // False, and nothing is sent, while a reply is awaited or the screen closes.
    bool Send(Kind kind, ServerRequest request) {
        if (m_IsWaiting || m_Screen.IsClosing()) return false;
        m_IsWaiting = true;
        m_Kind = kind;
        request.Send();
        return true;
    }
    // A reply has come, good or bad: what was asked.
    Kind Finish() {
        m_IsWaiting = false;
        return m_Kind;
    }

    bool IsWaiting() const { return m_IsWaiting; }
    Kind Last() const { return m_Kind; }

  private:
    const Screen& m_Screen;
    Kind m_Kind{};
    bool m_IsWaiting = false;
};

}  // namespace ZR
