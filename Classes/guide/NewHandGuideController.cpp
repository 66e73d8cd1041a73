#include "Classes/guide/NewHandGuideController.h"

#include <algorithm>

#include "Classes/Common/GuideTools.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/guide/GCPromptStep.h"
#include "Classes/guide/GuideSteps.h"
#include "Classes/guide/HomeSetup.h"
#include "Classes/guide/NewHandSwallows.h"
#include "Classes/kernel/Variables.h"
#include "Classes/records/Find.h"
#include "engine/log.h"

namespace ZR {

namespace {

constexpr int kNextStep = -1;
constexpr int kAwaitedValue = 888;  // would wake a step that waits for it; none does
// Longer than any hand-over from one step to the next takes without a request.
constexpr int kPatientFrames = 25;

// A reply is on its way, or a tip already shows the way out.
bool IsCovered() {
    return std::ranges::any_of(GameEventProcessCenter::LiveScreens(), [](const auto& screen) {
        const std::string& name = screen->ClassName();
        return name == "NetIndicator" || name == "CCLoadingLayer" || name == "CCTipLayer" ||
               name == "CCReTryLayer";
    });
}

}  // namespace

NewHandGuideController::NewHandGuideController() {
    ink::TouchDispatcher::instance().add(this, TOUCH_GUIDE + 1, true);
    ink::Scheduler::instance().schedule(this, &NewHandGuideController::Watch, 0);
}

// --- Steps --------------------------------------------------------------------------------------

void NewHandGuideController::CCBeginGuide(int value) {
    if (value != kAwaitedValue) GoGuideStepBy(value);
}

void NewHandGuideController::GoGuideStepBy(int step) {
    int& next = Game().m_GuideStep;
    if (step != kNextStep) next = step;
    ink::log("guide step %d", next);
    ShowUnlockedButtons(kStepOfMoreButton + 1);  // its own step reveals it
    m_pStep = FindGuideStep(next);
    m_pShown = m_pStep ? RunGuideStep(*m_pStep) : nullptr;
    ++next;
}

// --- The first soul -----------------------------------------------------------------------------

void NewHandGuideController::SetpCallBack(int kind, int value) {
    if (kind != STEP_SOUL_CHOICE) return;
    Game().m_GuideSoulChoice = value;
    const int* chosen = ElementAt(Tools::kSoulsOfCards, value - 1);
    const int soul = chosen ? *chosen : -1;
    SetVariable("GCSoulDefID", soul);
    ServerRequest(PACK_GC_INFO, "newBieGuideSelectSoul")
        .User()
        .Add("soulDefId", soul)
        .WithGuideStep()
        .Send();
}

// Any code will do: a player whose choice was refused gets a soul with the next step reported.
void NewHandGuideController::GCUpdateInfo(const std::string& text) {
    if (!ServerReply(text).HasCode()) return Post(EVENT_SHOW_TIP_MSG, kBadNetwork);
    goNext();
}

// --- Keeping the player on the road -------------------------------------------------------------

// Asked right after the step layers, so only when there is none.
bool NewHandGuideController::ccTouchBegan(ink::Touch*) {
    return m_pStep && m_pStep->show != GuideStep::Fight;
}

// In the guide every tip leads to the login, and from there to the start of this stretch.
void NewHandGuideController::Watch(float) {
    m_StrandedFrames = IsStranded() && !IsCovered() ? m_StrandedFrames + 1 : 0;
    if (m_StrandedFrames == kPatientFrames) Post(EVENT_SHOW_TIP_MSG, kBadNetwork);
}

bool NewHandGuideController::IsStranded() const {
    if (!m_pStep) return false;
    if (m_pStep->show == GuideStep::Fight) return IsFightOutOfReach();
    const auto* layer = dynamic_cast<const GCPromptStep*>(m_pShown.get());
    return !m_pShown || (layer && layer->IsLost());
}

// --- Events -------------------------------------------------------------------------------------

namespace {

void GC_CCBeginGuide(const EVENT& event) {
    NewHandGuideController* controller = Game().m_pNewHandGuideController;
    if (Game().m_GuideMode && controller) controller->CCBeginGuide(event.Int(0, kNextStep));
}

void GC_CCStartGuide(const EVENT&) {
    Game().m_GuideMode = true;
    Game().m_pNewHandGuideController.Make();
    ink::Scene* scene = GameEventProcessCenter::g_pScene.get();
    if (scene && !scene->childByTag(TAG_GUIDE_SWALLOW_LAYER))
        scene->addChild(NewHandSwallows::create(), Z_GUIDE_SWALLOW, TAG_GUIDE_SWALLOW_LAYER);
}

void GC_CCStopGuide(const EVENT&) {
    Game().m_GuideMode = false;
    if (ink::Scene* scene = GameEventProcessCenter::g_pScene.get())
        scene->removeChildByTag(TAG_GUIDE_SWALLOW_LAYER);
    Game().m_pNewHandGuideController.Clear();
}

bool GCRespondInfo(const std::string& text) {
    NewHandGuideController* controller = Game().m_pNewHandGuideController;
    if (controller) controller->GCUpdateInfo(text);
    return controller != nullptr;
}

const bool registered = HandleEvent(EVENT_GC_BEGIN_GUIDE, GC_CCBeginGuide) &&
                        HandleEvent(EVENT_GC_START_GUIDE, GC_CCStartGuide) &&
                        HandleEvent(EVENT_GC_STOP_GUIDE, GC_CCStopGuide) &&
                        HandleReply(PACK_GC_INFO, GCRespondInfo);

}  // namespace

void GC_CCDesignGuide(const EVENT& event) {
    GC_CCStartGuide(event);
    GC_CCBeginGuide(event);
}

}  // namespace ZR
