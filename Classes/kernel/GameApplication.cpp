/*
 * Hands the engine's life-cycle callbacks to GameEntry: the content is set up before the launch,
 * and leaving and re-entering the foreground become pause and resume.
 */
#include "Classes/kernel/GameApplication.h"

#include "Classes/kernel/GameEntry.h"

namespace ZR {

bool GameApplication::applicationDidFinishLaunching() {
    setAnimationInterval(0.02);
    GameEntry::GetInstance()->InitAppContent();
    GameEntry::GetInstance()->Launch();
    return true;
}

void GameApplication::applicationDidEnterBackground() {
    GameEntry::GetInstance()->DoPause();
}

void GameApplication::applicationWillEnterForeground() {
    GameEntry::GetInstance()->DoResume();
}

}  // namespace ZR
