#include "engine/texture.h"

#include <SDL_image.h>

#include <algorithm>
#include <array>
#include <cstdlib>
#include <cstring>
#include <optional>
#include <utility>

#include "engine/files.h"
#include "engine/log.h"
#include "engine/plist.h"

namespace ink {

namespace {

// As a PNG is decoded: a byte each of red, green, blue and alpha.
constexpr SDL_PixelFormatEnum kFormat = SDL_PIXELFORMAT_RGBA32;
constexpr std::size_t kAlpha = 3;

SDL_Surface* newSurface(int width, int height) {
    return SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, kFormat);
}

bool mayHaveAlpha(SDL_Surface* surface) {
    return SDL_ISPIXELFORMAT_ALPHA(surface->format->format) || SDL_HasColorKey(surface) ||
           surface->format->palette;
}

// Colours multiplied by their alpha blend and scale without dark rims. Takes the surface over and
// works in its memory where it can: touching fresh memory costs more than decoding.
SDL_Surface* premultiplied(SDL_Surface* surface) {
    const bool hasAlpha = mayHaveAlpha(surface);
    if (surface->format->format != kFormat) {
        SDL_Surface* converted = SDL_ConvertSurfaceFormat(surface, kFormat, 0);
        SDL_FreeSurface(std::exchange(surface, converted));
    }
    if (!surface || !hasAlpha) return surface;
    for (int y = 0; y < surface->h; ++y) {
        auto* pixel =
            static_cast<std::uint8_t*>(surface->pixels) + std::ptrdiff_t{y} * surface->pitch;
        for (int left = surface->w; left > 0; --left, pixel += 4) {
            const unsigned alpha = pixel[kAlpha];
            if (alpha == 255) continue;
            if (alpha == 0) {
                std::memset(pixel, 0, 4);
                continue;
            }
            for (std::size_t channel = 0; channel < kAlpha; ++channel)
                pixel[channel] = static_cast<std::uint8_t>(pixel[channel] * alpha / 255);
        }
    }
    return surface;
}

// Nobody overlooks it, and a button that lacks its picture can still be tapped.
SDL_Surface* placeholder() {
    constexpr int kSide = 64;
    constexpr int kSquare = 16;
    SDL_Surface* surface = newSurface(kSide, kSide);
    for (int y = 0; y < kSide; y += kSquare) {
        for (int x = 0; x < kSide; x += kSquare) {
            const SDL_Rect square{x, y, kSquare, kSquare};
            const bool dark = (x + y) / kSquare % 2 != 0;
            SDL_FillRect(surface, &square,
                         dark ? SDL_MapRGB(surface->format, 0x3A, 0x33, 0x46)
                              : SDL_MapRGB(surface->format, 0xE0, 0x55, 0x9A));
        }
    }
    return surface;
}

// The place of a picture; packed names stand for the PNG of the same stem.
std::optional<std::filesystem::path> findPicture(std::string_view file) {
    if (file.empty()) return std::nullopt;
    if (auto path = Files::instance().find(file); path && !file.ends_with(".ccz")) return path;
    constexpr std::string_view kPacked = ".pvr.ccz";
    if (!file.ends_with(kPacked)) return std::nullopt;
    file.remove_suffix(kPacked.size());
    return Files::instance().find(std::string(file) + ".png");
}

using Textures = std::unordered_map<std::string, Ref<Texture>>;

// Pictures that nothing shows are kept for the next time, up to this much. Without a bound every
// dialog that was ever opened would stay in memory until the scene changes.
constexpr std::size_t kSpareBytes = 16 << 20;

std::size_t bytesOf(const Texture& texture) {
    return static_cast<std::size_t>(texture.size().width * texture.size().height) * 4;
}

std::size_t unusedBytes(const Textures& textures) {
    std::size_t bytes = 0;
    for (const auto& [name, texture] : textures) {
        if (texture.isOnly()) bytes += bytesOf(*texture);
    }
    return bytes;
}

void eraseUnused(Textures& textures) {
    std::erase_if(textures, [](const auto& entry) { return entry.second.isOnly(); });
}

}  // namespace

// --- Texture ------------------------------------------------------------------------------------

Texture::Texture(SDL_Surface* surface, std::string file)
    : hasAlpha_(mayHaveAlpha(surface)), surface_(premultiplied(surface)), file_(std::move(file)) {
    if (!surface_) surface_ = newSurface(1, 1);
    size_ = {static_cast<float>(surface_->w), static_cast<float>(surface_->h)};
}

