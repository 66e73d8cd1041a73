#include <array>

#include "Classes/Common/PopupActions.h"
#include "Classes/dispatch/BattleStart.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/records/Find.h"
#include "Classes/widgets/BattleResultLayer.h"
#include "engine/menu.h"

namespace ZR {

namespace {

// One for each of the first three regions; further on the player gets them all.
constexpr std::array kAdvice{"建议您返回家园升级中军帐", "建议您返回家园升级龙骸",
                             "建议您返回家园强化武魂"};

// CCBattleLostLayer closes a lost battle. It tells the player what to improve, and leads home, to
// the world map or into the same battle again.
class CCBattleLostLayer : public BattleResultLayer {
  public:
    CCBattleLostLayer();

  protected:
    void Initialization() override;

  private:
    void ShowAdvice(int region);
    void OnMenuItemCloseClicked();
    void OnControlButtonPKClicked();

    ink::Bound<ink::Label> m_pTipLable{Bind(), "m_pTipLable"};
    std::array<ink::Ref<ink::Label>, kAdvice.size()> m_pAdviceLables;
    ink::Bound<ink::Label> m_pAddShixiangTipLable{Bind(), "m_pAddShixiangTipLable"};
    ink::Ref<ink::ControlButton> m_pControlButtonGoHome;
    ink::Ref<ink::ControlButton> m_pControlButtonGoMap;
    ink::Ref<ink::ControlButton> m_pControlButtonPK;
    ink::Bound<ink::Menu> m_pMenuClose{Bind(), "m_pMenuClose"};
};

const bool registered = RegisterScreen<CCBattleLostLayer>(
    {.name = "CCBattleLostLayer", .touch = BattleResultLayer::kTouch});

CCBattleLostLayer::CCBattleLostLayer() : BattleResultLayer("sound/se_battle_fail.mp3") {
    Bind().member("m_pZhaomuwuhunTipLable", m_pAdviceLables[0]);
    Bind().member("m_pQianghuaWuhunTipLable", m_pAdviceLables[1]);
    Bind().member("m_pShengjiLonghaiTipLable", m_pAdviceLables[2]);
    BindButton("m_pControlButtonGoHome", m_pControlButtonGoHome);
    BindButton("m_pControlButtonGoMap", m_pControlButtonGoMap);
    BindButton("m_pControlButtonPK", m_pControlButtonPK);

    using Layer = CCBattleLostLayer;
    Bind().menuItem("OnMenuItemCloseClicked", {this, &Layer::OnMenuItemCloseClicked});
    Bind().control("OnControlButtonGoHomeClicked",
                   {this, [this] { LeaveFor(EVENT_SHOW_BASE_SCENCE); }});
    Bind().control("OnControlButtonGoMapClicked", {this, [this] { LeaveForWorldMap(); }});
    Bind().control("OnControlButtonPKClicked", {this, &Layer::OnControlButtonPKClicked});
}

void CCBattleLostLayer::Initialization() {
    BattleResultLayer::Initialization();

    const KGlobalObject& game = Game();
    const int kind = game.m_BattleType;
    ShowAdvice(game.m_StageChapter);
    m_pControlButtonGoMap->setEnabled(!game.m_GuideMode && kind != BATTLE_KIND_SNATCH &&
                                      kind != BATTLE_KIND_GAUNTLET);
    m_pControlButtonPK->setEnabled(kind != BATTLE_KIND_SNATCH);
    ShowNews();
    Tools::RunLayerShowUpAction(m_pBgSprite.get());
}

void CCBattleLostLayer::ShowAdvice(int region) {
    if (const auto* advice = ElementAt(kAdvice, region - 1))
        return m_pAdviceLables[0]->setText(*advice);
    for (std::size_t i = 0; i < kAdvice.size(); ++i) {
        m_pAdviceLables[i]->setText(kAdvice[i]);
        m_pAdviceLables[i]->setVisible(true);
    }
}

// The field behind has nothing left to press, so closing leaves it, too.
void CCBattleLostLayer::OnMenuItemCloseClicked() {
    ClosePanel(m_pBgSprite.get());
    const KGlobalObject& game = Game();
    Post(game.m_GuideMode ? EVENT_SHOW_BASE_SCENCE : GetBattleKindInfo(game.m_BattleType).leave);
}

void CCBattleLostLayer::OnControlButtonPKClicked() {
    PlayClick();
    if (Game().m_BattleType == BATTLE_KIND_GAUNTLET) return ContinueGauntlet();
    if (RestartBattle()) Close();
}

}  // namespace
}  // namespace ZR
