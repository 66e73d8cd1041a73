/*
 * Runs the game frame by frame and converts between design points and window pixels. frame()
 * brings in a waiting scene first and then hands the same elapsed time to touches, timers and
 * actions, so input reaches the scene that has just entered. Both conversions back from pixels
 * invert pointsToPixels(), which draw() also uses, so a touch lands where the picture shows it.
 */
#include "engine/director.h"

#include "engine/action.h"
#include "engine/canvas.h"
#include "engine/texture.h"
#include "engine/touch.h"

namespace ink {

Director& Director::instance() {
    static auto* director = new Director;  // outlives every static object that is a node
    return *director;
}

// --- Sizes --------------------------------------------------------------------------------------

void Director::setWindowPixels(Size pixels) {
    // An empty size is ignored, since winSize() may pass it on and pointsToPixels() would then
    // divide by it.
    if (pixels.width > 0 && pixels.height > 0) pixels_ = pixels;
}

void Director::setDesignSize(Size size, Fit fit) {
    design_ = size;
    fit_ = fit;
}

void Director::clearDesignSize() {
    design_ = {};
}

Size Director::winSize() const {
    return design_.width > 0 && design_.height > 0 ? design_ : pixels_;
}

Transform Director::pointsToPixels() const {
    const Size points = winSize();
    float x = pixels_.width / points.width;
    float y = pixels_.height / points.height;
    // A design of 480 x 400 in a window of 960 x 640 gives x = 2 and y = 1.6. ShowAll takes 1.6
    // for both and leaves bars of (960 - 768) / 2 = 96 pixels; Fill takes 2 and cuts 80 at the
    // bottom and top.
    if (fit_ == Fit::ShowAll) x = y = std::min(x, y);
    if (fit_ == Fit::Fill) x = y = std::max(x, y);
    return {x,
            0,
            0,
            y,
            (pixels_.width - points.width * x) / 2,
            (pixels_.height - points.height * y) / 2};
}

Point Director::pixelsToPoints(Point pixel) const {
    // The flip needs the window's height: at 640, a mouse y of 600 becomes 40.
    return pointsToPixels().inverse().apply({pixel.x, pixels_.height - pixel.y});
}

Rect Director::visibleArea() const {
    const Rect window = pointsToPixels().inverse().apply(Rect{{0, 0}, pixels_});
    // With bars the window reaches beyond the design area and is cut back to it; with Fill it is
    // the smaller of the two.
    return window.intersection({{0, 0}, winSize()});
}

// --- Scenes -------------------------------------------------------------------------------------

void Director::runScene(Ref<Scene> scene) {
    pending_ = std::move(scene);
}

void Director::swapScenes() {
    if (!pending_) return;
    // The temporary Ref keeps the scene alive until onExit() returns, even if that call leads to
    // reset().
    if (scene_) Ref(scene_)->onExit();
    scene_ = std::exchange(pending_, nullptr);  // the old scene dies before the new one enters
    // pending_ is empty by now, so a runScene() from within onEnter() waits for the next frame.
    Ref(scene_)->onEnter();
}

// --- Frames -------------------------------------------------------------------------------------

void Director::frame(Ticks elapsed) {
    if (stopped_) return;
    ++frameNumber_;
    swapScenes();
    TouchDispatcher::instance().deliver(elapsed);
    Scheduler::instance().step(elapsed);
    ActionRunner::instance().step(elapsed);
    if (std::exchange(purgeAsked_, false)) {
        SpriteFrames::instance().removeUnused();
        TextureCache::instance().removeUnused();
    }
    TextureCache::instance().endFrame();
}

void Director::step(double seconds) {
    // A rest shorter than a frame still runs a whole one: 0.03 s makes two.
    for (Ticks left = toTicks(seconds); left > 0; left -= kFrame)
        frame(kFrame);
}

void Director::draw(Canvas& canvas) {
    canvas.begin(pointsToPixels(), pixels_);
    canvas.pushClip({{0, 0}, winSize()});  // the bars beside the design area stay black
    if (scene_) scene_->visit(canvas, Transform{}, 1);
    canvas.popClip();
    canvas.end();
}

void Director::reset() {
    pending_ = nullptr;
    if (scene_) Ref(scene_)->onExit();
    scene_ = nullptr;
    TouchDispatcher::instance().reset();
    Scheduler::instance().reset();
    stopped_ = ended_ = purgeAsked_ = false;
}

}  // namespace ink
