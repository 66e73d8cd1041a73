#pragma once

#include <array>
#include <filesystem>
#include <vector>

#include "engine/geometry.h"

struct SDL_Renderer;

namespace ink {

class Texture;

enum class Blend {
    Normal,    // by the picture's transparency
    Opaque,    // copied as it is
    Additive,  // added to what is there; opacity scales the colour
};

// Canvas takes the quads of one frame and gives them to the graphics system in as few calls as
// their order allows. Nodes draw on it in window points; it maps them to pixels.
class Canvas {
  public:
    explicit Canvas(SDL_Renderer* renderer);

    // Clears the picture and sets how points lie in the pixels of the target.
    void begin(const Transform& pointsToPixels, Size pixels);
    void end();

    // `source` is a part of the texture (y downwards), `target` where it goes in the node's points.
    void picture(Texture& texture, const Rect& source, const Rect& target,
                 const Transform& toWindow, Color color, float opacity, Blend blend = Blend::Normal,
                 bool flipX = false, bool flipY = false);
    // Corner colours: lower left, lower right, upper right, upper left.
    void fill(const Rect& target, const Transform& toWindow, const std::array<Color, 4>& corners,
              float opacity, Blend blend = Blend::Normal);

    // Shows only what lies in the rectangle (window points) until it is popped; they nest.
    void pushClip(const Rect& inWindow);
    void popClip();

  private:
    struct Vertex;
    struct Batch;

    SDL_Renderer* renderer_;
    Transform pointsToPixels_;
    std::vector<Rect> clips_;
};

}  // namespace ink