Texture::~Texture() {
    if (!rendererLife_.expired()) SDL_DestroyTexture(uploaded_);
    SDL_FreeSurface(surface_);
}

SDL_Surface& Texture::pixels() const {
    if (surface_) return *surface_;
    const int width = static_cast<int>(size_.width);
    const int height = static_cast<int>(size_.height);
    SDL_Surface* again = IMG_Load(file_.c_str());
    if (again) again = premultiplied(again);
    if (!again || again->w != width || again->h != height) {
        logError("picture", "%s is no longer what it was", file_.c_str());
        SDL_FreeSurface(std::exchange(again, newSurface(width, height)));
    }
    return *(surface_ = again);
}

void Texture::paste(SDL_Surface* picture, int x, int y) {
    SDL_Surface* ready = SDL_ConvertSurfaceFormat(picture, kFormat, 0);
    if (!ready) return;
    ready = premultiplied(ready);
    SDL_SetSurfaceBlendMode(ready, SDL_BLENDMODE_NONE);
    SDL_Rect place{x, y, ready->w, ready->h};
    SDL_BlitSurface(ready, nullptr, &pixels(), &place);
    file_.clear();  // it holds another picture now
    SDL_FreeSurface(ready);
    const bool unchanged = changedTop_ == changedBottom_;
    changedTop_ = unchanged ? place.y : std::min(changedTop_, place.y);
    changedBottom_ = std::max(unchanged ? 0 : changedBottom_, place.y + place.h);
}

Ref<Texture> Texture::cutTo(const Texture& mask) const {
    Ref<Texture> result = make<Texture>(newSurface(pixels().w, pixels().h));
    SDL_Surface* cut = result->surface_;
    SDL_SetSurfaceBlendMode(&mask.pixels(), SDL_BLENDMODE_NONE);
    SDL_BlitScaled(&mask.pixels(), nullptr, cut, nullptr);
    // Colours carry their alpha already, so all four channels shrink alike.
    const auto* in = static_cast<const std::uint8_t*>(pixels().pixels);
    auto* out = static_cast<std::uint8_t*>(cut->pixels);
    for (int left = cut->w * cut->h; left > 0; --left, in += 4, out += 4) {
        std::transform(in, in + 4, out, [alpha = out[kAlpha]](int channel) {
            return static_cast<std::uint8_t>(channel * alpha / 255);
        });
    }
    return result;
}

SDL_Texture* Texture::uploaded(SDL_Renderer* renderer, const std::shared_ptr<void>& rendererLife) {
    if (rendererLife_.expired()) {
        uploaded_ =
            SDL_CreateTexture(renderer, kFormat, SDL_TEXTUREACCESS_STATIC, pixels().w, pixels().h);
        rendererLife_ = rendererLife;
        if (!uploaded_) {
            logError("picture", "No room for %d x %d pixels: %s", surface_->w, surface_->h,
                     SDL_GetError());
            return nullptr;
        }
        changedTop_ = 0;
        changedBottom_ = surface_->h;
    }
    if (uploaded_ && changedTop_ < changedBottom_) {
        const SDL_Rect rows{0, changedTop_, surface_->w, changedBottom_ - changedTop_};
        const char* bytes = static_cast<const char*>(surface_->pixels);
        SDL_UpdateTexture(uploaded_, &rows, bytes + std::ptrdiff_t{changedTop_} * surface_->pitch,
                          surface_->pitch);
        changedTop_ = changedBottom_ = 0;
        static std::uint64_t versions = 0;
        version_ = ++versions;
        if (!file_.empty()) SDL_FreeSurface(std::exchange(surface_, nullptr));
    }
    return uploaded_;
}

// --- TextureCache -------------------------------------------------------------------------------

TextureCache& TextureCache::instance() {
    static TextureCache cache;
    return cache;
}

Ref<Texture> TextureCache::load(std::string_view file) {
    std::string name(file);
    if (const auto known = textures_.find(name); known != textures_.end()) return known->second;

    if (unusedBytes(textures_) > kSpareBytes) eraseUnused(textures_);
    const auto path = findPicture(file);
    SDL_Surface* surface = path ? IMG_Load(path->c_str()) : nullptr;
    if (!surface) {
        if (missed_.insert(name).second) {
            logError("picture", "%s %s", name.c_str(), path ? IMG_GetError() : "is missing");
        }
        return textures_[std::move(name)] = make<Texture>(placeholder());
    }
    return textures_[std::move(name)] = make<Texture>(surface, path->string());
}

