#include "engine/application.h"

#include <SDL_events.h>
#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "engine/director.h"
#include "engine/layer.h"
#include "tests/engine/mouse.h"

using namespace ink;

namespace {

// Notes where it is touched.
struct Pad : Layer {
    void registerWithTouchDispatcher() override { TouchDispatcher::instance().add(this, 0, true); }
    bool ccTouchBegan(Touch* touch) override {
        note("began", touch);
        return true;
    }
    void ccTouchMoved(Touch* touch) override { note("moved", touch); }
    void ccTouchEnded(Touch* touch) override { note("ended", touch); }
    void ccTouchCancelled(Touch* touch) override { note("cancelled", touch); }

    void note(const char* what, Touch* touch) {
        const Point at = touch->location();
        notes += std::string(what) + ' ' + std::to_string(std::lround(at.x)) + ' ' +
                 std::to_string(std::lround(at.y)) + '\n';
    }
    std::string notes;
};

void pushWindow(Uint8 what) {
    SDL_Event event{};
    event.type = SDL_WINDOWEVENT;
    event.window.event = what;
    SDL_PushEvent(&event);
}

// Plays a list of steps, one a frame, and then ends.
struct Play : Application {
    bool applicationDidFinishLaunching() override {
        Director::instance().setDesignSize({480, 320}, Fit::ShowAll);
        auto scene = Scene::create();
        pad->setTouchEnabled(true);
        scene->addChild(pad);
        scene->schedule(
            "play", [this](float) { next(); }, 0);
        Director::instance().runScene(scene);
        return true;
    }
    void applicationDidEnterBackground() override { life += "background "; }
    void applicationWillEnterForeground() override { life += "foreground "; }

    void next() {
        if (step < steps.size()) return steps[step++]();
        Director::instance().end();
    }

    Ref<Pad> pad = make<Pad>();
    std::string life;
    std::vector<std::function<void()>> steps;
    std::size_t step = 0;
};

}  // namespace

TEST(Application, HandsOnWhatTheWindowSays) {
    Play play;
    play.steps = {
        [] {
            pushMouse(SDL_MOUSEMOTION, 5, 5);
            pushMouse(SDL_MOUSEBUTTONDOWN, 100, 100, SDL_BUTTON_RIGHT);
            pushMouse(SDL_MOUSEBUTTONDOWN, 100, 100);
            pushMouse(SDL_MOUSEMOTION, 150, 100);
            pushMouse(SDL_MOUSEMOTION, 200, 100);
            pushMouse(SDL_MOUSEBUTTONUP, 200, 100);
            pushMouse(SDL_MOUSEBUTTONDOWN, 0, 640);
        },
        [] { pushWindow(SDL_WINDOWEVENT_LEAVE); },
        [] { pushWindow(SDL_WINDOWEVENT_RESTORED); },  // without a background before it
        [] { pushWindow(SDL_WINDOWEVENT_MINIMIZED); },
        [] { pushWindow(SDL_WINDOWEVENT_MINIMIZED); },
        [] { pushWindow(SDL_WINDOWEVENT_RESTORED); },
        [] { pushWindow(SDL_WINDOWEVENT_FOCUS_GAINED); },
    };
    EXPECT_EQ(play.run({"", 960, 640, true}), 0);
    EXPECT_EQ(play.pad->notes,
              "began 50 270\nmoved 100 270\nended 100 270\nbegan 0 0\ncancelled 0 0\n");
    EXPECT_EQ(play.life, "background foreground ");
}

TEST(Application, KeepsFiftyFramesASecondAndForgivesALateOne) {
    Play play;
    float longest = 0;
    play.steps.assign(25, [] {});
    play.steps[5] = [&] {
        std::this_thread::sleep_for(std::chrono::milliseconds(200));
        Director::instance().runningScene()->schedule(
            "watch", [&](float seconds) { longest = std::max(longest, seconds); }, 0);
    };
    const auto before = std::chrono::steady_clock::now();
    play.run({"", 960, 640, true});
    const std::chrono::duration<double> taken = std::chrono::steady_clock::now() - before;
    EXPECT_GT(taken.count(), 0.6);
    EXPECT_FLOAT_EQ(longest, 0.05f);
}
