#pragma once

#include "Classes/quorvel_sdk1.0.8/IQuorvelPlatform.h"

namespace sp_platform {

// Platform_Android has the player log in and pay in the views of the Java half. It tells that half
// what to do; the answers come in through JniLogic.
class Platform_Android : public IQuorvelPlatform {
  public:
    explicit Platform_Android(http_net::qvl_NetSystem& net) : IQuorvelPlatform(net) {
        Tell(QUORVEL_NOTIFY_TYPE_ENVIRONMENT_INIT);
    }

    void QVL_LoginView() override { Tell(QUORVEL_NOTIFY_TYPE_OPEN_LOGIN_VIEW); }
    void QVL_CloseLoginView() override { Tell(QUORVEL_NOTIFY_TYPE_CLOSE_LOGIN_VIEW); }
    void QVL_LoginOut() override { Tell(QUORVEL_NOTIFY_TYPE_LOGIN_OUT); }
    void QVL_EnterCenter() override { Tell(QUORVEL_NOTIFY_TYPE_OPEN_USER_CENTER); }
    void QVL_OpenBBS() override { Tell(QUORVEL_NOTIFY_TYPE_OPEN_BBS); }
    void QVL_OpenUserReflect() override { Tell(QUORVEL_NOTIFY_TYPE_OPEN_USER_REFLECT); }
    void gamePause() override { Tell(QUORVEL_NOTIFY_TYPE_GAME_PAUSE); }

  private:
    // On code 0 the Java half fetches the order and has the player pay it, so a refused one must
    // not look like a created one.
    void OnOrderAnswered(bool taken) override {
        Tell(QUORVEL_NOTIFY_TYPE_CREATE_ORDER, taken ? 0 : 1);
    }

    static void Tell(AndroidNotifyType type, int code = -1) {
        AndroidNotifyCallBack::SendAndroidNotify(type, code);
    }
};

}  // namespace sp_platform
