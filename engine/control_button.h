#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "engine/callback.h"
#include "engine/label.h"
#include "engine/layer.h"
#include "engine/sprite.h"

namespace ink {

// What a control tells its handlers; they may listen to several at once ("|").
enum ControlEvent : unsigned {
    kTouchDown = 1u << 0,
    kTouchDragInside = 1u << 1,
    kTouchDragOutside = 1u << 2,
    kTouchUpInside = 1u << 5,  // the normal one
    kTouchUpOutside = 1u << 6,
    kTouchCancelled = 1u << 7,
};

// ControlButton is a button with a stretched background and a title, each of its own for the
// normal, pressed and disabled state. It fires when the touch is released on it. Registers itself
// at -128, swallowing; modal screens feed it by hand.
class ControlButton : public Layer {
  public:
    enum State { Normal, Highlighted, Disabled };
    using Handler = Callback<Node*, unsigned>;

    ControlButton();
    ControlButton(std::string_view title, std::string_view fontName, float fontSize,
                  std::string_view backgroundFile);

    void addHandler(unsigned events, Handler handler);
    void removeHandlers();

    // States without a title or background of their own show the normal one.
    void setTitle(std::string_view title, State state = Normal);
    std::string title(State state = Normal) const;
    void setTitleFontSize(float size, State state = Normal);
    void setTitleColor(Color color, State state = Normal);
    void setBackground(Ref<Scale9Sprite> background, State state = Normal);
    Label* titleLabel() const { return label_.get(); }
    Scale9Sprite* background(State state = Normal) const;
    void setPreferredSize(Size size);

    bool isEnabled() const { return enabled_; }
    void setEnabled(bool enabled);
    bool isHighlighted() const { return highlighted_; }
    void setHighlighted(bool highlighted);

    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch* touch) override;
    void ccTouchMoved(Touch* touch) override;
    void ccTouchEnded(Touch* touch) override;
    void ccTouchCancelled(Touch* touch) override;

    void setColor(Color color) override;
    void setOpacity(std::uint8_t opacity) override;

  private:
    struct Face {
        std::string title;
        float fontSize = 0;
        Color color;
        bool hasTitle = false, hasColor = false;
        Ref<Scale9Sprite> background;
    };

    void fire(unsigned event);
    void refresh();  // the face of the present state
    bool isHitBy(const Touch& touch) const;

    std::array<Face, 3> faces_;
    Ref<Label> label_;
    std::vector<std::pair<unsigned, Handler>> handlers_;
    Size preferredSize_;
    bool enabled_ = true;
    bool highlighted_ = false;
    Weak<Touch> touch_;
};

}  // namespace ink