bool TextureCache::exists(std::string_view file) const {
    return findPicture(file).has_value();
}

Ref<Texture> TextureCache::decode(std::string_view bytes) {
    SDL_RWops* stream = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
    SDL_Surface* surface = stream ? IMG_Load_RW(stream, 1) : nullptr;
    return surface ? make<Texture>(surface) : nullptr;
}

void TextureCache::remove(std::string_view file) {
    textures_.erase(std::string(file));
}

void TextureCache::endFrame() {
    if (std::exchange(removesUnused_, false)) eraseUnused(textures_);
}

void TextureCache::purge() {
    textures_.clear();
}

void TextureCache::logContents() const {
    std::size_t bytes = 0;
    for (const auto& [name, texture] : textures_) {
        const int width = static_cast<int>(texture->size().width);
        const int height = static_cast<int>(texture->size().height);
        log("picture %s: %d x %d%s", name.c_str(), width, height,
            texture.isOnly() ? ", unused" : "");
        bytes += bytesOf(*texture);
    }
    log("%zu pictures take %zu KB", textures_.size(), bytes / 1024);
}

// --- SpriteFrames -------------------------------------------------------------------------------

namespace {

// The numbers in a text like "{{2,3},{40,50}}"; what is missing is 0.
std::array<float, 4> numbersIn(const std::string& text) {
    std::array<float, 4> numbers{};
    const char* rest = text.c_str();
    for (float& number : numbers) {
        rest += std::strcspn(rest, "-0123456789");
        char* end = nullptr;
        number = static_cast<float>(std::strtol(rest, &end, 10));
        rest = end;
    }
    return numbers;
}

Ref<SpriteFrame> readFrame(const Ref<Texture>& texture, const Plist& entry) {
    const auto [x, y, width, height] = numbersIn(entry["frame"].text());
    const auto offset = numbersIn(entry["offset"].text());
    const auto source = numbersIn(entry["sourceSize"].text());
    const Size original = source[0] > 0 ? Size{source[0], source[1]} : Size{width, height};
    return make<SpriteFrame>(texture, Rect(x, y, width, height), Point{offset[0], offset[1]},
                             original);
}

}  // namespace

SpriteFrames& SpriteFrames::instance() {
    static SpriteFrames frames;
    return frames;
}

bool SpriteFrames::addSheet(std::string_view plist, std::string_view textureFile) {
    for (const Sheet& sheet : sheets_) {
        if (sheet.plist == plist) return true;
    }
    const auto list = Plist::load(plist);
    if (!list) {
        logError("picture", "There is no sheet %s", std::string(plist).c_str());
        return false;
    }
    // The sheet's own word comes first: a single picture may bear the name that the caller gives.
    std::string file = (*list)["metadata"]["textureFileName"].text();
    if (file.empty()) file = textureFile;
    if (file.empty()) file = std::string(plist.substr(0, plist.rfind('.'))) + ".png";
    const Ref<Texture> texture = TextureCache::instance().load(file);

    Sheet sheet{std::string(plist), {}};
    for (const auto& [name, entry] : (*list)["frames"].members()) {
        sheet.frames[name] = readFrame(texture, entry);
    }
    sheets_.push_back(std::move(sheet));
    return true;
}

Ref<SpriteFrame> SpriteFrames::frame(std::string_view name) const {
    for (auto sheet = sheets_.rbegin(); sheet != sheets_.rend(); ++sheet) {
        if (const auto found = sheet->frames.find(name); found != sheet->frames.end()) {
            return found->second;
        }
    }
    return nullptr;
}

void SpriteFrames::removeSheet(std::string_view plist) {
    std::erase_if(sheets_, [&](const Sheet& sheet) { return sheet.plist == plist; });
}

void SpriteFrames::removeUnused() {
    std::erase_if(sheets_, [](const Sheet& sheet) {
        return std::ranges::all_of(sheet.frames, [](auto& entry) { return entry.second.isOnly(); });
    });
}

void SpriteFrames::purge() {
    sheets_.clear();
}

}  // namespace ink
