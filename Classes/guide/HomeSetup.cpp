// The home city comes up in four steps, one for each EVENT_GC_SHOW_HIDE_NODE: buildings, top bar,
// bottom bar, activity bar. The home map fills the queue when its reply has come; each bar posts
// the event for the next step when it is built. What can't be built is passed over, so that the
// player is never left behind the loading layer.

#include "Classes/guide/HomeSetup.h"

#include "Classes/Common/GuideTools.h"
#include "Classes/dispatch/ContinueGuide.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/records/HomeStatus.h"
#include "Classes/records/PlayerData.h"
#include "Classes/view/menu/CCBaseMenuBottomLayer.h"

namespace ZR {

namespace {

using Tools::kGuideFinished;

int GuideStep() {
    return Game().m_GuideStep;
}

// False when the screen is there already or can't be had.
bool AddOnce(const char* screen, int z, int tag) {
    if (GameEventProcessCenter::FindScreen(screen)) return false;
    return GameEventProcessCenter::OpenScreen(screen, z, tag) != nullptr;
}

bool GC_SHOW_CCBaseBackLayer() {
    return AddOnce("CCBaseBackLayer", 0, TAG_BASE_BACK_LAYER);
}

bool GC_SHOW_CCBaseMenuTopLayer() {
    return AddOnce("CCBaseMenuTopLayer", 2, TAG_BASE_MENU_TOP_LAYER);
}

bool GC_SHOW_CCBaseMenuBottomLayer() {
    const bool isNew = AddOnce("CCBaseMenuBottomLayer", 3, TAG_BASE_MENU_BOTTOM_LAYER);
    ShowUnlockedButtons(kStepOfMoreButton);
    auto* bar = KGlobalObject::Live<CCBaseMenuBottomLayer>();
    const PlayerData* player = Game().m_pPlayerData;
    if (bar && player && player->m_Level >= kArenaLevel)
        bar->GC_Set_Right_Bar_Item_Visble(CCBaseMenuBottomLayer::ITEM_ATHLETICS, true);
    return isNew;
}

bool GC_SHOW_CCActivityLayer() {
    const bool isNew = AddOnce("CCActivityLayer", 0, TAG_ACTIVITY_LAYER);
    Screen* bar = GameEventProcessCenter::FindScreen("CCActivityLayer");
    if (bar && GuideStep() >= kGuideFinished) bar->setVisible(true);
    return isNew;
}

void GC_Hide_CCBaseMenuBottomLayer() {
    auto* bar = KGlobalObject::Live<CCBaseMenuBottomLayer>();
    if (bar) bar->GC_Set_Right_Bar_Visble(false);
}

void FinishSetup() {
    Post(EVENT_UPDATE_BASE_MENU);
    Post(EVENT_REMOVE_NET_INDICATOR);
    if (GuideStep() < kGuideFinished) Post(EVENT_GC_START_GUIDE);
    ContinueGuide();
    if (GuideStep() >= kGuideFinished) Post(EVENT_SHOW_PUSH_QUEUE_INFOS_LAYER);
}

// Whether the next step comes by itself.
bool RunStep(int step) {
    switch (step) {
        case SETUP_BUILDINGS:
            Post(EVENT_UPDATE_BASE_INFO);
            Post(EVENT_UPDATE_LOADING_LAYER, 70);
            return false;
        case SETUP_TOP_BAR:
            Post(EVENT_UPDATE_LOADING_LAYER, 80);
            return GC_SHOW_CCBaseMenuTopLayer();
        case SETUP_BOTTOM_BAR:
            Post(EVENT_UPDATE_LOADING_LAYER, 90);
            return GC_SHOW_CCBaseMenuBottomLayer();
        case SETUP_ACTIVITY_BAR:
            Post(EVENT_UPDATE_LOADING_LAYER, 100);
            return GC_SHOW_CCActivityLayer();
        default:
            return false;
    }
}

void GC_CCShowBaseHideNode() {
    std::deque<int>& steps = Game().m_BaseSetupSteps;
    if (steps.empty()) {
        FinishSetup();
        return;
    }
    const int step = steps.front();
    steps.pop_front();
    if (!RunStep(step)) Post(EVENT_GC_SHOW_HIDE_NODE);
}

const bool registered = [] {
    const auto on = [](EventId event, auto function) {
        HandleEvent(event, [function](const EVENT&) { function(); });
    };
    on(EVENT_GC_SHOW_HIDE_NODE, GC_CCShowBaseHideNode);
    on(EVENT_GC_SHOW_BASE_BACK_LAYER, GC_SHOW_CCBaseBackLayer);
    on(EVENT_GC_SHOW_BASE_MENU_TOP_LAYER, GC_SHOW_CCBaseMenuTopLayer);
    on(EVENT_GC_SHOW_BASE_MENU_BOTTOM_LAYER, GC_SHOW_CCBaseMenuBottomLayer);
    on(EVENT_GC_SHOW_ACTIVITY_LAYER, GC_SHOW_CCActivityLayer);
    on(EVENT_GC_HIDE_BASE_MENU_BOTTOM_LAYER, GC_Hide_CCBaseMenuBottomLayer);
    return true;
}();

}  // namespace

void ShowUnlockedButtons(int firstStepWithMore) {
    using Bar = CCBaseMenuBottomLayer;
    constexpr int firstStepWithMap = 3;
    constexpr int firstStepWithStrengthen = 9;
    Bar* bar = KGlobalObject::Live<Bar>();
    const int step = GuideStep();
    if (!bar || step < firstStepWithMap) return;
    bar->GC_Set_Right_Bar_Visble(false);
    bar->GC_Set_Right_Bar_Item_Visble(Bar::ITEM_MAP, true);
    bar->GC_Set_Right_Bar_Item_Visble(Bar::ITEM_MORE, step >= firstStepWithMore);
    bar->GC_Set_Right_Bar_Item_Visble(Bar::ITEM_STRENGTHEN, step >= firstStepWithStrengthen);
}

}  // namespace ZR
