/*
 * Puts the four strengthening panels on a single screen, where they take turns with one grid and
 * one level bar. OnTab clears what the last panel left on these, then opens the panel of the
 * chosen tab on the first ball. Touches on a ball go to the column and the open panel, and the
 * replies of PACK_STRONG_INFO go to UpdateStrongInfo. The rule tables at the top adapt the panels
 * to this screen.
 */
#include <algorithm>

#include "Classes/dispatch/ContinueGuide.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/records/PromptKinds.h"
#include "Classes/view/strengthen/CCStrongBgLayer.h"
#include "Classes/view/strengthen/DragonBonePanel.h"
#include "Classes/view/strengthen/SoulFeedPanel.h"
#include "Classes/view/strengthen/StoneBuildPanel.h"
#include "Classes/view/strengthen/StoneFeedPanel.h"
#include "Classes/widgets/BrightCopy.h"

namespace ZR {

namespace {

// --- How it differs from the frame's contents ---------------------------------------------------

ink::Point SlotPlace(ink::Size, int slot) {
    // Slots stand 87 apart in one row whatever the size given: slot 0 at x 70, slot 2 at x 244.
    return {70 + 87 * float(slot), 100};
}

ink::Point DigitPlace(ink::Size bar) {
    // A bar of 200 by 40 gives {175, -5}, so on a bar lower than 50 the place falls below its
    // bottom edge.
    return {bar.width - 25, bar.height / 2 - 25};
}

// A new picture every five levels instead of every ten, up to the last one there is.
int PictureLevel(int level) {
    // Level 4 gives 10, level 12 gives 30, and from level 20 on it stays at 50.
    return std::clamp(level / 5 + 1, 1, 5) * 10;
}

// Without the cap, the button goes on to compare price and purse at level 50 too.
const DragonBonePanel::Rules kDragonBoneRules{
    .hasLevelCap = false,
    .analytics = {},
    .sparkScale = 1.5f,
    .sparkCount = 70,
    .sparksBehind = true,
};

const SoulFeedPanel::Rules kSoulRules{
    .slotPlace = SlotPlace,
    .checksTarget = false,
    .analytics = {},
    .clicksOnPress = true,
    .warnsInGuide = true,
    .warningSlack = -1,  // any move
    .glidesToTarget = true,
    .showsGainAtOnce = true,
};

const StoneBuildPanel::Rules kBuildRules{
    .statuePlace =
        [](ink::Size) {
            return ink::Point{200, 350};
        },
    .tellsShortage = false,
    .showsZero = true,
    .analytics = {},
};

const StoneFeedPanel::Rules kStoneRules{
    .slotPlace = SlotPlace,
    .hasLevelCap = false,
    .analytics = {.event = "石像强化", .label = "StoneCreate"},
    .dragThreshold = 0,
    .pictureLevel = PictureLevel,
    .showsGrowth = false,
};

// --- The screen ---------------------------------------------------------------------------------

// CCStrongLayer is all of strengthening on one screen: the frame's tabs and column, and its four
// panels around one grid and one bar. No event opens it.
class CCStrongLayer : public PanelHost, public DragonBoneHost {
  public:
    CCStrongLayer();

    // The panel ignores the call while its background is hidden, so the open tab need not be
    // checked here.
    void RequestStrongDragonInfo(DragonBoneRequest request) override {
        m_DragonBones.RequestStrongDragonInfo(request);
    }
    bool ccTouchBegan(ink::Touch* touch) override;

  private:
    void Initialization() override;
    void OnTab(int tab);
    void OnMenuItemDragonAgain();
    void OnMenuItemClose();

