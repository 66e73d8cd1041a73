#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/widgets/SoulSheet.h"
#include "engine/label.h"

namespace ZR {

namespace {

// CCSkillInfoLayer explains a skill whose icon was tapped on a soul's sheet.
class CCSkillInfoLayer : public Screen {
  public:
    CCSkillInfoLayer() { BindClose("OnMenuItemCloseClicked", m_pBgSprite); }

  private:
    void Initialization() override {
        ChangeSkillState(Game().m_SkillInfoId);
        Tools::RunLayerShowUpAction(m_pBgSprite.get());
    }

    void ChangeSkillState(int skill) {
        const std::string name = Tools::GetSkillNameByDefID(skill);
        if (name.empty()) return;
        m_pTitleLable->setText(name);
        m_pSkillDescrptionLable->setText(Tools::GetSkillDesByDefID(skill));
        const std::string picture = GetSkillPicture(skill);
        if (!picture.empty()) m_pSkillSprite->setPicture(picture);
    }

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Sprite> m_pSkillSprite{Bind(), "m_pSkillSprite"};
    ink::Bound<ink::Label> m_pTitleLable{Bind(), "m_pTitleLable"};
    ink::Bound<ink::Label> m_pSkillDescrptionLable{Bind(), "m_pSkillDescrptionLable"};
    ink::Bound<ink::Menu> m_pMenuClose{Bind(), "m_pMenuClose"};
};

const bool registered = RegisterScreen<CCSkillInfoLayer>(
    {.name = "CCSkillInfoLayer", .touch = {.priority = TOUCH_DIALOG}});

}  // namespace

}  // namespace ZR
