#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/HomeHosts.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/records/SoulInfo.h"
#include "Classes/view/gauntlet/HeadRow.h"
#include "engine/label.h"
#include "engine/menu.h"

namespace ZR {

namespace {

// CCGGZJWinLayer shows the player and the line-up at the end of the gauntlet: over the last
// battle's victory, and from the activity bar until the next run begins.
class CCGGZJWinLayer : public Screen {
  public:
    CCGGZJWinLayer();

  private:
    void Initialization() override;
    void OnMenuItemCloseClicked();

    HeadRow m_Heads{Bind()};
    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Sprite> m_pRoleSprite{Bind(), "m_pRoleSprite"};
    ink::Bound<ink::Label> m_pTitleLable{Bind(), "m_pTitleLable"};
    ink::Bound<ink::Menu> m_pMenuClose{Bind(), "m_pMenuClose"};
};

const bool registered = RegisterScreen<CCGGZJWinLayer>(
    {.name = "CCGGZJWinLayer", .touch = {.priority = TOUCH_SCREEN}, .replacesOlder = true});

CCGGZJWinLayer::CCGGZJWinLayer() {
    Bind().menuItem("OnMenuItemCloseClicked", {this, &CCGGZJWinLayer::OnMenuItemCloseClicked});
}

void CCGGZJWinLayer::Initialization() {
    m_pTitleLable->setOutline(ink::kYellow, 1);
    m_pRoleSprite->setPicture(Tools::GetRoleImageName(GetPlayerData().m_AvatarId));

    std::vector<int> lineUp;
    for (const SoulInfo& soul : Game().m_SoulInfos)
        lineUp.push_back(soul.m_SoulDefId);
    m_Heads.Show(*m_pBgSprite, lineUp, HeadRow::Side::Player);
    Tools::RunLayerShowUpAction(m_pBgSprite.get());
}

void CCGGZJWinLayer::OnMenuItemCloseClicked() {
    ClosePanel(m_pBgSprite.get());
    ClearActivityMark(ACTIVITY_GAUNTLET);
    if (GameEventProcessCenter::FindScreen("CCBattleWinLayer")) Post(EVENT_SHOW_BASE_SCENCE);
}

}  // namespace

}  // namespace ZR
