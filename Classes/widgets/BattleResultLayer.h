#pragma once

#include <string>
#include <vector>

#include "Classes/dispatch/Screen.h"
#include "engine/control_button.h"

namespace ZR {

// BattleResultLayer is the base of the screens that close a battle: an opaque panel, `m_pBgSprite`,
// that comes over the field perhaps with a fanfare, and buttons that lead on. It takes every touch.
class BattleResultLayer : public Screen {
  public:
    static constexpr TouchStyle kTouch{.afterOwnMenus = true};

    ~BattleResultLayer() override;

  protected:
    explicit BattleResultLayer(std::string fanfare = "");

    // Binds like a member; Initialization gives the button its size.
    void BindButton(const std::string& name, ink::Ref<ink::ControlButton>& button);
    void Initialization() override;

    // Shrinks the panel away, after which no button answers.
    void Close();
    // What the usual buttons do: click, close and post.
    void LeaveFor(EventId scene);
    void LeaveForWorldMap();
    // Tells of a new level, which has filled the stamina, and then of achievements.
    static void ShowNews();
    // The gauntlet's screen comes over this one, and starts its next floor on the same scene.
    static void ContinueGauntlet();

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};

  private:
    std::string m_Fanfare;
    std::vector<ink::Ref<ink::ControlButton>*> m_Buttons;
};

}  // namespace ZR
