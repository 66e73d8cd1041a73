#pragma once

#include "engine/node.h"
#include "engine/touch.h"

namespace ink {

// Layer is a node as large as the window that can take touches; screens derive from it.
//
// With touch enabled it calls registerWithTouchDispatcher when it enters, before its children do.
// The base registers nothing: a screen says there with which priority it wants to be asked.
class Layer : public Node, public TouchDelegate {
  public:
    Layer();
    static Ref<Layer> create() { return make<Layer>(); }

    bool isTouchEnabled() const { return touchEnabled_; }
    // On a running layer it registers or leaves at once.
    void setTouchEnabled(bool enabled);
    virtual void registerWithTouchDispatcher() {}

    bool ccTouchBegan(Touch*) override { return false; }

    void onEnter() override;
    void onExit() override;

  private:
    bool touchEnabled_ = false;
};

// A layer of one colour; opaque black unless told otherwise.
class ColorLayer : public Layer {
  public:
    explicit ColorLayer(Color color = kBlack, int opacity = 255);
    static Ref<ColorLayer> create(Color color, int opacity) {
        return make<ColorLayer>(color, opacity);
    }

  protected:
    void draw(Canvas& canvas, const Transform& toWindow, float opacity) override;
};

// A layer whose colour runs from the top (start) to the bottom (end).
class GradientLayer : public Layer {
  public:
    explicit GradientLayer(Color start = kBlack, Color end = kBlack, int opacity = 255);
    static Ref<GradientLayer> create(Color start, Color end, int opacity = 255) {
        return make<GradientLayer>(start, end, opacity);
    }

  protected:
    void draw(Canvas& canvas, const Transform& toWindow, float opacity) override;

  private:
    Color start_;
    Color end_;
};

}  // namespace ink