    TabRow m_Tabs;
    BallColumn m_Column{Bind(), {.openBall = "taiji.png", .hasMarks = false}};
    // Grid and bar must be declared before the panels, which take references to them: members are
    // built in this order and destroyed in reverse.
    PagedGrid m_Grid{Bind(), *this, PagedGrid::NextPage::FromTheLeft};
    LevelBar m_Bar{Bind(), DigitPlace};
    DragonBonePanel m_DragonBones{*this, m_Bar, kDragonBoneRules};
    SoulFeedPanel m_Souls{*this, m_Grid, m_Bar, kSoulRules};
    StoneBuildPanel m_Building{*this, m_Grid, kBuildRules};
    StoneFeedPanel m_Statues{*this, m_Grid, m_Bar, kStoneRules};
    ink::Bound<ink::Label> m_pTitleTTF{Bind(), "m_pTitleTTF"};
    ink::Bound<ink::Menu> m_pMenuClose{Bind(), "m_pMenuClose"};
};

// The tabs must be listed in the order of StrongTab, whatever their names say. Each gives the same
// node as its first and third name, where CCStrongBgLayer has a separate label.
CCStrongLayer::CCStrongLayer()
    : PanelHost({.pack = PACK_STRONG_INFO, .tellsCode = false, .tellsSuccess = true}),
      m_Tabs(Bind(),
             {{"m_pSoulInn", "m_pSoulInn_menu", "m_pSoulInn", "OnMenuItemOrdinarySelected"},
              {"m_pMySoul", "m_pMySoul_menu", "m_pMySoul", "OnMenuItemCangSelected"},
              {"m_pSoulIllustrations", "m_pSoulIllustrations_menu", "m_pSoulIllustrations",
               "OnMenuItemZhenSelected"},
              {"m_pUpGrade", "m_pUpGrade_menu", "m_pUpGrade", "OnMenuItemXuanSelected"}},
             {this, &CCStrongLayer::OnTab}) {
    Bind().menuItem("OnMenuItemDragonAgain", {this, &CCStrongLayer::OnMenuItemDragonAgain});
    Bind().menuItem("OnMenuItemClose", {this, &CCStrongLayer::OnMenuItemClose});
}

// The bar is set up before OnTab, which at once writes its share and hides its level.
void CCStrongLayer::Initialization() {
    m_Bar.Initialization();
    m_Column.SetVisible(true);
    AddBrightCopy(*m_pTitleTTF, ink::kWhite);
    OnTab(TAB_DRAGON_BONE);
}

// The open tab, too, begins afresh.
void CCStrongLayer::OnTab(int tab) {
    // While the host is waiting the tab stays, since all that follows resets the widgets the
    // panels share.
    if (IsWaiting()) return;
    m_Tabs.Select(tab);
    m_Column.Select(0);
    // Dim has to follow Select, which would light the first ball again. On the statue tabs the
    // selection is then 0 with no ball lit.
    if (!UsesBalls(tab)) m_Column.Dim();
    m_Grid.Close();
    // Building is the one panel that is given no bar.
    m_Bar.SetVisible(tab != TAB_STONE_CREATE);
    m_Bar.SetShare(0);
    m_Bar.HideLevel();

    // The order is that of StrongTab, as the tab is the index. The 0 passed on matches the ball
    // selected above.
    StrongPanel* const panels[] = {&m_DragonBones, &m_Souls, &m_Building, &m_Statues};
    OpenPanel(*panels[tab], 0);
}

bool CCStrongLayer::ccTouchBegan(ink::Touch* touch) {
    const std::optional<int> ball = m_Column.FindAt(touch->location());
    // On the statue tabs a touch on a ball changes nothing in the column; the host gets the touch
    // in either case.
    if (ball && UsesBalls(m_Tabs.GetSelected())) {
        PlayClick();
        m_Column.Select(*ball);
        SelectBall(*ball);
    }
    return PanelHost::ccTouchBegan(touch);
}

// The layout keeps its button hidden.
void CCStrongLayer::OnMenuItemDragonAgain() {
    PlayClick();
    Post(EVENT_SHOW_STRONG_PROMPT_LAYER, STRONG_PROMPT_LACK_COPPER, 0);
}

void CCStrongLayer::OnMenuItemClose() {
    CloseAtOnce();
    ContinueGuide();
}

// The class is local to this file, so other code reaches it through the registry, by this name.
const bool registered = RegisterScreen<CCStrongLayer>({
    .name = "CCStrongLayer",
    .touch = {.afterOwnMenus = true},
    .replies = {{PACK_STRONG_INFO, &CCStrongLayer::UpdateStrongInfo}},
    .replacesOlder = true,
});

}  // namespace

}  // namespace ZR
