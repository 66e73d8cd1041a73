/*
 * Builds an input box from a background and a text field, and passes the field's news on to the
 * box's own delegate. The box registers itself as the field's delegate, so what happens in the
 * field arrives in the field...() methods and goes on with the box as the sender.
 */
#include "engine/edit_box.h"

namespace ink {

EditBox::EditBox(Size size, Ref<Scale9Sprite> background)
    : background_(std::move(background)), field_(TextField::create({}, kDefaultFont, 0)) {
    setAnchorIgnoredForPosition(false);
    setAnchor({0.5f, 0.5f});
    setContentSize(size);
    const Point centre = size.at({0.5f, 0.5f});
    if (background_) {
        background_->setPreferredSize(size);
        background_->setAnchor({0.5f, 0.5f});
        background_->setPosition(centre);
        addChild(background_);
    }
    // Margin and font grow with the height: a box of 200 x 40 has a margin of 8, a field 184 wide
    // and a font size of 22.
    const float margin = size.height / 5;
    field_->setSingleLine(true);
    field_->setHorizontalAlignment(HAlign::Left);
    field_->setVerticalAlignment(VAlign::Center);
    field_->setDimensions({size.width - 2 * margin, size.height});
    field_->setFontSize(size.height * 0.55f);
    field_->setColor(kBlack);
    field_->setPosition(centre);
    field_->setDelegate(this);
    addChild(field_, 1);
}

void EditBox::setEnabled(bool enabled) {
    // Typing ends before the box is disabled, so that it doesn't keep the keyboard.
    if (!enabled) stopEditing();
    Widget::setEnabled(enabled);
}

void EditBox::released(Touch& touch) {
    // A touch that is let go outside the box doesn't open it.
    if (isEnabled() && isHitAt(touch.location())) startEditing();
}

void EditBox::fieldAttached(TextField&) {
    // Holds the delegate until the call returns, in case its handler gives up the last other
    // reference.
    const Ref<Object> held = delegate_.lock();
    if (delegate_) delegate_->editBoxEditingDidBegin(*this);
}

void EditBox::fieldDetached(TextField&) {
    const Ref<Object> held = delegate_.lock();
    if (delegate_) delegate_->editBoxEditingDidEnd(*this);
}

void EditBox::fieldChanged(TextField&) {
    const Ref<Object> held = delegate_.lock();
    if (delegate_) delegate_->editBoxTextChanged(*this, text());
}

void EditBox::fieldReturned(TextField&) {
    const Ref<Object> held = delegate_.lock();
    if (delegate_) delegate_->editBoxReturn(*this);
}

}  // namespace ink
