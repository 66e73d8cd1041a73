#pragma once

#include <cstdint>

#include "engine/geometry.h"
#include "engine/node.h"
#include "engine/scheduler.h"

namespace ink {

class Canvas;

// How the design area lies in the window.
enum class Fit {
    Stretch,  // width and height scaled apart
    ShowAll,  // the whole area, with bars where the ratio differs
    Fill,     // the window filled, the overflow cut
};

// Director shows one scene and runs the frames: swap in a pending scene, input, timers, actions,
// drawing. What a frame starts gets its first time in the next one. Everything is measured in
// design points; "the window's size" means the design size.
class Director {
  public:
    static Director& instance();

    // --- Sizes --------------------------------------------------------------------------------
    void setWindowPixels(Size pixels);  // the window's, when it opens or changes
    Size windowPixels() const { return pixels_; }
    void setDesignSize(Size size, Fit fit);
    void clearDesignSize();  // one point is one pixel
    Size winSize() const;
    // Design points to pixels of the window, y still upwards.
    Transform pointsToPixels() const;
    Point pixelsToPoints(Point pixel) const;  // `pixel` with y downwards, as the mouse says it
    // The part of the design area that is seen.
    Rect visibleArea() const;

    // --- Scenes -------------------------------------------------------------------------------
    // The swap comes with the next frame; until then the old scene lives and is touched. Of two
    // switches in one frame, the scene in the middle never enters.
    void runScene(Ref<Scene> scene);
    void replaceScene(Ref<Scene> scene) { runScene(std::move(scene)); }
    Scene* runningScene() const { return scene_.get(); }

    // --- Frames -------------------------------------------------------------------------------
    // One frame without drawing; the application's loop and step() call it.
    void frame(Ticks elapsed);
    // Runs whole frames of 0.02 s, for tests: fifty are exactly one second.
    void step(double seconds);
    void draw(Canvas& canvas);
    std::uint64_t frameNumber() const { return frameNumber_; }

    // While stopped no timer, action, input or drawing runs; after starting nothing catches up.
    void stopAnimation() { stopped_ = true; }
    void startAnimation() { stopped_ = false; }
    bool isStopped() const { return stopped_; }

    // Leaves the loop after this frame.
    void end() { ended_ = true; }
    bool isEnded() const { return ended_; }
    // Drops the scenes and forgets all timers and touches: the last act of a program, and what a
    // test begins with.
    void reset();

    // Asks for unused pictures to be dropped at the end of this frame, when a dying screen's nodes
    // are gone. What is asked for again by name loads again.
    void purgeCachedData() { purgeAsked_ = true; }

  private:
    void swapScenes();

    Ref<Scene> scene_;
    Ref<Scene> pending_;
    Size pixels_{960, 640};
    Size design_;
    Fit fit_ = Fit::Stretch;
    std::uint64_t frameNumber_ = 0;
    bool stopped_ = false;
    bool ended_ = false;
    bool purgeAsked_ = false;
};

}  // namespace ink
