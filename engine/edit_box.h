#pragma once

#include <string>
#include <string_view>

#include "engine/sprite.h"
#include "engine/text_field.h"
#include "engine/widget.h"

namespace ink {

class EditBox;

// EditBoxDelegate is told what happens to a box while the player types.
class EditBoxDelegate {
  public:
    virtual ~EditBoxDelegate() = default;
    virtual void editBoxEditingDidBegin(EditBox&) {}
    virtual void editBoxEditingDidEnd(EditBox&) {}
    virtual void editBoxTextChanged(EditBox&, const std::string& /*text*/) {}
    virtual void editBoxReturn(EditBox&) {}
};

// EditBox is one line that the player types into, with a stretched background that may be hidden.
// A tap opens it for typing; return or escape ends that. Anchored at its centre.
class EditBox : public Widget, public TextFieldDelegate {
  public:
    EditBox(Size size, Ref<Scale9Sprite> background);
    static Ref<EditBox> create(Size size, Ref<Scale9Sprite> background) {
        return make<EditBox>(size, std::move(background));
    }

    const std::string& text() const { return field_->text(); }
    void setText(std::string_view text) { field_->setText(text); }
    void setPlaceholder(std::string_view text) { field_->setPlaceholder(text); }
    void setPlaceholderColor(Color color) { field_->setPlaceholderColor(color); }
    void setFontColor(Color color) { field_->setColor(color); }
    void setFontSize(float size) { field_->setFontSize(size); }
    void setMaxLength(int characters) { field_->setMaxLength(characters); }
    void setPassword(bool password) { field_->setPassword(password); }
    void setDelegate(Weak<EditBoxDelegate> delegate) { delegate_ = std::move(delegate); }
    Scale9Sprite* background() const { return background_.get(); }

    void startEditing() { field_->attachToKeyboard(); }  // as a tap does
    void stopEditing() { field_->detachFromKeyboard(); }
    bool isEditing() const { return field_->isAttached(); }
    void setEnabled(bool enabled) override;

    void fieldAttached(TextField&) override;
    void fieldDetached(TextField&) override;
    void fieldChanged(TextField&) override;
    void fieldReturned(TextField&) override;

  protected:
    void released(Touch& touch) override;

  private:
    Ref<Scale9Sprite> background_;
    Ref<TextField> field_;
    Weak<EditBoxDelegate> delegate_;
};

}  // namespace ink
