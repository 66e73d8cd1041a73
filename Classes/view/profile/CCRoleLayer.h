#pragma once

#include <map>
#include <string>
#include <string_view>

#include "Classes/dispatch/Screen.h"
#include "engine/label.h"

namespace ZR {

// CCRoleLayer is the profile panel: the player's figures, purse, strength and collection, asked
// from the server anew each time. It stays hidden until they are there. The top menu bar opens it.
class CCRoleLayer : public Screen {
  public:
    CCRoleLayer();

    void UpdateUserInfo(const std::string& text);
    void updatePlayPhy();  // a purchase or a payment has changed stamina, gold or VIP level

  private:
    void Initialization() override;
    void RequestUserInfo();
    void UpdateLayer();
    void drawTTF();
    void AddPortrait();

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    std::map<std::string_view, ink::Ref<ink::Label>> m_Labels;  // by their names in the layout
    ink::Bound<ink::Sprite> m_pExperienceBar{Bind(), "m_pExperienceBar"};
    ink::Bound<ink::Sprite> m_pPhysicalBar{Bind(), "m_pPhysicalBar"};
    ink::Bound<ink::Sprite> m_pWeaponsBar{Bind(), "m_pWeaponsBar"};
    ink::Bound<ink::Sprite> m_pStoneBar{Bind(), "m_pStoneBar"};
    ink::Ref<ink::ProgressBar> m_pPhysicalTimer;
};

}  // namespace ZR
