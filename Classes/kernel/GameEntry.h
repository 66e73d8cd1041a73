#pragma once

#include <cstdint>

#include "Classes/kernel/Singleton.h"
#include "engine/geometry.h"
#include "engine/object.h"

namespace ZR {

// GameEntry starts the game and keeps it going: design size and resource folders, the framework,
// its tick each frame, the player's stamina each second, pause and resume. GameApplication calls it
// as the program's life goes on.
class GameEntry : public Singleton<GameEntry>, public ink::Object {
  public:
    void InitAppContent();
    void InitGameRoot();
    void ReleaseGameRoot();  // the end of the program: no scene may live any more

    // The game for a player with a network, or the tip that asks for one.
    void Launch();
    // Starts the platform, then the start screen.
    void EnterGame();
    void ExitGame();  // after this frame, as when the window is closed

    void MainLoop(float);
    void HpCDCount(float);  // one second of stamina, whatever time has passed

    void DoPause();
    void DoResume();

    // The design size for a window that is none of the known ones.
    static ink::Size GetDesignResolutionSize(ink::Size window);

  private:
    void CreditStamina(std::int64_t secondsAway);

    std::int64_t m_PauseTime = 0;  // 0: not paused
};

}  // namespace ZR
