#pragma once

#include <array>
#include <string>

#include "Classes/dispatch/Screen.h"
#include "engine/edit_box.h"
#include "engine/menu.h"

namespace ZR {

// CCSelectRoleLayer is where a new player picks one of six portraits and a name, and so gets a role
// on the game server. The intro follows.
class CCSelectRoleLayer : public Screen {
  public:
    CCSelectRoleLayer();

    void OnTipClosed() override;
    void UpdateSelectRoleInfo(const std::string& reply);

  protected:
    void Initialization() override;

  private:
    static constexpr int kRoles = 6;  // three men, three women

    void AddRoleNameInput();
    void ShowMenuItem(int role);
    void ShowRandomName(int sex);
    bool CheckRoleName();
    void ShowRoleNameTip();
    void CloseRoleNameTip();
    void CancleRoleNameTip();
    void OKRoleNameTip();
    void ShowTip(const std::string& text);
    void EnterStory();

    void OnPortraitClicked(int role);
    void OnMenuItemGoClicked();
    void OnMenuItemBackClicked();
    void OnMenuItemChangeNameClicked();

    // A portrait's button has two looks. The mark lies on those that aren't chosen.
    struct Portrait {
        ink::Ref<ink::Menu> menu;
        ink::Ref<ink::MenuItem> normal;
        ink::Ref<ink::MenuItem> selected;
        ink::Ref<ink::Sprite> flag;
    };

    int m_RoleIndex = 3;
    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Sprite> m_pBigSprite{Bind(), "m_pBigSprite"};
    ink::Bound<ink::Menu> m_pMenuBack{Bind(), "m_pMenuBack"};
    std::array<Portrait, kRoles> m_Portraits;
    ink::Ref<ink::EditBox> m_pRoleNameInput;
};

}  // namespace ZR
