/*
 * Moves a text field between a resting and a raised place, sorts taps into those on the field and
 * those off it, and delivers the text when the keyboard hides. SetInputPosition comes first: it
 * fixes the resting place and the rectangle that ccTouchEnded tests before it calls the subclass.
 * InitialTextInput derives both places from a label.
 */
#include "Classes/widgets/KeyboardNotificationLayer.h"

#include <utility>

#include "Classes/Common/SpriteTools.h"
#include "Classes/dispatch/Screen.h"
#include "Classes/dispatch/TouchForwarder.h"
#include "engine/director.h"

namespace ZR {

namespace {

constexpr ink::Point kLift{0, 50};
constexpr float kLongestTap = 5;

}  // namespace

KeyboardNotificationLayer::KeyboardNotificationLayer() {
    setTouchEnabled(true);
}

void KeyboardNotificationLayer::SetInputPosition(ink::Point place) {
    m_InputBottomPos = place + kLift;
    MoveInputButtom();
    // Measured after the move, so that it is the rectangle of the field at rest. MoveInputTop
    // leaves it unchanged.
    if (m_pInputField) m_InputRect = Tools::GetNodeSpaceRect(*m_pInputField, {0.5f, 0.5f});
}

void KeyboardNotificationLayer::MoveInputTop() {
    if (m_pInputField) m_pInputField->setPosition(m_InputTopPos);
}

void KeyboardNotificationLayer::MoveInputButtom() {
    if (m_pInputField) m_pInputField->setPosition(m_InputBottomPos);
}

void KeyboardNotificationLayer::SetInputTextHorizontalAlignment(ink::HAlign alignment) {
    if (m_pInputField) m_pInputField->setHorizontalAlignment(alignment);
}

void KeyboardNotificationLayer::SetInputTextVerticalAlignment(ink::VAlign alignment) {
    if (m_pInputField) m_pInputField->setVerticalAlignment(alignment);
}

void KeyboardNotificationLayer::SetInputTextTip(std::string_view text) {
    if (m_pInputField) m_pInputField->setPlaceholder(text);
}

void KeyboardNotificationLayer::onEnter() {
    ink::Layer::onEnter();
    // A layer can enter more than once; the flag lets only the first time add the listener, so one
    // hiding of the keyboard isn't reported twice.
    if (!std::exchange(m_IsListening, true))
        ink::TextInput::instance().addListener(ink::Weak<ink::KeyboardListener>(this));
}

void KeyboardNotificationLayer::registerWithTouchDispatcher() {
    ink::TouchDispatcher::instance().add(this, TOUCH_TYPING, false);
}

void KeyboardNotificationLayer::ccTouchEnded(ink::Touch* touch) {
    // A touch that has strayed too far is reported neither as on the field nor as off it.
    if (!m_pInputField || HasStrayed(*touch, kLongestTap)) return;
    OnClickTrackNode(m_InputRect.contains(fromWindow(touch->location())));
}

void KeyboardNotificationLayer::keyboardWillHide(const ink::Rect&) {
    if (!m_pInputField) return;
    MoveInputButtom();
    // The handler has to get the text before the field is emptied. The tip goes too, so it must be
    // set again for the next input.
    m_pHandler(m_pInputField->text());
    m_pInputField->setText("");
    m_pInputField->setPlaceholder("");
}

void InitialTextInput(KeyboardNotificationLayer& input, const ink::Label& label,
                      const ink::Node& panel) {
    // The label's position counts from the panel's corner. A label at (120, 80) in a panel at
    // (100, 200) gives (220, 280), and with the lift the field rests at (220, 330).
    const ink::Point place = label.position() + panel.boundingBox().origin;
    input.SetInputPosition(place);
    input.SetInputTextHorizontalAlignment(label.horizontalAlignment());
    input.SetInputTextVerticalAlignment(label.verticalAlignment());
    const float middle = ink::Director::instance().winSize().height / 2;
    // Raised, the field keeps its x and stands one label height above the window's middle: 480 +
    // 30 = 510 in a window 960 high.
    input.SetInputTopPostion({place.x, middle + label.contentSize().height});
}

}  // namespace ZR
