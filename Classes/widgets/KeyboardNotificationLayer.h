#pragma once

#include <string>
#include <string_view>

#include "engine/callback.h"
#include "engine/layer.h"
#include "engine/text_field.h"

namespace ZR {

// KeyboardNotificationLayer is the base of layers around one text field: it tells whether a tap has
// hit the field, and hands over what was typed when typing ends. A subclass makes the field and
// decides what a tap does. No screen places one at present; they use edit boxes.
class KeyboardNotificationLayer : public ink::Layer, public ink::KeyboardListener {
  public:
    KeyboardNotificationLayer();

    virtual std::string Subtitle() const = 0;
    virtual void OnClickTrackNode(bool isOnField) = 0;

    // The field stands, and rests, 50 points above this place.
    void SetInputPosition(ink::Point place);
    void SetInputTopPostion(ink::Point place) { m_InputTopPos = place; }  // clear of a keyboard
    void SetInputButtomPostion(ink::Point place) { m_InputBottomPos = place; }
    void MoveInputTop();
    void MoveInputButtom();
    void SetInputTextHorizontalAlignment(ink::HAlign alignment);
    void SetInputTextVerticalAlignment(ink::VAlign alignment);
    void SetInputTextTip(std::string_view text);
    void SetFunctionHandler(ink::Callback<std::string> handler) { m_pHandler = std::move(handler); }

    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(ink::Touch*) override { return true; }
    void ccTouchEnded(ink::Touch* touch) override;
    void keyboardWillHide(const ink::Rect&) override;
    void onEnter() override;

  protected:
    ink::Ref<ink::TextField> m_pInputField;  // a child; without one nothing happens

  private:
    ink::Point m_InputTopPos;
    ink::Point m_InputBottomPos;
    ink::Rect m_InputRect;
    ink::Callback<std::string> m_pHandler;
    bool m_IsListening = false;
};

// Lines an input up with a label of a dialog's panel. Input and panel have the same parent.
void InitialTextInput(KeyboardNotificationLayer& input, const ink::Label& label,
                      const ink::Node& panel);

}  // namespace ZR
