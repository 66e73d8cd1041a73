#include "Classes/Common/LabelTools.h"
#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/kernel/Variables.h"
#include "Classes/records/PromptKinds.h"
#include "Classes/widgets/BrightCopy.h"
#include "Classes/widgets/SoulSheet.h"

namespace ZR {

namespace {

// CCSoulInfoLayer shows one soul in full: one of the player's, or a kind of soul as it begins. Over
// the inn it also offers to recruit the guest or to give him up.
class CCSoulInfoLayer : public Screen {
  public:
    CCSoulInfoLayer();
    void UpdateDetailSoulInfo(const std::string& text);

  private:
    void Initialization() override;
    void RequestDetailSoulInfo();
    void OnControlButtonChargeClicked();
    void OnControlButtonGiveUpClicked();
    void Leave() { ClosePanel(m_pBgSprite.get(), PlayClick); }

    SoulSheet m_Sheet{*this, Bind()};
    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Label> m_pTitleLable{Bind(), "m_pTitleLable"};
    ink::Bound<ink::Label> m_pNameLable{Bind(), "m_pNameLable"};
    ink::Bound<ink::Label> m_pSoulInfoLable{Bind(), "m_pSoulInfoLable"};
    ink::Bound<ink::Sprite> m_pWeaponSprite{Bind(), "m_pWeaponSprite"};
    ink::Bound<ink::Menu> m_pMenuClose{Bind(), "m_pMenuClose"};
    ink::Bound<ink::ControlButton> m_pControlButtonCancle{Bind(), "m_pControlButtonCancle"};
    ink::Bound<ink::ControlButton> m_pControlButtonCharge{Bind(), "m_pControlButtonCharge"};
    ink::Bound<ink::ControlButton> m_pControlButtonGiveUp{Bind(), "m_pControlButtonGiveUp"};
    int m_SrcType = -1;
};

CCSoulInfoLayer::CCSoulInfoLayer() {
    BindClose("OnMenuItemCloseClicked", m_pBgSprite);
    Bind().control("OnControlButtonCancleClicked", {this, &CCSoulInfoLayer::Leave});
    Bind().control("OnControlButtonChargeClicked",
                   {this, &CCSoulInfoLayer::OnControlButtonChargeClicked});
    Bind().control("OnControlButtonGiveUpClicked",
                   {this, &CCSoulInfoLayer::OnControlButtonGiveUpClicked});
}

void CCSoulInfoLayer::Initialization() {
    AddBrightCopy(*m_pTitleLable, ink::kYellow);
    for (const auto& button :
         {m_pControlButtonCancle, m_pControlButtonCharge, m_pControlButtonGiveUp})
        Tools::FitButton(*button);

    const bool isAtInn = GameEventProcessCenter::FindScreen("CCSoulInnLayer") != nullptr;
    m_pControlButtonCharge->setVisible(isAtInn);
    m_pControlButtonGiveUp->setVisible(isAtInn);
    RequestDetailSoulInfo();
}

void CCSoulInfoLayer::RequestDetailSoulInfo() {
    const auto id = GetVariable<std::string>("soulinfoid");
    m_SrcType = GetVariable("srctype", m_SrcType);
    ServerRequest request =
        m_SrcType == SOUL_INFO_OF_OWNED
            ? ServerRequest(PACK_DETAIL_SOUL_INFO, LookUp("getSoulDetailInfo"))
                  .Add("soulId", id)
                  .User()
            : ServerRequest(PACK_DETAIL_SOUL_INFO, LookUp("juHunDingSoulShowInfo"))
                  .User()
                  .Add("soulDefId", id);
    request.WithGuideStep().Send();
}

void CCSoulInfoLayer::UpdateDetailSoulInfo(const std::string& text) {
    const ServerReply reply(text);
    if (!reply.Accept({.tellsCode = false}))
        return Tools::RunLayerCloseAction(m_pBgSprite.get(), this);

    SoulInFull soul;
    ReadSoulInFull(reply.Data(), soul);
    m_Sheet.Show(soul, m_SrcType == SOUL_INFO_OF_OWNED ? soul.m_Level : 1);
    m_pNameLable->setText(Tools::GetWuhunNameByKey(soul.m_SoulName));
    m_pSoulInfoLable->setText(Tools::GetWuhunDesByKey(soul.m_Souldescription));
    m_pWeaponSprite->setVisible(soul.m_MaxWeaponStar >= 1);
    Tools::SetSoulSpriteWeapon(*m_pWeaponSprite, soul.m_MaxWeaponStar, Tools::BADGE_AS_PICTURE);
    Tools::RunLayerShowUpAction(m_pBgSprite.get());
}

void CCSoulInfoLayer::OnControlButtonChargeClicked() {
    Post(EVENT_SHOW_SOUL_INN_CHARGE_LAYER);
    Leave();
}

void CCSoulInfoLayer::OnControlButtonGiveUpClicked() {
    Post(EVENT_SHOW_ASTROLOGY_PROMPT_LAYER, ASTROLOGY_PROMPT_DISCARD_SOUL,
         Game().m_SoulSpriteIndex);
    Leave();
}

const bool registered = RegisterScreen<CCSoulInfoLayer>({
    .name = "CCSoulInfoLayer",
    .touch = {.priority = TOUCH_SCREEN},
    .replies = {{PACK_DETAIL_SOUL_INFO, &CCSoulInfoLayer::UpdateDetailSoulInfo}},
    .replacesOlder = true,
});

}  // namespace

}  // namespace ZR
