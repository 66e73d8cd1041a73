#include "Classes/guide/GuideSteps.h"

#include <algorithm>
#include <iterator>

#include "Classes/Common/GuideTools.h"
#include "Classes/dispatch/ContinueGuide.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/guide/GCPromptStep.h"
#include "Classes/guide/GCWelcomDialog.h"
#include "Classes/guide/NewHandSwallows.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/StageData.h"
#include "Classes/view/home/CCBaseBackLayer.h"
#include "Classes/view/menu/CCBaseMenuBottomLayer.h"
#include "engine/plist.h"

namespace ZR {

namespace {

using enum GuideStep::Show;
using enum GuideStep::Parent;

constexpr int Z_GUIDE_BUBBLE = 9999;
constexpr int kFirstCountry = 0;

// Beside each: its number, and who goes on from it when its own layer or bubble doesn't.
constexpr GuideStep kSteps[] = {
    {Greeting},                                              // 0
    {Layer, STEP_SOUL_CHOICE},                               // 1, the server's answer
    {Layer, STEP_REVEAL, AT_MAP_BUTTON},                     // 2
    {Layer, STEP_POINT, AT_MAP_BUTTON},                      // 3, the world map's reply
    {Layer, STEP_WORLD_COUNTRY, kFirstCountry, OnWorldMap},  // 4, the stage map's reply
    {Fight},                                                 // 5, the home set-up

    {Layer, STEP_REVEAL_MORE},                               // 6
    {Layer, STEP_POINT, AT_MORE_BUTTON},                     // 7
    {Layer, STEP_REVEAL, AT_STRENGTHEN_BUTTON},              // 8
    {Layer, STEP_POINT, AT_STRENGTHEN_BUTTON},               // 9, the bone's price
    {Layer, STEP_POINT, AT_BONE_LEVEL_UP},                   // 10
    {Layer, STEP_POINT, AT_STRENGTHEN_PROMPT},               // 11, the bone's new level
    {Layer, STEP_CLOSE_FRAME, AT_STRENGTHEN_FRAME},          // 12
    {Layer, STEP_POINT, AT_MAP_BUTTON},                      // 13, as 3
    {Layer, STEP_WORLD_COUNTRY, kFirstCountry, OnWorldMap},  // 14, as 4
    {Fight},                                                 // 15, as 5

    {Layer, STEP_REVEAL, AT_CAULDRON},                       // 16
    {Layer, STEP_POINT, AT_CAULDRON},                        // 17, the cauldron's reply
    {Layer, STEP_CAULDRON_COUNTRY, AT_NOTHING, OnCauldron},  // 18, the prompt that opens
    {Layer, STEP_CONFIRM},                                   // 19, the drawn soul
    {Layer, STEP_TAKE_SOUL},                                 // 20
    {Layer, STEP_PAY_MATERIALS},                             // 21
    {Layer, STEP_CONFIRM},                                   // 22, the soul taken

    {Layer, STEP_STRIP_APPEARS},                             // 23
    {Layer, STEP_STRIP},                                     // 24
    {Layer, STEP_AID_SOUL, AT_LINE_UP},                      // 25, the line-up
    {Layer, STEP_TO_BATTLE, AT_LINE_UP},                     // 26, the line-up
    {Layer, STEP_SECOND_BALL, AT_LINE_UP},                   // 27, the line-up
    {Layer, STEP_CLOSE_LINE_UP},                             // 28, the line-up
    {Layer, STEP_POINT, AT_MAP_BUTTON},                      // 29, as 3
    {Layer, STEP_WORLD_COUNTRY, kFirstCountry, OnWorldMap},  // 30, as 4
    {Fight},                                                 // 31, as 5

    {Layer, STEP_DRAG_MAP},                 // 32
    {Layer, STEP_POINT, AT_STATUE_MARKER},  // 33, the formation's reply
    {Layer, STEP_POINT, AT_STORED_STATUE},  // 34
    {Layer, STEP_POINT, AT_ADD_BUTTON},     // 35
    {Layer, STEP_GROUND_CELL},              // 36, the statue set down
    {Layer, STEP_POINT, AT_RETURN_BUTTON},  // 37
    {Farewell},                             // 38
    {End},                                  // 39
};
static_assert(std::size(kSteps) == Tools::kGuideFinished + 1);

ink::Node* FindParent(GuideStep::Parent parent) {
    if (parent == OnWorldMap) return GameEventProcessCenter::FindScreen("CCWorldTitleLayer");
    if (parent == OnCauldron) return GameEventProcessCenter::FindScreen("CCJuHunDingLayer");
    const bool isCurrent =
        pTouchSwallows && pTouchSwallows->parent() == GameEventProcessCenter::g_pScene.get();
    return isCurrent ? pTouchSwallows.get() : nullptr;
}

std::string GreetingText() {
    const auto info = ink::Plist::load("Info.plist");
    return "欢迎进入《" + (info ? (*info)["CFBundleDisplayName"].text() : "") + "》的世界!";
}

ink::Node* AddBubble(ink::Node& parent, const std::string& text) {
    const ink::Ref<GCWelcomDialog> bubble = getWelcomDialog(text);
    if (bubble) bubble->createArrow();
    parent.addChild(bubble, Z_GUIDE_BUBBLE);
    return bubble.get();
}

ink::Node* AddLayer(ink::Node& parent, const GuideStep& step) {
    // The map's is the first button that the player gets.
    auto* bar = KGlobalObject::Live<CCBaseMenuBottomLayer>();
    if (bar && step.type == STEP_REVEAL && step.argument == AT_MAP_BUTTON)
        bar->GC_Set_Right_Bar_Visble(false);
    const ink::Ref<GCPromptStep> layer = getPromptStep(step.type, step.argument);
    parent.addChild(layer);
    return layer.get();
}

}  // namespace

const GuideStep* FindGuideStep(int number) {
    return number >= 0 && number < std::ssize(kSteps) ? &kSteps[number] : nullptr;
}

ink::Node* RunGuideStep(const GuideStep& step) {
    if (step.show == End) {
        Post(EVENT_GC_STOP_GUIDE);
        Post(EVENT_CHECK_CLIENT_RES_VALID);
        return nullptr;
    }
    // Nothing is made without a parent: it would die at once, and lead the guide on.
    ink::Node* parent = FindParent(step.parent);
    if (!parent || step.show == Fight) return nullptr;
    if (step.show == Layer) return AddLayer(*parent, step);
    return AddBubble(*parent, step.show == Greeting
                                  ? GreetingText()
                                  : "主公已小有所成，接下来就请您大显身手，成就一番霸业吧！");
}

bool IsFightOutOfReach() {
    if (!GameEventProcessCenter::FindScreen("CCWorldTitleLayer")) return false;
    if (!GameEventProcessCenter::FindScreen("CCLevelLayer")) return true;
    return std::ranges::none_of(Game().m_StageDataMap, [](const auto& row) {
        return std::ranges::any_of(row.second, &StageData::m_ShowPromptArrow);
    });
}

void goNext() {
    Post(EVENT_GC_ADD_SOUL);
    ContinueGuide();
}

void ShowCityBuildings(bool shown) {
    auto* home = KGlobalObject::Live<CCBaseBackLayer>();
    if (!home) return;
    for (int building = 0; building < CCBaseBackLayer::TOWN_WALL; ++building) {
        if (ink::Sprite* sprite = home->GetBuildSprite(building)) sprite->setVisible(shown);
    }
    home->setTouchEnabled(shown);
}

void ShowLetterAndGoNext() {
    Post(EVENT_SHOW_PLAYER_LETTER_LAYER);
    goNext();
}

}  // namespace ZR
