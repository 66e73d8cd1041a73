#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/label.h"
#include "engine/sprite.h"

namespace ink {

class TextField;

// KeyboardListener hears when typing begins and ends. The desktop's keyboard covers nothing, so the
// rectangle that it gets is a line at the window's lower edge.
class KeyboardListener {
  public:
    virtual ~KeyboardListener() = default;
    virtual void keyboardWillShow(const Rect& /*endRect*/) {}
    virtual void keyboardWillHide(const Rect& /*endRect*/) {}
};

// TextInput hands the system's typed text to the one field that is being typed into. The window
// calls it; tests may as well.
class TextInput {
  public:
    enum class Key { Backspace, Delete, Left, Right, Home, End, Return, Escape };

    static TextInput& instance();
    TextField* focused() const { return field_.get(); }
    void addListener(Weak<KeyboardListener> listener) { listeners_.push_back(std::move(listener)); }

    void type(std::string_view utf8);
    void compose(std::string_view utf8);  // not yet decided text of an input method
    void press(Key key);

  private:
    friend class TextField;
    void focus(TextField* field);  // null ends typing

    Weak<TextField> field_;
    std::vector<Weak<KeyboardListener>> listeners_;
};

// TextFieldDelegate is asked before a field changes by typing, and told afterwards.
class TextFieldDelegate {
  public:
    virtual ~TextFieldDelegate() = default;
    virtual bool fieldMayAttach(TextField&) { return true; }
    virtual bool fieldMayDetach(TextField&) { return true; }
    virtual bool fieldMayInsert(TextField&, std::string_view /*text*/) { return true; }
    virtual bool fieldMayErase(TextField&, std::string_view /*text*/) { return true; }
    virtual void fieldAttached(TextField&) {}
    virtual void fieldDetached(TextField&) {}
    virtual void fieldChanged(TextField&) {}
    virtual void fieldReturned(TextField&) {}
};

// TextField is text that can be typed into: one line, or broken to the width of its box. It takes
// no touches itself; whoever shows it attaches it to the keyboard. Its text can be read at every
// moment. Anchored at its centre.
class TextField : public ClipNode {
  public:
    TextField(std::string_view placeholder, std::string_view fontName, float fontSize);
    static Ref<TextField> create(std::string_view placeholder, std::string_view fontName,
                                 float fontSize) {
        return make<TextField>(placeholder, fontName, fontSize);
    }

    const std::string& text() const { return text_; }
    void setText(std::string_view text);
    const std::string& placeholder() const { return placeholder_; }
    void setPlaceholder(std::string_view text);
    void setPlaceholderColor(Color color);
    void setColor(Color color) override;  // the text's
    void setOpacity(std::uint8_t opacity) override;
    void setFontSize(float size);
    // A side below one point is free: the field is then as large as its text.
    void setDimensions(Size size);
    void setHorizontalAlignment(HAlign alignment);
    void setVerticalAlignment(VAlign alignment);
    // One line follows the caret instead of being broken.
    void setSingleLine(bool single);
    void setMaxLength(int characters);  // characters, not bytes; 0 = no limit
    void setPassword(bool password);    // shows dots
    void setDelegate(Weak<TextFieldDelegate> delegate) { delegate_ = std::move(delegate); }

    // Takes the keyboard and gives it back. False when the delegate refuses.
    bool attachToKeyboard();
    bool detachFromKeyboard();
    bool isAttached() const { return TextInput::instance().focused() == this; }

    void onExit() override;

  private:
    friend class TextInput;
    void insert(std::string_view utf8);
    void compose(std::string_view utf8);
    void press(TextInput::Key key);
    void erase(std::size_t from, std::size_t to);
    void letGo();
    void tell(void (TextFieldDelegate::*what)(TextField&));

    std::string masked(std::string_view text) const;
    std::string limited(std::string_view text, std::size_t present) const;
    void refresh();
    Size textSize() const;
    Point caretPlace(const std::string& untilCaret) const;
    Point textPlace(Point caret) const;
    void blink(float);

    std::string text_;
    std::string composition_;
    std::string placeholder_;
    std::size_t cursor_ = 0;  // in bytes
    int maxLength_ = 0;
    bool password_ = false;
    bool singleLine_ = false;
    Size dimensions_;
    Color placeholderColor_{128, 128, 128};
    Ref<Label> label_;
    Ref<Node> caret_;
    Ref<Node> underline_;
    Weak<TextFieldDelegate> delegate_;
};

}  // namespace ink
