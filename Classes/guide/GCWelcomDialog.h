#pragma once

#include <string_view>

#include "Classes/dispatch/Screen.h"
#include "engine/control_button.h"
#include "engine/label.h"

namespace ZR {

// GCWelcomDialog is a speaker's bubble that takes every touch and goes with the first one. The home
// city greets with it, and the new player's guide; the guide is told when it has gone.
class GCWelcomDialog : public Screen {
  public:
    ~GCWelcomDialog() override;

    void OnOpened(const EVENT& event) override;  // its argument is the text
    void setTextLabel(std::string_view text);
    void createArrow();                              // says "go on"; the guide's bubbles have it
    void createCenterButton(std::string_view text);  // then only a tap on that closes it
    bool ccTouchBegan(ink::Touch* touch) override;

  protected:
    void Initialization() override;

  private:
    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Label> m_pTextLabel{Bind(), "m_pTextLabel"};
    ink::Bound<ink::Node> m_pPoint{Bind(), "m_pPoint"};                // where the arrow jumps
    ink::Bound<ink::Node> m_pControlPoint{Bind(), "m_pControlPoint"};  // where the button stands
    ink::Ref<ink::ControlButton> m_pCenterButton;
};

// A bubble with this text, to be put on a scene; null when its layout can't be read.
ink::Ref<GCWelcomDialog> getWelcomDialog(std::string_view text, std::string_view buttonText = "",
                                         bool withButton = false);

}  // namespace ZR
