#include "engine/control_button.h"

namespace ink {

namespace {

Color tinted(Color color, Color by) {
    const auto part = [](int a, int b) { return static_cast<std::uint8_t>(a * b / 255); };
    return {part(color.r, by.r), part(color.g, by.g), part(color.b, by.b)};
}

}  // namespace

ControlButton::ControlButton() : ControlButton({}, kDefaultFont, 12, {}) {}

ControlButton::ControlButton(std::string_view title, std::string_view fontName, float fontSize,
                             std::string_view backgroundFile)
    : label_(Label::create(title, fontName, fontSize)) {
    setAnchorIgnoredForPosition(false);
    setAnchor({0.5f, 0.5f});
    faces_[Normal].title = title;
    faces_[Normal].color = kWhite;
    faces_[Normal].fontSize = fontSize;
    addChild(label_, 1);
    if (!backgroundFile.empty()) {
        addChild(faces_[Normal].background = Scale9Sprite::create(backgroundFile));
    }
    refresh();
}

void ControlButton::addHandler(unsigned events, Handler handler) {
    handlers_.emplace_back(events, std::move(handler));
}

void ControlButton::fire(unsigned event) {
    const auto handlers = handlers_;  // one of them may change the list
    for (const auto& [events, handler] : handlers) {
        if (events & event) handler(this, event);
    }
}

// --- Looks --------------------------------------------------------------------------------------

void ControlButton::setTitle(std::string_view title, State state) {
    faces_[state].title = title;
    refresh();
}

const std::string& ControlButton::title(State state) const {
    return *(faces_[state].title ? faces_[state].title : faces_[Normal].title);
}

void ControlButton::setTitleFontSize(float size, State state) {
    faces_[state].fontSize = size;
    refresh();
}

void ControlButton::setTitleColor(Color color, State state) {
    faces_[state].color = color;
    refresh();
}

void ControlButton::setBackground(Ref<Scale9Sprite> background, State state) {
    Ref<Scale9Sprite>& slot = faces_[state].background;
    if (slot == background) return;
    if (slot) removeChild(slot.get());
    slot = std::move(background);
    if (slot) {
        if (opacity() != 255) slot->setOpacity(opacity());
        if (color() != kWhite) slot->setColor(color());
        addChild(slot);
    }
    refresh();
}

Scale9Sprite* ControlButton::background(State state) const {
    const Ref<Scale9Sprite>& own = faces_[state].background;
    return own ? own.get() : faces_[Normal].background.get();
}

void ControlButton::setPreferredSize(Size size) {
    preferredSize_ = size;
    refresh();
}

ControlButton::State ControlButton::state() const {
    if (!isEnabled()) return Disabled;
    return highlighted_ ? Highlighted : Normal;
}

void ControlButton::refresh() {
    const Face& face = faces_[state()];
    const Face& normal = faces_[Normal];
    label_->setText(title(state()));
    label_->setFontSize(face.fontSize > 0 ? face.fontSize : normal.fontSize);
    label_->setColor(tinted(face.color.value_or(*normal.color), color()));

    Size size = preferredSize_;
    if (size == Size{}) size = background() ? background()->originalSize() : label_->contentSize();
    setContentSize(size);
    const Point centre = size.at({0.5f, 0.5f});
    label_->setPosition(centre);
    for (const Face& each : faces_) {
        if (!each.background) continue;
        each.background->setAnchor({0.5f, 0.5f});
        each.background->setPosition(centre);
        each.background->setPreferredSize(size);
        each.background->setVisible(each.background == background(state()));
    }
}

void ControlButton::setEnabled(bool enabled) {
    Widget::setEnabled(enabled);
    if (!enabled) highlighted_ = false;
    refresh();
}

void ControlButton::setHighlighted(bool highlighted) {
    if (highlighted == highlighted_) return;
    highlighted_ = highlighted;
    refresh();
}

void ControlButton::setColor(Color color) {
    Widget::setColor(color);
    for (const Face& face : faces_) {
        if (face.background) face.background->setColor(color);
    }
    refresh();
}

void ControlButton::setOpacity(std::uint8_t opacity) {
    Widget::setOpacity(opacity);
    label_->setOpacity(opacity);
    for (const Face& face : faces_) {
        if (face.background) face.background->setOpacity(opacity);
    }
}

// --- Touches ------------------------------------------------------------------------------------

void ControlButton::pressed(Touch&) {
    setHighlighted(true);
    fire(kTouchDown);
}

void ControlButton::moved(Touch& touch) {
    const bool inside = isHitAt(touch.location());
    setHighlighted(inside);
    fire(inside ? kTouchDragInside : kTouchDragOutside);
}

void ControlButton::released(Touch& touch) {
    setHighlighted(false);
    if (!isEnabled()) return;
    fire(isHitAt(touch.location()) ? kTouchUpInside : kTouchUpOutside);
}

void ControlButton::dropped() {
    setHighlighted(false);
    fire(kTouchCancelled);
}

}  // namespace ink
