#pragma once

#include <array>
#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "engine/changed_tiles.h"
#include "engine/geometry.h"
#include "engine/object.h"

struct SDL_Renderer;
struct SDL_Color;
struct SDL_Texture;
struct SDL_Vertex;

namespace ink {

class Texture;

enum class Blend {
    Normal,    // by the picture's transparency
    Opaque,    // copied as it is
    Additive,  // added to what is there; opacity scales the colour
};

// Canvas takes the quads of one frame and gives them to the graphics system at its end, in as few
// calls as their order allows. Nodes draw on it in window points; it maps them to pixels.
class Canvas {
  public:
    explicit Canvas(SDL_Renderer* renderer);
    ~Canvas();
    Canvas(const Canvas&) = delete;
    Canvas& operator=(const Canvas&) = delete;

    // Whether the graphics system knows the blending that all pictures need.
    bool canBlend() const;

    // Clears the picture and sets how points lie in the pixels of the target.
    void begin(const Transform& pointsToPixels, Size pixels);
    void end();
    // Whether the next frame builds upon the last one.
    bool drawsOnlyChanges() const;
    // For the next frames, as the window may have lost the last one.
    void drawAllAnew();
    // How much of the last frame was drawn, from 0 to 1.
    float drawnShare() const { return drawnShare_; }
    // Between frames: a new picture of what is drawn meanwhile, on a clear ground, a pixel a point.
    // Null when the graphics system can't.
    Ref<Texture> record(Size size, const std::function<void()>& draw);
    // How large a design point is on the target; letters are made for that size.
    float pixelsPerPoint() const;

    // `source` is a part of the texture (y downwards), `target` where it goes in the node's points.
    // What is neither scaled nor turned lands on whole pixels, so that it is drawn sharp and fast.
    void picture(Texture& texture, const Rect& source, const Rect& target,
                 const Transform& toWindow, Color color, float opacity, Blend blend = Blend::Normal,
                 bool flipX = false, bool flipY = false);
    // What a polygon covers of that part, which lies at (0, 0) in its own size. Every corner must
    // be in sight of the first.
    void fan(Texture& texture, const Rect& source, const std::vector<Point>& corners,
             const Transform& toWindow, Color color, float opacity);
    // Corner colours: lower left, lower right, upper right, upper left.
    void fill(const Rect& target, const Transform& toWindow, const std::array<Color, 4>& corners,
              float opacity, Blend blend = Blend::Normal);

    // Shows only what lies in the rectangle (window points) until it is popped; they nest.
    void pushClip(const Rect& inWindow);
    void popClip();

  private:
    // What quads must share to be drawn in one go.
    struct Batch {
        Texture* texture = nullptr;
        bool covers = false;  // hides what is below, so nothing is blended
        bool exact = false;   // pixel for pixel, so nothing is smoothed
        bool operator==(const Batch&) const = default;
    };
    struct Polygon;  // a quad or a fan

    void quad(const Batch& batch, const Rect& target, const Transform& toPixels,
              const std::array<SDL_Color, 4>& corners, const Rect& source);
    // Its corners are the next vertices. False when nothing of it is in sight.
    bool addPolygon(const Batch& batch, const Rect& around, int corners);
    void drawChanges();
    std::uint64_t lookOf(const Polygon& polygon) const;
    void draw(const Rect& part);
    void drawAlike(std::span<const Polygon> alike, const Rect& part);
    void setSmooth(SDL_Texture* picture, bool smooth);
    void setClip(const Rect& clip);

    SDL_Renderer* renderer_;
    std::shared_ptr<void> rendererLife_;
    Transform toPixels_;       // from window points; pixels count downwards
    std::vector<Rect> clips_;  // in pixels; the first is the whole target

    std::vector<Polygon> polygons_;  // not drawn yet
    std::vector<SDL_Vertex> vertices_;
    std::vector<int> indices_;  // of the triangles that are drawn next

    std::optional<ChangedTiles> tiles_;  // where they suffice
    float drawnShare_ = 0;
};

}  // namespace ink
