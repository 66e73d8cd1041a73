#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/callback.h"
#include "engine/label.h"
#include "engine/sprite.h"
#include "engine/widget.h"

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
// normal, pressed and disabled state. It fires when the touch is released on it. Anchored at its
// centre; colour and opacity go on to title and background.
class ControlButton : public Widget {
  public:
    enum State { Normal, Highlighted, Disabled };
    using Handler = Callback<Node*, unsigned>;

    ControlButton();
    ControlButton(std::string_view title, std::string_view fontName, float fontSize,
                  std::string_view backgroundFile);

    void addHandler(unsigned events, Handler handler);

    // States without a title, size, colour or background of their own show the normal one.
    void setTitle(std::string_view title, State state = Normal);
    const std::string& title(State state = Normal) const;
    void setTitleFontSize(float size, State state = Normal);
    void setTitleColor(Color color, State state = Normal);
    void setBackground(Ref<Scale9Sprite> background, State state = Normal);
    Scale9Sprite* background(State state = Normal) const;
    // Without one the button is as large as its background's picture, or else its title.
    void setPreferredSize(Size size);

    void setEnabled(bool enabled) override;
    bool isHighlighted() const { return highlighted_; }
    void setHighlighted(bool highlighted);

    void setColor(Color color) override;
    void setOpacity(std::uint8_t opacity) override;

  protected:
    void pressed(Touch& touch) override;
    void moved(Touch& touch) override;
    void released(Touch& touch) override;
    void dropped() override;

  private:
    // What is missing is the normal one's, which is complete.
    struct Face {
        std::optional<std::string> title;
        float fontSize = 0;  // 0: the normal one's
        std::optional<Color> color;
        Ref<Scale9Sprite> background;
    };

    State state() const;
    void fire(unsigned event);
    void refresh();  // the face of the present state

    std::array<Face, 3> faces_;
    Ref<Label> label_;
    std::vector<std::pair<unsigned, Handler>> handlers_;
    Size preferredSize_;
    bool highlighted_ = false;
};

}  // namespace ink
