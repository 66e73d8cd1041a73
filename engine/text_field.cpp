#include "engine/text_field.h"

#include <SDL.h>

#include <algorithm>

#include "engine/director.h"
#include "engine/layer.h"
#include "engine/text.h"
#include "engine/utf8.h"

namespace ink {

namespace {

constexpr float kBlink = 0.5f;
constexpr float kCaretWidth = 2;

// The bytes of a UTF-8 character after its first.
bool isInner(char byte) {
    return (static_cast<unsigned char>(byte) & 0xC0) == 0x80;
}

std::size_t characters(std::string_view text) {
    return static_cast<std::size_t>(
        std::count_if(text.begin(), text.end(), [](char byte) { return !isInner(byte); }));
}

std::size_t before(const std::string& text, std::size_t at) {
    if (at > 0) --at;
    while (at > 0 && isInner(text[at]))
        --at;
    return at;
}

std::size_t after(const std::string& text, std::size_t at) {
    if (at < text.size()) ++at;
    while (at < text.size() && isInner(text[at]))
        ++at;
    return at;
}

// Where the input method shows its candidates.
void tellSystemWhere(const Rect& inWindow) {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
    const Director& director = Director::instance();
    const Rect pixels = director.pointsToPixels().apply(inWindow);
    const SDL_Rect rect{static_cast<int>(pixels.left()),
                        static_cast<int>(director.windowPixels().height - pixels.top()),
                        static_cast<int>(pixels.size.width), static_cast<int>(pixels.size.height)};
    SDL_SetTextInputRect(&rect);
}

}  // namespace

// --- TextInput ----------------------------------------------------------------------------------

TextInput& TextInput::instance() {
    static TextInput input;
    return input;
}

void TextInput::focus(TextField* field) {
    field_ = field;
    if (SDL_WasInit(SDL_INIT_VIDEO)) field ? SDL_StartTextInput() : SDL_StopTextInput();
    const Rect keyboard(0, 0, Director::instance().winSize().width, 0);
    std::erase_if(listeners_, [](const auto& listener) { return !listener; });
    const auto listeners = listeners_;
    for (const Weak<KeyboardListener>& listener : listeners) {
        const Ref<Object> held = listener.lock();
        if (!listener) continue;
        field ? listener->keyboardWillShow(keyboard) : listener->keyboardWillHide(keyboard);
    }
}

void TextInput::type(std::string_view utf8) {
    if (const Ref<TextField> field = field_.get()) field->insert(utf8);
}

void TextInput::compose(std::string_view utf8) {
    if (const Ref<TextField> field = field_.get()) field->compose(utf8);
}

void TextInput::press(Key key) {
    if (const Ref<TextField> field = field_.get()) field->press(key);
}

// --- TextField: properties ----------------------------------------------------------------------

TextField::TextField(std::string_view placeholder, std::string_view fontName, float fontSize)
    : placeholder_(placeholder),
      label_(Label::create({}, fontName, fontSize)),
      caret_(ColorLayer::create(kWhite, 255)),
      underline_(ColorLayer::create(kWhite, 160)) {
    setAnchor({0.5f, 0.5f});
    label_->setAnchor({0, 0});
    caret_->setVisible(false);
    addChild(label_);
    addChild(caret_);
    addChild(underline_);
    refresh();
}

void TextField::setText(std::string_view text) {
    text_ = limited(text, 0);
    cursor_ = text_.size();
    refresh();
}

void TextField::setPlaceholder(std::string_view text) {
    placeholder_ = text;
    refresh();
}

void TextField::setPlaceholderColor(Color color) {
    placeholderColor_ = color;
    refresh();
}

void TextField::setColor(Color color) {
    ClipNode::setColor(color);
    refresh();
}

void TextField::setOpacity(std::uint8_t opacity) {
    ClipNode::setOpacity(opacity);
    label_->setOpacity(opacity);
}

void TextField::setFontSize(float size) {
    label_->setFontSize(size);
    refresh();
}

void TextField::setDimensions(Size size) {
    dimensions_ = size;
    refresh();
}

void TextField::setHorizontalAlignment(HAlign alignment) {
    label_->setHorizontalAlignment(alignment);
    refresh();
}

void TextField::setVerticalAlignment(VAlign alignment) {
    label_->setVerticalAlignment(alignment);
    refresh();
}

void TextField::setSingleLine(bool single) {
    singleLine_ = single;
    refresh();
}

void TextField::setMaxLength(int characters) {
    maxLength_ = characters;
}

void TextField::setPassword(bool password) {
    password_ = password;
    refresh();
}

// --- TextField: typing --------------------------------------------------------------------------

void TextField::tell(void (TextFieldDelegate::*what)(TextField&)) {
    const Ref<Object> held = delegate_.lock();
    if (delegate_) (delegate_.get()->*what)(*this);
}

bool TextField::attachToKeyboard() {
    if (isAttached()) return true;
    const Ref<TextField> self(this);
    const Ref<Object> held = delegate_.lock();
    if (delegate_ && !delegate_->fieldMayAttach(*this)) return false;
    TextInput& input = TextInput::instance();
    if (input.focused() && !input.focused()->detachFromKeyboard()) return false;
    input.focus(this);
    cursor_ = text_.size();
    caret_->setVisible(true);
    schedule(&TextField::blink, kBlink);
    refresh();
    tell(&TextFieldDelegate::fieldAttached);
    return true;
}

bool TextField::detachFromKeyboard() {
    if (!isAttached()) return true;
    const Ref<Object> held = delegate_.lock();
    if (delegate_ && !delegate_->fieldMayDetach(*this)) return false;
    letGo();
    return true;
}

void TextField::letGo() {
    const Ref<TextField> self(this);
    TextInput::instance().focus(nullptr);
    composition_.clear();
    caret_->setVisible(false);
    unschedule(&TextField::blink);
    refresh();
    tell(&TextFieldDelegate::fieldDetached);
}

void TextField::onExit() {
    if (isAttached()) letGo();
    ClipNode::onExit();
}

// As much of the text as still fits beside `present` characters, in one line if need be. A letter
// that the font lacks would only show as a box.
std::string TextField::limited(std::string_view text, std::size_t present) const {
    const std::size_t most = maxLength_ > 0 ? static_cast<std::size_t>(maxLength_) : text.npos;
    std::string kept;
    while (!text.empty() && present + characters(kept) < most) {
        const std::string_view rest = text;
        const char32_t letter = takeCharacter(text);
        const bool isTaken =
            letter == '\n' ? !singleLine_ : letter >= ' ' && label_->font().has(letter);
        if (isTaken) kept += rest.substr(0, rest.size() - text.size());
    }
    return kept;
}

void TextField::insert(std::string_view utf8) {
    composition_.clear();
    const std::string fitting = limited(utf8, characters(text_));
    const Ref<Object> held = delegate_.lock();
    if (fitting.empty() || (delegate_ && !delegate_->fieldMayInsert(*this, fitting))) {
        return refresh();
    }
    text_.insert(cursor_, fitting);
    cursor_ += fitting.size();
    refresh();
    tell(&TextFieldDelegate::fieldChanged);
}

void TextField::compose(std::string_view utf8) {
    composition_ = utf8;
    refresh();
}

void TextField::erase(std::size_t from, std::size_t to) {
    if (from == to) return;
    const Ref<Object> held = delegate_.lock();
    if (delegate_ && !delegate_->fieldMayErase(*this, text_.substr(from, to - from))) return;
    text_.erase(from, to - from);
    cursor_ = from;
    refresh();
    tell(&TextFieldDelegate::fieldChanged);
}

void TextField::press(TextInput::Key key) {
    using Key = TextInput::Key;
    if (!composition_.empty()) return;  // the input method's own keys
    switch (key) {
        case Key::Backspace:
            return erase(before(text_, cursor_), cursor_);
        case Key::Delete:
            return erase(cursor_, after(text_, cursor_));
        case Key::Left:
            cursor_ = before(text_, cursor_);
            break;
        case Key::Right:
            cursor_ = after(text_, cursor_);
            break;
        case Key::Home:
            cursor_ = 0;
            break;
        case Key::End:
            cursor_ = text_.size();
            break;
        case Key::Escape:
            detachFromKeyboard();
            return;
        case Key::Return:
            if (detachFromKeyboard()) tell(&TextFieldDelegate::fieldReturned);
            return;
    }
    refresh();
}

// --- TextField: looks ---------------------------------------------------------------------------

std::string TextField::masked(std::string_view text) const {
    if (!password_) return std::string(text);
    std::string dots;
    for (std::size_t i = characters(text); i > 0; --i)
        dots += "●";
    return dots;
}

void TextField::refresh() {
    const std::string before = masked(text_.substr(0, cursor_));
    const std::string composed = masked(composition_);
    const std::string shown = before + composed + masked(text_.substr(cursor_));
    label_->setDimensions({singleLine_ ? 0 : dimensions_.width, 0});
    label_->setText(shown.empty() ? placeholder_ : shown);
    label_->setColor(shown.empty() ? placeholderColor_ : color());

    const Size text = textSize();
    setContentSize({dimensions_.width < 1 ? text.width + kCaretWidth : dimensions_.width,
                    dimensions_.height < 1 ? text.height : dimensions_.height});
    const Point caret = caretPlace(before + composed);
    const Point place = textPlace(caret);
    label_->setPosition(place);

    caret_->setColor(color());
    caret_->setContentSize({kCaretWidth, label_->font().lineHeight()});
    caret_->setPosition(place + caret);
    // What the input method has not decided yet is underlined, as far as it stands on this line.
    const Point begin = caretPlace(before);
    const float from = begin.y == caret.y ? begin.x : 0;
    underline_->setColor(color());
    underline_->setContentSize({composed.empty() ? 0 : caret.x - from, 1});
    underline_->setPosition(place + Point{from, caret.y});
    if (isAttached()) {
        tellSystemWhere(toWindow().apply(Rect(caret_->position(), caret_->contentSize())));
    }
}

// Without a text it is still a line high, for the caret.
Size TextField::textSize() const {
    const Size text = label_->contentSize();
    return {text.width, std::max(text.height, label_->font().lineHeight())};
}

// Where the text stands in the field: as it is aligned, or moved so far that the caret is seen.
Point TextField::textPlace(Point caret) const {
    const Size text = textSize();
    const Size room{contentSize().width - text.width, contentSize().height - text.height};
    const float right = static_cast<float>(label_->horizontalAlignment()) / 2;  // 0, 0.5, 1
    const float top = 1 - static_cast<float>(label_->verticalAlignment()) / 2;
    Point place{std::max(room.width * right, 0.0f), room.height * top};
    place.x -= std::max(place.x + caret.x + kCaretWidth - contentSize().width, 0.0f);
    if (room.height < 0) place.y = std::max(-caret.y, room.height);
    return place;
}

// The caret's lower end in the label, behind the given part of its text.
Point TextField::caretPlace(const std::string& untilCaret) const {
    Font& font = label_->font();
    // A letter more shows where the next one would stand.
    const PlacedText text = layOutText(font, untilCaret + "|", label_->dimensions(),
                                       label_->horizontalAlignment(), VAlign::Top);
    const Point pen = text.letters.back().pen;
    const float above = text.size.height - pen.y - font.ascent();
    return {pen.x, textSize().height - above - font.lineHeight()};
}

void TextField::blink(float) {
    caret_->setVisible(!caret_->isVisible());
    refresh();  // the window may have another size, and the candidates another place
}

}  // namespace ink
