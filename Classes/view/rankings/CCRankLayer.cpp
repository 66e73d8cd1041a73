#include "Classes/dispatch/FrameContents.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/kernel/Variables.h"
#include "Classes/widgets/TabRow.h"

namespace ZR {

namespace {

// By tab.
constexpr EventId kShowEvents[] = {EVENT_SHOW_ATTACK_RANK_LAYER, EVENT_SHOW_DEFFENCE_RANK_LAYER,
                                   EVENT_SHOW_ACE_RANK_LAYER, EVENT_SHOW_ATHLETICS_RANK_LAYER};
constexpr int kArenaTab = 3;

// CCRankLayer is the frame of the rankings: four tabs over a panel that holds one RankListLayer.
// Events exchange the lists. The bottom bar opens it on the first tab, the arena on its own.
class CCRankLayer : public Screen, public FrameScreen {
  public:
    CCRankLayer();

    ink::Sprite* GetBgSprite() const override { return m_pBgSprite.get(); }

  private:
    void Initialization() override;
    void OnTab(int tab);

    TabRow m_Tabs;
    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Menu> m_pMenuClose{Bind(), "m_pMenuClose"};
};

const bool registered = RegisterScreen<CCRankLayer>(
    {.name = "CCRankLayer", .touch = {.priority = TOUCH_SCREEN}, .replacesOlder = true});

CCRankLayer::CCRankLayer()
    : m_Tabs(
          Bind(),
          {{"m_pSoulInn", "m_pOrdinaryMenu", "m_pAttackRankLabel", "OnMenuItemOrdinarySelected"},
           {"m_pMySoul", "m_pCangMenu", "m_pDeffenceRankLabel", "OnMenuItemCangSelected"},
           {"m_pSoulIllustrations", "m_pZhenMenu", "m_pMoneyRankLabel", "OnMenuItemZhenSelected"},
           {"m_pAthletics", "m_pPKMenu", "m_pAthleticsRankLabel", "OnMenuItemShenSelected"}},
          {this, &CCRankLayer::OnTab}) {
    Bind().menuItem("OnMenuItemClose", {this, &CCRankLayer::CloseAtOnce});
}

void CCRankLayer::Initialization() {
    const int index = GetVariable("RankIndex", 0);  // counts the tabs from 1
    m_Tabs.Select(index == kArenaTab + 1 ? kArenaTab : 0);
    if (GetPlayerData().m_Level < kArenaLevel) m_Tabs.Hide(kArenaTab);
}

void CCRankLayer::OnTab(int tab) {
    if (tab == m_Tabs.GetSelected()) return;
    m_Tabs.Select(tab);
    ExchangeContent(kShowEvents[tab]);
}

}  // namespace

}  // namespace ZR
