#pragma once

#include "Classes/dispatch/Screen.h"
#include "engine/label.h"
#include "engine/menu.h"

namespace ZR {

// CCVideoLayer tells the beginning of the story to a new player, in the place of a phone's video.
// It ends by itself after some seconds, or with a tap on its button, and reports either way.
class CCVideoLayer : public Screen {
  public:
    CCVideoLayer();

  private:
    void Initialization() override;
    void TellNextLine(float = 0);
    void OnMenuItemSkipClicked();

    ink::Bound<ink::Sprite> m_pScenery{Bind(), "m_pScenery"};
    ink::Bound<ink::Label> m_pLine{Bind(), "m_pLine"};
    ink::Bound<ink::Menu> m_pMenuSkip{Bind(), "m_pMenuSkip"};
    std::size_t m_Told = 0;
};

}  // namespace ZR
