#include "engine/canvas.h"

#include <SDL_render.h>

#include <algorithm>
#include <string_view>

#include "engine/texture.h"

namespace ink {

namespace {

// Pictures hold their colours multiplied by their alpha, and so do the corners of a quad. One
// blend mode then serves both the normal and the additive look, which has alpha 0.
SDL_BlendMode over() {
    static const SDL_BlendMode mode = SDL_ComposeCustomBlendMode(
        SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
        SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
    return mode;
}

SDL_Color vertexColor(Color color, float opacity, Blend blend) {
    const auto scaled = [opacity](float value) {
        return static_cast<Uint8>(value * opacity + 0.5f);
    };
    const Uint8 alpha = blend == Blend::Additive ? 0 : scaled(255);
    return {scaled(color.r), scaled(color.g), scaled(color.b), alpha};
}

// Whether a picture is shown upright and pixel for pixel.
bool isExact(const Transform& toPixels, const Rect& target, const Size& source) {
    constexpr float kNear = 0.01f;
    return toPixels.b == 0 && toPixels.c == 0 &&
           std::abs(target.size.width * toPixels.a - source.width) < kNear &&
           std::abs(target.size.height * toPixels.d + source.height) < kNear;
}

// Moves the target's corner to the nearest whole pixel. Halves all go the same way, however they
// were rounded before, so that neighbours stay neighbours.
Transform onWholePixels(const Transform& toPixels, const Rect& target) {
    const auto shift = [](float place) { return std::floor(place + 0.51f) - place; };
    const Point corner = toPixels.apply(target.origin);
    Transform moved = toPixels;
    moved.tx += shift(corner.x);
    moved.ty += shift(corner.y);
    return moved;
}

}  // namespace

struct Canvas::Polygon {
    Batch batch;
    Ref<Texture> kept;  // whoever showed it may let it go before the frame ends
    Rect clip;
    Rect seen;  // the box around it, as far as it is in the clip
    int firstVertex = 0;
    int corners = 0;

