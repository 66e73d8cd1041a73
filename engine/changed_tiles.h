#pragma once

#include <cstdint>
#include <vector>

#include "engine/geometry.h"

struct SDL_Renderer;

namespace ink {

// Without a graphics card the processor draws every pixel, though most look as they did in the last
// frame. ChangedTiles divides the window into tiles and sums up all that lies in each; the canvas
// then draws only the tiles whose sum has changed. The others still show the last frame, because
// the driver for such machines copies each frame to the screen and goes on in the same memory. No
// driver promises that, so it is tried out first, and wherever it fails every frame is drawn whole.
//
// Places are in pixels of the window, y downwards.
class ChangedTiles {
  public:
    // Whether the last frame is still there for the next one. Tries it with frames that look black.
    static bool suffice(SDL_Renderer* renderer);

    void beginFrame(Size window);
    // Something is seen in this part of the window. `look` stands for all that makes its picture.
    void add(const Rect& part, std::uint64_t look);
    // What looks different from the last frame: few rectangles of whole tiles.
    std::vector<Rect> takeChanged();
    // The window has lost the last frame, or will lose the next: a driver may notice a frame late.
    void forget() { wholeFrames_ = 2; }

  private:
    Size window_;
    int columns_ = 0;
    std::vector<std::uint64_t> tiles_;  // the sums, row by row
    std::vector<std::uint64_t> last_;
    int wholeFrames_ = 0;  // still to come
};

}  // namespace ink
