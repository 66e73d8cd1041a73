#pragma once

#include "Classes/kernel/Singleton.h"

namespace ZR {

// CCUpdataAppResHelper stands between the login and the home city and sees to the game's resources.
class CCUpdataAppResHelper : public Singleton<CCUpdataAppResHelper> {
  public:
    // Lets the player pass, to the home city or to the choice of a role. For event 173.
    void DoCheckClientResValid();
};

}  // namespace ZR
