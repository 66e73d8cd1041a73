#include "Classes/widgets/TextFieldTTFDefaultTest.h"

#include "engine/director.h"

namespace ZR {

void TextFieldTTFDefaultTest::onEnter() {
    KeyboardNotificationLayer::onEnter();
    if (m_pInputField) return;
    m_pInputField = ink::TextField::create("input here", "Thonburi", 12);
    addChild(m_pInputField);
    SetInputPosition(ink::Director::instance().winSize().at({0.5f, 0.5f}));
}

void TextFieldTTFDefaultTest::OnClickTrackNode(bool isOnField) {
    isOnField ? m_pInputField->attachToKeyboard() : m_pInputField->detachFromKeyboard();
}

}  // namespace ZR
