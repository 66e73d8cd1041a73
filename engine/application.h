#pragma once

#include "engine/scheduler.h"
#include "engine/window.h"

namespace ink {

// Application is the program's life: the game derives from it and gets told when it has started,
// goes to the background and comes back. run() opens the window and keeps the frames coming.
class Application {
  public:
    virtual ~Application() = default;

    // Once the window stands; false ends the program.
    virtual bool applicationDidFinishLaunching() = 0;
    virtual void applicationDidEnterBackground() = 0;
    // Only ever follows a background.
    virtual void applicationWillEnterForeground() = 0;

    int run(const Window::Options& options);

    // Seconds between two frames; a live frame counts 0.05 s at most, whatever it took.
    void setAnimationInterval(double seconds);

  private:
    void keepFramesComing();
    void goToBackground();
    void comeBack();

    Ticks interval_ = kFrame;
    bool inBackground_ = false;
};

}  // namespace ink
