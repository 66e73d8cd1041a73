#pragma once

#include "engine/application.h"

namespace ZR {

// GameApplication is the game as the engine runs it; all its work is GameEntry's.
class GameApplication : public ink::Application {
  public:
    bool applicationDidFinishLaunching() override;
    void applicationDidEnterBackground() override;
    void applicationWillEnterForeground() override;
};

}  // namespace ZR
