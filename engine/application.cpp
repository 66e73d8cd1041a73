#include "engine/application.h"

#include <algorithm>
#include <chrono>
#include <thread>

#include "engine/director.h"

namespace ink {

int Application::run(const Window::Options& options) {
    Window& window = Window::instance();
    if (!window.open(options)) return 1;
    window.onMinimised = [this] { goToBackground(); };
    window.onRestored = [this] { comeBack(); };

    const bool launched = applicationDidFinishLaunching();
    if (launched) keepFramesComing();

    window.onMinimised = window.onRestored = nullptr;
    Director::instance().reset();
    window.close();
    return launched ? 0 : 1;
}

void Application::keepFramesComing() {
    using Clock = std::chrono::steady_clock;
    constexpr std::chrono::microseconds kLongest{kSecond / 20};
    Director& director = Director::instance();
    Clock::time_point last = Clock::now();
    Clock::time_point next = last;
    while (!director.isEnded()) {
        Window::instance().pumpEvents();
        const Clock::time_point now = Clock::now();
        const auto elapsed = std::chrono::duration_cast<std::chrono::microseconds>(now - last);
        last = now;
        director.frame(std::min(elapsed, kLongest).count());
        Window::instance().draw();

        // A late frame doesn't hurry those behind it.
        next = std::max(next + std::chrono::microseconds(interval_), Clock::now());
        std::this_thread::sleep_until(next);
    }
}

void Application::setAnimationInterval(double seconds) {
    interval_ = std::max(toTicks(seconds), kSecond / 1000);
}

void Application::goToBackground() {
    if (inBackground_) return;
    inBackground_ = true;
    applicationDidEnterBackground();
}

void Application::comeBack() {
    if (!inBackground_) return;
    inBackground_ = false;
    applicationWillEnterForeground();
}

}  // namespace ink
