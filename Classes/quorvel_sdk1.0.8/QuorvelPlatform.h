#pragma once

#include <string>

#include "Classes/quorvel_sdk1.0.8/Platform_Android.h"
#include "Classes/quorvel_sdk1.0.8/qvl_EventSystem.h"

namespace sp_platform {

// What the game server wants to see of a player who has logged in to the platform.
struct _Quorvel_Double_Check {
    std::string appCode = kAppCode;
    std::string token;   // empty before the first login
    std::string userId;  // the same
};

// QuorvelPlatform is all that the game sees of the publisher's account and payment platform. No
// operation waits: results come as notifies, while the game calls HttpLoop once a frame.
//
// It stands from the first getQuorvelSDK to release. Main thread only.
class QuorvelPlatform {
  public:
    static QuorvelPlatform& getQuorvelSDK();
    static void release();  // breaks off the running request

    void QVL_LoginView() { m_Platform.QVL_LoginView(); }
    void QVL_CloseLoginView() { m_Platform.QVL_CloseLoginView(); }
    void QVL_LoginOut() { m_Platform.QVL_LoginOut(); }
    void QVL_EnterCenter() { m_Platform.QVL_EnterCenter(); }
    void QVL_SubmitBuy(const _Quorvel_Pay_Param& order) { m_Platform.QVL_SubmitBuy(order); }
    _Quorvel_Double_Check getDoubleCheckData();

    // Hands over one reply at most, then the layer's own events.
    void HttpLoop();

  private:
    QuorvelPlatform() = default;

    http_net::qvl_EventSystem m_Events;
    http_net::qvl_NetSystem m_Net;
    Platform_Android m_Platform{m_Net};
};

}  // namespace sp_platform
