#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/geometry.h"
#include "engine/object.h"

union SDL_Event;

namespace ink {

class Node;
class Texture;

// Snapshot is one drawn frame; tests look at single pixels of it.
struct Snapshot {
    int width = 0;
    int height = 0;
    std::vector<Color> pixels;

    Color at(Point inWindow) const;                      // in design points; black outside
    bool save(const std::filesystem::path& file) const;  // as a PNG
};

// Window is the one window of the program, or its stand-in without a screen: it opens SDL, draws
// the director's scene and turns the system's events into touches and typed text.
class Window {
  public:
    struct Options {
        std::string title;
        int width = 1136;
        int height = 640;
        bool headless = false;  // draws the same pictures with no screen attached
    };

    static Window& instance();

    // False with one clear log line when no window can be had.
    bool open(const Options& options);
    void close();
    bool isOpen() const { return impl_ != nullptr; }
    void resize(int width, int height);

    // Takes in what the system has to say: pointer, keys, text, minimised and restored, closing.
    void pumpEvents();
    void handle(const SDL_Event& event);  // one of these
    void draw();                          // the running scene, and shows it
    // Without a graphics card only what changes is drawn, but the next two frames whole.
    void drawAllAnew();
    float drawnShare() const;  // how much of the last frame was drawn, from 0 to 1

    // The scene as it stands now, drawn anew; empty without a window.
    Snapshot snapshot();
    bool savePicture(const std::filesystem::path& file);  // the same, as a PNG
    // A node as it stands now on a clear ground of the design size; null without a window.
    Ref<Texture> pictureOf(Node& node);

    // What the application wants to hear of; set by it.
    std::function<void()> onMinimised;
    std::function<void()> onRestored;

  private:
    Window();
    ~Window();
    void handleWindow(int event);
    void handleKey(int key);
    bool hasLostLastFrame();

    struct Impl;
    std::unique_ptr<Impl> impl_;
};

}  // namespace ink
