#pragma once

#include <string_view>

#include "engine/canvas.h"
#include "engine/node.h"
#include "engine/texture.h"

namespace ink {

// Sprite shows a picture, a part of one, or nothing (a container that may get a picture later).
// Anchored at its centre.
class Sprite : public Node {
  public:
    Sprite();
    explicit Sprite(std::string_view file);
    explicit Sprite(Ref<Texture> texture);
    explicit Sprite(Ref<SpriteFrame> frame);

    static Ref<Sprite> create() { return make<Sprite>(); }
    static Ref<Sprite> create(std::string_view file) { return make<Sprite>(file); }
    // By the name of a frame in a loaded sheet, or else of a picture.
    static Ref<Sprite> createWithFrame(std::string_view name);

    Texture* texture() const { return texture_.get(); }
    // Changes the picture alone: rectangle and size stay. A sprite without one takes it whole.
    void setTexture(Ref<Texture> texture);
    Rect textureRect() const { return rect_; }
    // The part that is shown, and with it the node's size.
    void setTextureRect(const Rect& rect);
    // The common case: the picture with that name, whole.
    void setPicture(std::string_view file);
    void setPicture(Ref<Texture> texture);
    void setFrame(const Ref<SpriteFrame>& frame);  // null changes nothing
    Ref<SpriteFrame> frame() const;

    void setFlipX(bool flipped) { flipX_ = flipped; }
    void setFlipY(bool flipped) { flipY_ = flipped; }
    void setBlend(Blend blend) { blend_ = blend; }

  protected:
    void draw(Canvas& canvas, const Transform& toWindow, float opacity) override;

  private:
    Ref<Texture> texture_;
    Rect rect_;
    Point trim_;  // where a trimmed frame's lower left corner lies in its original size
    bool flipX_ = false;
    bool flipY_ = false;
    Blend blend_ = Blend::Normal;
};

// Scale9Sprite stretches a picture's middle third and keeps its corners. Without a size of its own
// it is as large as the picture.
class Scale9Sprite : public Node {
  public:
    explicit Scale9Sprite(std::string_view file);
    static Ref<Scale9Sprite> create(std::string_view file) { return make<Scale9Sprite>(file); }

    Size originalSize() const;
    void setPreferredSize(Size size) { setContentSize(size); }
    void setPicture(std::string_view file);

  protected:
    void draw(Canvas& canvas, const Transform& toWindow, float opacity) override;

  private:
    Ref<Texture> texture_;
};

// ProgressBar shows the left part of a sprite's picture, as wide as the percentage says. It takes
// the picture, not the place or the hidden flag, of the sprite it is made from.
class ProgressBar : public Node {
  public:
    explicit ProgressBar(const Sprite& picture);
    static Ref<ProgressBar> create(const Sprite& picture) { return make<ProgressBar>(picture); }

    float percentage() const { return percentage_; }
    void setPercentage(float percentage);  // kept from 0 to 100; no number counts as 0

  protected:
    void draw(Canvas& canvas, const Transform& toWindow, float opacity) override;

    Ref<Texture> texture_;
    Rect rect_;

  private:
    float percentage_ = 0;
};

// RadialProgress shows a slice of the picture instead: from twelve o'clock against the clock, so
// that a falling percentage wipes it away as the hand goes.
class RadialProgress : public ProgressBar {
  public:
    using ProgressBar::ProgressBar;
    static Ref<RadialProgress> create(const Sprite& picture) {
        return make<RadialProgress>(picture);
    }

  protected:
    void draw(Canvas& canvas, const Transform& toWindow, float opacity) override;
};

// ClipNode shows its children only inside its own content box.
class ClipNode : public Node {
  public:
    static Ref<ClipNode> create() { return make<ClipNode>(); }
    void visit(Canvas& canvas, const Transform& parentToWindow, float passedOpacity) override;

  protected:
    bool showsChildrenAt(Point inWindow) const override;
};

}  // namespace ink
