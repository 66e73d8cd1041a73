#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/StringUtil.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/kernel/Variables.h"
#include "Classes/records/ReadRecord.h"
#include "Classes/records/WeaponInfo.h"
#include "Classes/view/library/CCMagicLibraryLayer.h"
#include "Classes/widgets/BrightCopy.h"
#include "Classes/widgets/WeaponCard.h"
#include "engine/label.h"
#include "engine/menu.h"

namespace ZR {

namespace {

// 17 for "soulEquipmentName_17"; 0 without such an ending.
int WeaponOfKey(const std::string& key) {
    const std::vector<int> numbers = StringUtil::SplitNumbers(key);
    return numbers.size() > 1 ? numbers[1] : 0;
}

// CCWeaponIntroLayer is the card of a weapon that was tapped in the library, in the grade of the
// page beneath it. It only shows.
class CCWeaponIntroLayer : public Screen {
  public:
    CCWeaponIntroLayer();
    void UpdateWeaponInfo(const std::string& text);

  private:
    void Initialization() override;
    void UpdateLayer(const ShowWeaponInfo& weapon);

    int m_Grade = 1;

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Menu> m_pCloseMenu{Bind(), "m_pCloseMenu"};
    ink::Bound<ink::Label> m_pTitleTTF{Bind(), "m_pTitleTTF"};

    ink::Bound<ink::Sprite> m_pWeaponBg{Bind(), "m_pWeaponBg"};  // the card, and what stands on it
    ink::Bound<ink::Sprite> m_pWeaponSprite{Bind(), "m_pWeaponSprite"};
    ink::Bound<ink::Label> m_pWeaponName{Bind(), "m_pWeaponName"};
    ink::Bound<ink::Label> m_pWeaponRoleName{Bind(), "m_pWeaponRoleName"};
    ink::Bound<ink::Label> m_pAttackNumber{Bind(), "m_pAttackNumber"};
    ink::Bound<ink::Label> m_pDeffenceNumber{Bind(), "m_pDeffenceNumber"};

    // The heading of the two values.
    ink::Bound<ink::Label> m_pWeaponIntro{Bind(), "m_pWeaponIntro"};
    ink::Bound<ink::Label> m_pWeaponIntroTTF{Bind(), "m_pWeaponIntroTTF"};
    ink::Bound<ink::Label> m_pWeaponIntroTTF1{Bind(), "m_pWeaponIntroTTF1"};
    ink::Bound<ink::Label> m_pWeaponFrom{Bind(), "m_pWeaponFrom"};  // and that of the description
    ink::Bound<ink::Label> m_pWeaponFromLable{Bind(), "m_pWeaponFromLable"};
};

const bool registered = RegisterScreen<CCWeaponIntroLayer>({
    .name = "CCWeaponIntroLayer",
    .touch = {.priority = TOUCH_OVER_SCREEN},
    .replies = {{PACK_WEAPON_INFO, &CCWeaponIntroLayer::UpdateWeaponInfo}},
    .replacesOlder = true,
});

CCWeaponIntroLayer::CCWeaponIntroLayer() {
    Bind().menuItem("OnMenuItemCancel", {this, WithClick([this] { removeFromParent(); })});
    Bind().menuItem("OnMenuItemClose", {this, &CCWeaponIntroLayer::CloseAtOnce});
}

void CCWeaponIntroLayer::Initialization() {
    AddBrightCopy(*m_pTitleTTF, ink::kYellow);

    if (const auto* library = KGlobalObject::Live<CCMagicLibraryLayer>())
        m_Grade = library->GetGradeNumber();
    DressWeaponCard(*m_pWeaponBg, m_Grade);

    const int weapon = GetVariable("whichWeapon", 0);
    ServerRequest(PACK_WEAPON_INFO, LookUp("getShenBingKuEquipmentDetailInfo"))
        .Add("soulEquipmentDefId", weapon)
        .Add("stars", m_Grade)
        .User()
        .WithGuideStep()
        .Send();
}

void CCWeaponIntroLayer::UpdateWeaponInfo(const std::string& text) {
    const ServerReply reply(text);
    if (!reply.Accept() || !reply.Data()) {
        if (!reply.IsReadable()) removeFromParent();
        return;
    }
    ShowWeaponInfo& weapon = Game().m_pShowWeaponInfo.Make();
    const bool isRead =
        ReadRecord(reply.Data(), weapon,
                   {{"attack", &ShowWeaponInfo::m_Attack},
                    {"defense", &ShowWeaponInfo::m_Defense},
                    {"type", &ShowWeaponInfo::m_Type},
                    {"soulEquipmentName", &ShowWeaponInfo::m_SoulEquipmentName},
                    {"soulName", &ShowWeaponInfo::m_SoulName},
                    {"soulEquipmentDescription", &ShowWeaponInfo::m_SoulEquipmentDescription}});
    if (isRead) UpdateLayer(weapon);
}

void CCWeaponIntroLayer::UpdateLayer(const ShowWeaponInfo& weapon) {
    const std::string attack = std::to_string(weapon.m_Attack);
    const std::string defense = std::to_string(weapon.m_Defense);
    m_pAttackNumber->setText(attack);
    m_pDeffenceNumber->setText(defense);
    m_pWeaponIntroTTF->setText("攻击：" + attack);
    m_pWeaponIntroTTF1->setText("防御：" + defense);
    m_pWeaponRoleName->setText(
        StringUtil::InsertLinefeedToText(Tools::GetWuhunNameByKey(weapon.m_SoulName)));
    m_pWeaponName->setText(Tools::GetEquipmentNameByKey(weapon.m_SoulEquipmentName));
    m_pWeaponFromLable->setText(Tools::GetEquipmentDesByKey(weapon.m_SoulEquipmentDescription));
    m_pWeaponSprite->setPicture(
        Tools::GetEquipmentCardImageNameByDefID(WeaponOfKey(weapon.m_SoulEquipmentName)));
    AddGradeStars(*m_pWeaponBg, m_Grade, m_pWeaponBg->contentSize().at({0.9f, 0.14f}));
}

}  // namespace

}  // namespace ZR
