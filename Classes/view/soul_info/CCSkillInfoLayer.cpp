#include "Classes/Common/LabelTools.h"
#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/widgets/SoulSheet.h"

namespace ZR {

namespace {

// CCSkillInfoLayer explains a skill whose icon was tapped on a soul's sheet.
class CCSkillInfoLayer : public Screen {
  public:
    CCSkillInfoLayer() {
        Bind().member("m_pBgSprite", m_pBgSprite);
        Bind().member("m_pSkillSprite", m_pSkillSprite);
        Bind().member("m_pTitleLable", m_pTitleLable);
        Bind().member("m_pSkillDescrptionLable", m_pSkillDescrptionLable);
        Bind().member("m_pMenuClose", m_pMenuClose);
        BindClose("OnMenuItemCloseClicked", m_pBgSprite);
    }

  private:
    void Initialization() override {
        Tools::ScaleFonts(*this);
        m_Touches.Add(m_pMenuClose);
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

    ink::Ref<ink::Sprite> m_pBgSprite;
    ink::Ref<ink::Sprite> m_pSkillSprite;
    ink::Ref<ink::Label> m_pTitleLable;
    ink::Ref<ink::Label> m_pSkillDescrptionLable;
    ink::Ref<ink::Menu> m_pMenuClose;
};

const bool registered =
    RegisterScreen<CCSkillInfoLayer>({.name = "CCSkillInfoLayer", .touch = {.priority = -257}});

}  // namespace

}  // namespace ZR
