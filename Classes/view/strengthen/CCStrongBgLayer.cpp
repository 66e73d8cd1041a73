/*
 * Runs the frame around the strengthening contents, which are screens of their own, found by name
 * and opened by an event. A press on a tab reaches OnTab, which sets the column or the motto and
 * exchanges the content. A touch on an open ball goes to the column first and then to the content
 * standing in m_pBgSprite.
 */
#include "Classes/view/strengthen/CCStrongBgLayer.h"

#include "Classes/dispatch/FrameContents.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/kernel/Variables.h"
#include "Classes/view/strengthen/PanelHost.h"

namespace ZR {

namespace {

// The rows must keep the order of StrongTab, because OnTab uses the tab as an index.
struct Content {
    const char* screen;
    EventId show;
};

// By tab.
constexpr Content kContents[] = {
    {"CCStrongDragonLayer", EVENT_SHOW_STRONG_DRAGON_LAYER},
    {"CCStrongWeaponLayer", EVENT_SHOW_STRONG_WEAPON_LAYER},
    {"CCStoneCreateLayer", EVENT_SHOW_STONE_CREATE_LAYER},
    {"CCStoneStrongLayer", EVENT_SHOW_STONE_STRONG_LAYER},
};

const bool registered =
    RegisterScreen<CCStrongBgLayer>({.name = "CCStrongBgLayer", .replacesOlder = true});

}  // namespace

CCStrongBgLayer::CCStrongBgLayer()
    : m_Tabs(Bind(),
             {{"m_pDragonStrong", "m_pDragonStrong_menu", "m_pDragonStrongLabel",
               "OnMenuItemOrdinarySelected"},
              {"m_pWeaponStrong", "m_pWeaponStrong_menu", "m_pWeaponStrongLabel",
               "OnMenuItemCangSelected"},
              {"m_pStoneCreate", "m_pStoneCreateMenu", "m_pStoneCreateLabel",
               "OnMenuItemZhenSelected"},
              {"m_pStoneStrong", "m_pStoneStrong_menu", "m_pStoneStrongLabel",
               "OnMenuItemXuanSelected"}},
             {this, &CCStrongBgLayer::OnTab}) {
    BindClose("OnMenuItemClose", m_pBgSprite);
}

void CCStrongBgLayer::Initialization() {
    const int onStatues = GetVariable("StoneStrong", 0);
    // Only the value 1 starts on the statues; the rest start on the dragon bones.
    m_Tabs.Select(onStatues == 1 ? TAB_STONE_STRONG : TAB_DRAGON_BONE);
    m_Column.SetVisible(true);
}

void CCStrongBgLayer::OnTab(int tab) {
    const Content& wanted = kContents[tab];
    const auto* open = dynamic_cast<PanelHost*>(GameEventProcessCenter::FindScreen(wanted.screen));
    // Pressing the tab of a content that already stands does nothing, but one that has failed is
    // opened anew.
    if (open && !open->HasFailed()) return;
    m_Tabs.Select(tab);
    m_Column.SetVisible(UsesBalls(tab));
    m_pMotto->setVisible(!UsesBalls(tab));
    ExchangeContent(wanted.show);
}

bool CCStrongBgLayer::ccTouchBegan(ink::Touch* touch) {
    const std::optional<int> ball = m_Column.FindAt(touch->location());
    if (!ball || IsClosing()) return true;
    PlayClick();
    m_Column.Select(*ball);
    // The content is one of several children, so the cast picks out the panel hosts and passes
    // over the rest.
    for (const ink::Ref<ink::Node>& child : m_pBgSprite->children()) {
        if (auto* content = dynamic_cast<PanelHost*>(child.get())) content->SelectBall(*ball);
    }
    return true;
}

}  // namespace ZR
