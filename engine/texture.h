#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/geometry.h"
#include "engine/object.h"

struct SDL_Renderer;
struct SDL_Surface;
struct SDL_Texture;

namespace ink {

// Texture is one picture, ready to be drawn. One pixel is one design point. The pixels go to the
// graphics system when the picture is first drawn, so sizes are known without a window, and a
// picture outlives the window it was shown in. One that comes from a file keeps no second copy of
// its pixels then, and reads them again in the rare case that they are needed.
class Texture : public Object {
  public:
    explicit Texture(SDL_Surface* surface, std::string file = {});  // takes the surface over
    ~Texture() override;
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    Size size() const { return size_; }
    Rect bounds() const { return {0, 0, size_.width, size_.height}; }
    bool hasAlpha() const { return hasAlpha_; }
    // Puts a small picture into this one, its upper left corner at (x, y) counted downwards.
    void paste(SDL_Surface* picture, int x, int y);
    // A copy that is only seen where the mask is, which is stretched over the whole of it.
    Ref<Texture> cutTo(const Texture& mask) const;

  private:
    friend class Canvas;
    // What the renderer draws; sends it what has changed. `rendererLife` ends with the renderer.
    SDL_Texture* uploaded(SDL_Renderer* renderer, const std::shared_ptr<void>& rendererLife);
    SDL_Surface& pixels() const;  // 32 bits, the colours multiplied by their alpha

    bool hasAlpha_;
    mutable SDL_Surface* surface_;  // null while only the renderer and the file have the pixels
    std::string file_;
    Size size_;
    int changedTop_ = 0;  // the rows that the renderer doesn't know yet
    int changedBottom_ = 0;
    SDL_Texture* uploaded_ = nullptr;
    std::uint64_t version_ = 0;  // no two pictures ever share one
    std::weak_ptr<void> rendererLife_;
};

// TextureCache loads pictures by name, each once. What a live node shows is never hurt by removing
// it here, and what was removed loads again when asked for.
class TextureCache {
  public:
    static TextureCache& instance();

    // Never null: a missing picture is logged once and stands as a visible placeholder. A packed
    // name ("x.pvr.ccz") falls back to the PNG of the same stem.
    Ref<Texture> load(std::string_view file);
    // Whether there is such a picture, for code that wants a fallback of its own.
    bool exists(std::string_view file) const;
    // A picture from bytes, its format found from the data; null when they are none.
    static Ref<Texture> decode(std::string_view bytes);

    void remove(std::string_view file);
    // At the end of this frame, when a dying screen's nodes are gone.
    void removeUnused() { removesUnused_ = true; }
    void purge();
    void endFrame();           // the director's
    void logContents() const;  // every picture and what they take together

  private:
    std::unordered_map<std::string, Ref<Texture>> textures_;
    std::set<std::string> missed_;  // each is logged once
    bool removesUnused_ = false;
};

// SpriteFrame is a named part of a sheet, or a whole picture.
class SpriteFrame : public Object {
  public:
    SpriteFrame(Ref<Texture> texture, Rect rect) : SpriteFrame(texture, rect, {}, rect.size) {}
    SpriteFrame(Ref<Texture> texture, Rect rect, Point offset, Size originalSize)
        : texture(std::move(texture)), rect(rect), offset(offset), originalSize(originalSize) {}

    const Ref<Texture> texture;
    const Rect rect;  // in the texture, y downwards
    const Point offset;
    const Size originalSize;
};

// SpriteFrames knows the frames of the loaded sheets ("name.plist" with its picture) by name.
class SpriteFrames {
  public:
    static SpriteFrames& instance();

    // Loading a loaded sheet does nothing. False when there is no such sheet.
    // The given texture is for sheets that don't name theirs.
    bool addSheet(std::string_view plist, std::string_view textureFile = {});
    Ref<SpriteFrame> frame(std::string_view name) const;  // null when unknown
    void removeSheet(std::string_view plist);
    void removeUnused();
    void purge();

  private:
    struct Sheet {
        std::string plist;
        std::map<std::string, Ref<SpriteFrame>, std::less<>> frames;
    };
    std::vector<Sheet> sheets_;  // of frames with the same name the last sheet's counts
};

}  // namespace ink
