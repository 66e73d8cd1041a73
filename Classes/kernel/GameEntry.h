#pragma once

#include "Classes/Common/Singleton.h"
#include "engine/geometry.h"
#include "engine/object.h"

namespace ZR {

// GameEntry starts the game and keeps it going: design size and resource folders, the framework,
// its tick and the player's stamina each frame, pause and resume. GameApplication calls it as the
// program's life goes on.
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
    void HpCDCount(float);  // the stamina that has grown since the last frame

    void DoPause();
    void DoResume();

    // The design size for a window that is none of the known ones.
    static ink::Size GetDesignResolutionSize(ink::Size window);

  private:
    int m_ShownWait = 0;  // seconds until the next point of stamina, as the screens know it
};

}  // namespace ZR