    bool isLike(const Polygon& other) const { return batch == other.batch && clip == other.clip; }
};

Canvas::Canvas(SDL_Renderer* renderer)
    : renderer_(renderer), rendererLife_(std::make_shared<char>()) {
    if (ChangedTiles::suffice(renderer)) tiles_.emplace();
}

Canvas::~Canvas() = default;

bool Canvas::canBlend() const {
    return SDL_SetRenderDrawBlendMode(renderer_, over()) == 0;
}

bool Canvas::drawsOnlyChanges() const {
    return tiles_ && !SDL_GetRenderTarget(renderer_);
}

void Canvas::drawAllAnew() {
    if (tiles_) tiles_->forget();
}

void Canvas::begin(const Transform& pointsToPixels, Size pixels) {
    toPixels_ = Transform{1, 0, 0, -1, 0, pixels.height} * pointsToPixels;
    clips_.assign(1, Rect({}, pixels));
    SDL_RenderSetClipRect(renderer_, nullptr);
    if (drawsOnlyChanges()) return;
    SDL_SetRenderDrawColor(renderer_, 0, 0, 0, 255);
    SDL_RenderClear(renderer_);
}

void Canvas::end() {
    // Changing a picture waits for all drawing that uses it. So the new letters of all labels go
    // up at once, before the first is drawn.
    for (const Polygon& polygon : polygons_) {
        if (polygon.kept) polygon.kept->uploaded(renderer_, rendererLife_);
    }
    if (drawsOnlyChanges()) {
        drawChanges();
    } else {
        draw(clips_[0]);
        drawnShare_ = 1;
    }
    polygons_.clear();
    vertices_.clear();
    SDL_RenderSetClipRect(renderer_, nullptr);
}

void Canvas::drawChanges() {
    const Size window = clips_[0].size;
    tiles_->beginFrame(window);
    for (const Polygon& polygon : polygons_)
        tiles_->add(polygon.seen, lookOf(polygon));
    drawnShare_ = 0;
    for (const Rect& tiles : tiles_->takeChanged()) {
        const Rect part = tiles.intersection(clips_[0]);
        SDL_SetRenderDrawColor(renderer_, 0, 0, 0, 255);
        if (part == clips_[0]) {
            SDL_RenderClear(renderer_);  // also what a growing window has just gained
        } else {
            setClip(part);
            SDL_SetRenderDrawBlendMode(renderer_, SDL_BLENDMODE_NONE);
            SDL_RenderFillRect(renderer_, nullptr);
        }
        draw(part);
        drawnShare_ += part.size.width * part.size.height / (window.width * window.height);
    }
}

// Two polygons that look different never share it.
std::uint64_t Canvas::lookOf(const Polygon& polygon) const {
    const auto sum = [](const void* bytes, std::size_t count) {
        return std::hash<std::string_view>()({static_cast<const char*>(bytes), count});
    };
    const auto& [batch, picture, clip, seen, firstVertex, corners] = polygon;
    const std::array<std::uint64_t, 5> parts{
        picture ? picture->version_ : 0, batch.covers, batch.exact, sum(&seen, sizeof seen),
        sum(&vertices_[firstVertex], corners * sizeof(SDL_Vertex))};
    return sum(parts.data(), sizeof parts);
}

Ref<Texture> Canvas::record(Size size, const std::function<void()>& draw) {
    constexpr Uint32 kFormat = SDL_PIXELFORMAT_RGBA32;
    const int width = static_cast<int>(size.width);
    const int height = static_cast<int>(size.height);
    const std::unique_ptr<SDL_Texture, decltype(&SDL_DestroyTexture)> target(
        SDL_CreateTexture(renderer_, kFormat, SDL_TEXTUREACCESS_TARGET, width, height),
        SDL_DestroyTexture);
    if (!target || SDL_SetRenderTarget(renderer_, target.get()) != 0) return nullptr;
    begin({}, size);
    SDL_SetRenderDrawColor(renderer_, 0, 0, 0, 0);
    SDL_RenderClear(renderer_);
    draw();
    end();
    // What was drawn carries its alpha already, so it goes past the constructor.
    const auto picture =
        make<Texture>(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, kFormat));
    const SDL_Surface& pixels = picture->pixels();
    const SDL_Rect whole{0, 0, pixels.w, pixels.h};
    SDL_RenderReadPixels(renderer_, &whole, kFormat, pixels.pixels, pixels.pitch);
    SDL_SetRenderTarget(renderer_, nullptr);
    return picture;
}

float Canvas::pixelsPerPoint() const {
    return std::max(std::abs(toPixels_.a), std::abs(toPixels_.d));
}

void Canvas::picture(Texture& texture, const Rect& source, const Rect& target,
                     const Transform& toWindow, Color color, float opacity, Blend blend, bool flipX,
                     bool flipY) {
    const Size whole = texture.size();
    Rect part(source.left() / whole.width, source.bottom() / whole.height,
              source.size.width / whole.width, source.size.height / whole.height);
    if (flipX) part = Rect(part.right(), part.bottom(), -part.size.width, part.size.height);
    if (flipY) part = Rect(part.left(), part.top(), part.size.width, -part.size.height);

    const Transform toPixels = toPixels_ * toWindow;
    const bool exact = isExact(toPixels, target, source.size);
    const bool covers =
        blend == Blend::Opaque || (blend == Blend::Normal && opacity >= 1 && !texture.hasAlpha());
    const SDL_Color corner = vertexColor(color, opacity, blend);
    // The stretched parts of a frame move with its corners, or its edges would show steps.
    const bool snaps = exact || isExact(toPixels, target, target.size);
    quad({&texture, covers, exact}, target, snaps ? onWholePixels(toPixels, target) : toPixels,
         {corner, corner, corner, corner}, part);
}

void Canvas::fan(Texture& texture, const Rect& source, const std::vector<Point>& corners,
                 const Transform& toWindow, Color color, float opacity) {
    if (corners.size() < 3) return;
    const Transform toPixels = toPixels_ * toWindow;
    const Rect around = toPixels.apply(Rect({}, source.size));
    if (!addPolygon({&texture}, around, static_cast<int>(corners.size()))) return;
    const Size whole = texture.size();
    for (const Point corner : corners) {
        const Point at = toPixels.apply(corner);
        // A corner that is rounded off the picture would have the whole fan refused.
        const float u = std::clamp((source.left() + corner.x) / whole.width, 0.f, 1.f);
        const float v = std::clamp((source.top() - corner.y) / whole.height, 0.f, 1.f);
        vertices_.push_back({{at.x, at.y}, vertexColor(color, opacity, Blend::Normal), {u, v}});
    }
}

void Canvas::fill(const Rect& target, const Transform& toWindow,
                  const std::array<Color, 4>& corners, float opacity, Blend blend) {
    std::array<SDL_Color, 4> colors{};
    std::ranges::transform(corners, colors.begin(),
                           [&](Color color) { return vertexColor(color, opacity, blend); });
    const bool covers = blend == Blend::Opaque || (blend == Blend::Normal && opacity >= 1);
    quad({nullptr, covers}, target, toPixels_ * toWindow, colors, {});
}

void Canvas::quad(const Batch& batch, const Rect& target, const Transform& toPixels,
                  const std::array<SDL_Color, 4>& corners, const Rect& source) {
    if (!addPolygon(batch, toPixels.apply(target), 4)) return;
    const auto corner = [&](float x, float y, float u, float v, SDL_Color color) {
        const Point at = toPixels.apply({x, y});
        vertices_.push_back({{at.x, at.y}, color, {u, v}});
    };
    corner(target.left(), target.bottom(), source.left(), source.top(), corners[0]);
    corner(target.right(), target.bottom(), source.right(), source.top(), corners[1]);
    corner(target.right(), target.top(), source.right(), source.bottom(), corners[2]);
    corner(target.left(), target.top(), source.left(), source.bottom(), corners[3]);
}

bool Canvas::addPolygon(const Batch& batch, const Rect& around, int corners) {
    const Rect seen = around.intersection(clips_.back());
    if (seen.size.width <= 0 || seen.size.height <= 0) return false;
    polygons_.push_back(
        {batch, batch.texture, clips_.back(), seen, static_cast<int>(vertices_.size()), corners});
    return true;
}

void Canvas::draw(const Rect& part) {
    auto first = polygons_.begin();
    // What lies under a picture that fills the part would be drawn for nothing.
    for (auto one = first; one != polygons_.end(); ++one) {
        const bool fills = one->batch.covers && one->batch.exact;
        if (fills && one->seen.intersection(part) == part) first = one;
    }
    while (first != polygons_.end()) {
        const auto next = std::find_if_not(
            first, polygons_.end(), [&](const Polygon& other) { return other.isLike(*first); });
        drawAlike({first, next}, part);
        first = next;
    }
}

void Canvas::drawAlike(std::span<const Polygon> alike, const Rect& part) {
    const auto& [batch, kept, clip, _, firstVertex, __] = alike.front();
    indices_.clear();
    for (const Polygon& polygon : alike) {
        if (!polygon.seen.intersects(part)) continue;
        const int first = polygon.firstVertex - firstVertex;
        for (int last = first + 2; last < first + polygon.corners; ++last)
            indices_.insert(indices_.end(), {first, last - 1, last});
    }
    if (indices_.empty()) return;

    const SDL_BlendMode blend = batch.covers ? SDL_BLENDMODE_NONE : over();
    SDL_Texture* picture = nullptr;
    if (kept) {
        picture = kept->uploaded(renderer_, rendererLife_);
        if (!picture) return;
        setSmooth(picture, !batch.exact);
        SDL_SetTextureBlendMode(picture, blend);
    } else {
        SDL_SetRenderDrawBlendMode(renderer_, blend);
    }
    setClip(clip.intersection(part));
    const int vertices = alike.back().firstVertex + alike.back().corners - firstVertex;
    SDL_RenderGeometry(renderer_, picture, &vertices_[firstVertex], vertices, indices_.data(),
                       static_cast<int>(indices_.size()));
}

// The mode holds for all that is waiting to be drawn, so that goes first.
void Canvas::setSmooth(SDL_Texture* picture, bool smooth) {
    const SDL_ScaleMode wanted = smooth ? SDL_ScaleModeLinear : SDL_ScaleModeNearest;
    SDL_ScaleMode present = wanted;
    if (SDL_GetTextureScaleMode(picture, &present) != 0 || present == wanted) return;
    SDL_RenderFlush(renderer_);
    SDL_SetTextureScaleMode(picture, wanted);
}

void Canvas::pushClip(const Rect& inWindow) {
    clips_.push_back(toPixels_.apply(inWindow).intersection(clips_.back()));
}

void Canvas::popClip() {
    clips_.pop_back();
}

void Canvas::setClip(const Rect& clip) {
    const int left = static_cast<int>(std::lround(clip.left()));
    const int top = static_cast<int>(std::lround(clip.bottom()));
    const SDL_Rect rect{left, top, static_cast<int>(std::lround(clip.right())) - left,
                        static_cast<int>(std::lround(clip.top())) - top};
    SDL_RenderSetClipRect(renderer_, &rect);
}

}  // namespace ink
