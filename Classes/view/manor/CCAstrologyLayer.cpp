#include "Classes/view/manor/CCAstrologyLayer.h"

#include "Classes/dispatch/FrameContents.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/ScreenRegistry.h"

namespace ZR {

namespace {

// By tab.
constexpr EventId kShowEvents[] = {EVENT_SHOW_SOUL_INN_LAYER, EVENT_SHOW_MY_SOUL_LAYER,
                                   EVENT_SHOW_SOUL_ILLUSTRATION_LAYER, EVENT_SHOW_ASTROLOGY_UP};
constexpr int kMySoulsTab = 1;

const bool registered =
    RegisterScreen<CCAstrologyLayer>({.name = "CCAstrologyLayer", .replacesOlder = true});

}  // namespace

CCAstrologyLayer::CCAstrologyLayer()
    : m_Tabs(Bind(),
             {{"m_pSoulInn", "m_pOrdinaryMenu", "m_pSoulInn", "OnMenuItemOrdinarySelected"},
              {"m_pMySoul", "m_pCangMenu", "m_pMySoul", "OnMenuItemCangSelected"},
              {"m_pSoulIllustrations", "m_pZhenMenu", "m_pSoulIllustrations",
               "OnMenuItemZhenSelected"},
              {"m_pUpGrade", "m_pXuanMenu", "m_pUpGrade", "OnMenuItemXuanSelected"}},
             {this, &CCAstrologyLayer::OnTab}) {
    Bind().menuItem("OnMenuItemClose", {this, &CCAstrologyLayer::OnMenuItemClose});
}

void CCAstrologyLayer::Initialization() {
    m_Tabs.Select(0);
}

ink::Menu* CCAstrologyLayer::GetCangMenu() const {
    return m_Tabs.GetMenu(kMySoulsTab);
}

void CCAstrologyLayer::OnTab(int tab) {
    m_Tabs.Select(tab);
    RenewContent(kShowEvents[tab]);
}

void CCAstrologyLayer::OnMenuItemClose() {
    ClosePanel(m_pBgSprite.get());
    // They don't shrink with the panel.
    m_pFunctionMenus->setVisible(false);
    for (int tab = 0; tab < std::ssize(kShowEvents); ++tab)
        m_Tabs.Hide(tab);

    // A soul that was put up at the inn leads here from the cauldron.
    GameEventProcessCenter::RemoveScreen("CCJuHunDingLayer");
    Post(EVENT_UPDATE_BASE_INFO);
}

}  // namespace ZR
