#include "engine/changed_tiles.h"

#include <SDL_opengl.h>
#include <SDL_render.h>
#include <SDL_video.h>

#include <string_view>
#include <utility>

namespace ink {

namespace {

constexpr int kTile = 64;  // as that driver divides its work

bool drawsOnProcessor() {
    const std::string_view system = SDL_GetCurrentVideoDriver();
    if (system != "x11" && system != "offscreen") return false;
    const auto getString =
        reinterpret_cast<decltype(&glGetString)>(SDL_GL_GetProcAddress("glGetString"));
    const auto* name = getString ? reinterpret_cast<const char*>(getString(GL_RENDERER)) : nullptr;
    return name && std::string_view(name).starts_with("llvmpipe");
}

}  // namespace

bool ChangedTiles::suffice(SDL_Renderer* renderer) {
    if (!drawsOnProcessor()) return false;
    // In the row that the driver counts first: it doesn't survive a look at one that the window has
    // just lost, and some are made smaller as soon as they open.
    int rows = 0;
    SDL_GetRendererOutputSize(renderer, nullptr, &rows);
    const SDL_Rect pixel{0, rows - 1, 1, 1};
    // A driver that goes on in an older frame, or in none, shows another shade than the last.
    for (const Uint8 shade : {1, 2, 3}) {
        SDL_SetRenderDrawColor(renderer, shade, shade, shade, 255);
        SDL_RenderClear(renderer);
        SDL_RenderPresent(renderer);
        Uint8 found[3] = {};
        SDL_RenderReadPixels(renderer, &pixel, SDL_PIXELFORMAT_RGB24, found, sizeof found);
        if (found[0] != shade) return false;
    }
    return true;
}

void ChangedTiles::beginFrame(Size window) {
    if (window != window_) forget();
    window_ = window;
    columns_ = static_cast<int>(std::ceil(window.width / kTile));
    const int rows = static_cast<int>(std::ceil(window.height / kTile));
    last_ = std::exchange(tiles_, std::vector<std::uint64_t>(std::size_t(columns_) * rows));
}

void ChangedTiles::add(const Rect& part, std::uint64_t look) {
    constexpr std::uint64_t kSpread = 0x9E3779B97F4A7C15;  // so that the order counts
    const Rect seen = part.intersection({{}, window_});
    for (int y = static_cast<int>(seen.bottom()) / kTile; y * kTile < seen.top(); ++y) {
        for (int x = static_cast<int>(seen.left()) / kTile; x * kTile < seen.right(); ++x) {
            std::uint64_t& tile = tiles_[y * columns_ + x];
            tile = tile * kSpread + look;
        }
    }
}

std::vector<Rect> ChangedTiles::takeChanged() {
    if (wholeFrames_ > 0) {
        --wholeFrames_;
        return {{{}, window_}};
    }
    std::vector<Rect> parts;
    for (int tile = 0; tile < std::ssize(tiles_); ++tile) {
        if (tiles_[tile] == last_[tile]) continue;
        const int column = tile % columns_;
        const int row = tile / columns_;
        const Rect place(static_cast<float>(column * kTile), static_cast<float>(row * kTile), kTile,
                         kTile);
        const bool goesOn = !parts.empty() && parts.back().right() == place.left() &&
                            parts.back().bottom() == place.bottom();
        if (goesOn) {
            parts.back().size.width += kTile;
        } else {
            parts.push_back(place);
        }
    }
    return parts;
}

}  // namespace ink
