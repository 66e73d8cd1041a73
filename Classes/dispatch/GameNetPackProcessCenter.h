#pragma once

#include "Classes/Common/Singleton.h"
#include "Classes/kernel/DATA_PACK.h"

namespace ZR {

// GameNetPackProcessCenter hands the game server's replies to the screens. Who gets a reply is
// decided when it comes: the live screen that registered for its pack id (see RegisterScreen). A
// reply whose screen has closed is dropped. Whatever becomes of it, what its request raised over
// the scene doesn't stay there. When a command may have changed the player and its answer can't be
// read, no screen gets it: the player is told, and then comes to the city as the server has it.
class GameNetPackProcessCenter : public Singleton<GameNetPackProcessCenter> {
  public:
    void RegisterNetPackProcess();  // once, at start-up
    static void Deliver(const DATA_PACK& reply);
};

}  // namespace ZR
