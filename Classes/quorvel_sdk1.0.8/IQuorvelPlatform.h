#pragma once

#include <string>

#include "Classes/quorvel_sdk1.0.8/Notify.h"
#include "Classes/quorvel_sdk1.0.8/qvl_NetSystem.h"
#include "Classes/quorvel_sdk1.0.8/qvl_UserInfo.h"

namespace sp_platform {

// IQuorvelPlatform is the working half of the platform layer on any device: it sends the login
// check and the orders, keeps what the servers answer and tells the game how it ended. Where the
// player logs in and pays is the device's matter.
class IQuorvelPlatform {
  public:
    explicit IQuorvelPlatform(http_net::qvl_NetSystem& net);
    virtual ~IQuorvelPlatform();
    IQuorvelPlatform(const IQuorvelPlatform&) = delete;
    IQuorvelPlatform& operator=(const IQuorvelPlatform&) = delete;

    // The one platform; null before the game has started it. For Java's threads, too.
    static IQuorvelPlatform* GetPlatform();
    static void SendNotifyToGame(const quorvel_CallBackNotifyData& notify);

    virtual void QVL_LoginView() = 0;
    virtual void QVL_CloseLoginView() = 0;
    virtual void QVL_LoginOut() = 0;
    virtual void QVL_EnterCenter() = 0;
    virtual void QVL_OpenBBS() {}
    virtual void QVL_OpenUserReflect() {}
    virtual void gamePause() {}

    void QVL_SubmitBuy(const _Quorvel_Pay_Param& order);
    void QVL_SubmitBuy();  // the order as it stands, once more
    // With the channel login that was handed over last.
    void LoninCheck();

    qvl_UserInfo& getUserInfo() { return m_UserInfo; }

  protected:
    // True when the billing server has taken the order.
    virtual void OnOrderAnswered(bool) {}

  private:
    void RespondLoninCheckHandle(const ink::Json& json);
    void RespondRegistHandle(const ink::Json& json);
    void RespondCreateBuyHandle(const ink::Json& json);

    http_net::qvl_NetSystem& m_Net;
    qvl_UserInfo m_UserInfo;
};

}  // namespace sp_platform
