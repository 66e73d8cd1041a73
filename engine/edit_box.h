#pragma once

#include <string>
#include <string_view>

#include "engine/label.h"
#include "engine/layer.h"
#include "engine/sprite.h"

namespace ink {

class EditBox;

class EditBoxDelegate {
  public:
    virtual ~EditBoxDelegate() = default;
    virtual void editBoxEditingDidBegin(EditBox&) {}
    virtual void editBoxEditingDidEnd(EditBox&) {}
    virtual void editBoxTextChanged(EditBox&, const std::string& /*text*/) {}
    virtual void editBoxReturn(EditBox&) {}
};

// TextInput hands the system's typed text to the one edit box that is being typed into. The window
// calls it; tests may as well.
class TextInput {
  public:
    enum class Key { Backspace, Delete, Left, Right, Home, End, Return, Escape };

    static TextInput& instance();
    void focus(EditBox* box);  // null ends typing
    EditBox* focused() const { return box_.get(); }

    void type(std::string_view utf8);
    void compose(std::string_view utf8);  // not yet decided text of an input method
    void press(Key key);

  private:
    Weak<EditBox> box_;
};

// EditBox is one line that the player types into, with a stretched background. Its text can be read
// at every moment. Registers itself at -128, swallowing; modal screens feed it by hand.
class EditBox : public Layer {
  public:
    EditBox(Size size, Ref<Scale9Sprite> background);
    static Ref<EditBox> create(Size size, Ref<Scale9Sprite> background) {
        return make<EditBox>(size, std::move(background));
    }
    ~EditBox() override;

    const std::string& text() const { return text_; }
    void setText(std::string_view text);
    void setPlaceholder(std::string_view text);
    void setPlaceholderColor(Color color);
    void setFontColor(Color color);
    void setFontSize(float size);
    void setMaxLength(int characters);  // characters, not bytes; 0 = no limit
    void setPassword(bool password);    // shows dots
    void setDelegate(Weak<EditBoxDelegate> delegate) { delegate_ = std::move(delegate); }
    bool isEnabled() const { return enabled_; }
    void setEnabled(bool enabled) { enabled_ = enabled; }
    Scale9Sprite* background() const { return background_.get(); }

    void startEditing();  // as a tap does
    void stopEditing();
    bool isEditing() const;

    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch* touch) override;
    void ccTouchMoved(Touch*) override {}
    void ccTouchEnded(Touch* touch) override;
    void ccTouchCancelled(Touch* touch) override;
    void onExit() override;

  private:
    friend class TextInput;
    void insert(std::string_view utf8);
    void showComposition(std::string_view utf8);
    void press(TextInput::Key key);
    void refresh();

    std::string text_;
    std::string composition_;
    std::string placeholder_;
    std::size_t cursor_ = 0;  // in bytes
    int maxLength_ = 0;
    bool password_ = false;
    bool enabled_ = true;
    Color fontColor_ = kBlack;
    Color placeholderColor_{128, 128, 128};
    Ref<Scale9Sprite> background_;
    Ref<Label> label_;
    Ref<Node> caret_;
    Weak<EditBoxDelegate> delegate_;
    Weak<Touch> touch_;
};

}  // namespace ink
