#include "engine/canvas.h"

#include <SDL_render.h>

#include "engine/texture.h"

namespace ink {

namespace {

// Pictures hold their colours multiplied by their alpha, and so do the corners of a quad. One
// blend mode then serves both the normal and the additive look, which has alpha 0.
SDL_BlendMode blendMode(Blend blend) {
    static const SDL_BlendMode over = SDL_ComposeCustomBlendMode(
        SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
        SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
    return blend == Blend::Opaque ? SDL_BLENDMODE_NONE : over;
}

SDL_Color vertexColor(Color color, float opacity, Blend blend) {
    const auto scaled = [opacity](float value) {
        return static_cast<Uint8>(value * opacity + 0.5f);
    };
    const Uint8 alpha = blend == Blend::Additive ? 0 : scaled(255);
    return {scaled(color.r), scaled(color.g), scaled(color.b), alpha};
}

}  // namespace

Canvas::Canvas(SDL_Renderer* renderer)
    : renderer_(renderer), rendererLife_(std::make_shared<char>()) {}

Canvas::~Canvas() = default;

void Canvas::begin(const Transform& pointsToPixels, Size pixels) {
    toPixels_ = Transform{1, 0, 0, -1, 0, pixels.height} * pointsToPixels;
    clips_.assign(1, Rect({}, pixels));
    SDL_RenderSetClipRect(renderer_, nullptr);
    SDL_SetRenderDrawColor(renderer_, 0, 0, 0, 255);
    SDL_RenderClear(renderer_);
}

void Canvas::end() {
    flush();
    SDL_RenderSetClipRect(renderer_, nullptr);
}

float Canvas::pixelsPerPoint() const {
    return std::max(std::abs(toPixels_.a), std::abs(toPixels_.d));
}

Transform Canvas::onWholePixels(const Transform& toWindow) const {
    const Transform all = toPixels_ * toWindow;
    if (all.b != 0 || all.c != 0 || toPixels_.a == 0 || toPixels_.d == 0) return toWindow;
    Transform moved = toWindow;
    moved.tx += (std::round(all.tx) - all.tx) / toPixels_.a;
    moved.ty += (std::round(all.ty) - all.ty) / toPixels_.d;
    return moved;
}

void Canvas::picture(Texture& texture, const Rect& source, const Rect& target,
                     const Transform& toWindow, Color color, float opacity, Blend blend, bool flipX,
                     bool flipY) {
    const Size whole = texture.size();
    Rect part(source.left() / whole.width, source.bottom() / whole.height,
              source.size.width / whole.width, source.size.height / whole.height);
    if (flipX) part = Rect(part.right(), part.bottom(), -part.size.width, part.size.height);
    if (flipY) part = Rect(part.left(), part.top(), part.size.width, -part.size.height);
    quad(&texture, blend, target, toWindow, {color, color, color, color}, opacity, part);
}

void Canvas::fill(const Rect& target, const Transform& toWindow,
                  const std::array<Color, 4>& corners, float opacity, Blend blend) {
    quad(nullptr, blend, target, toWindow, corners, opacity, {});
}

void Canvas::quad(Texture* texture, Blend blend, const Rect& target, const Transform& toWindow,
                  const std::array<Color, 4>& corners, float opacity, const Rect& source) {
    if (opacity <= 0 && blend != Blend::Opaque) return;
    const Transform all = toPixels_ * toWindow;
    if (!all.apply(target).intersects(clips_.back())) return;

    // Additive and normal quads differ in their corners only and go together.
    const bool sameBlend = (blend == Blend::Opaque) == (blend_ == Blend::Opaque);
    if (texture != texture_ || !sameBlend) flush();
    texture_ = texture;
    blend_ = blend;

    const int first = static_cast<int>(vertices_.size());
    const auto corner = [&](float x, float y, float u, float v, Color color) {
        const Point at = all.apply({x, y});
        vertices_.push_back({{at.x, at.y}, vertexColor(color, opacity, blend), {u, v}});
    };
    corner(target.left(), target.bottom(), source.left(), source.top(), corners[0]);
    corner(target.right(), target.bottom(), source.right(), source.top(), corners[1]);
    corner(target.right(), target.top(), source.right(), source.bottom(), corners[2]);
    corner(target.left(), target.top(), source.left(), source.bottom(), corners[3]);
    for (const int index : {0, 1, 2, 0, 2, 3})
        indices_.push_back(first + index);
}

void Canvas::flush() {
    if (vertices_.empty()) return;
    SDL_Texture* picture = texture_ ? texture_->uploaded(renderer_, rendererLife_) : nullptr;
    if (picture) {
        SDL_SetTextureBlendMode(picture, blendMode(blend_));
    } else {
        SDL_SetRenderDrawBlendMode(renderer_, blendMode(blend_));
    }
    if (picture || !texture_) {
        SDL_RenderGeometry(renderer_, picture, vertices_.data(), static_cast<int>(vertices_.size()),
                           indices_.data(), static_cast<int>(indices_.size()));
    }
    vertices_.clear();
    indices_.clear();
}

void Canvas::pushClip(const Rect& inWindow) {
    flush();
    clips_.push_back(toPixels_.apply(inWindow).intersection(clips_.back()));
    applyClip();
}

void Canvas::popClip() {
    flush();
    clips_.pop_back();
    applyClip();
}

void Canvas::applyClip() {
    const Rect& clip = clips_.back();
    const int left = static_cast<int>(std::lround(clip.left()));
    const int top = static_cast<int>(std::lround(clip.bottom()));
    const SDL_Rect rect{left, top, static_cast<int>(std::lround(clip.right())) - left,
                        static_cast<int>(std::lround(clip.top())) - top};
    SDL_RenderSetClipRect(renderer_, &rect);
}

}  // namespace ink
