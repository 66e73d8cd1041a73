/*
 * Tells for each type and argument of a guide step what it shows, what the player has to touch and
 * when the guide goes on. FindStepKind picks an entry from a table that is built once. The entries
 * hold finders instead of screens: a finder looks up the live screen when it is called and answers
 * nothing if the screen or the node is missing. The target it returns joins a box in window
 * coordinates with the receiver of the touches and the tests for them. These tests point straight
 * at the screen, so a target must not be used after its screen has gone.
 */
#include "Classes/guide/StepTypes.h"

#include <algorithm>
#include <vector>

#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/guide/StepEffects.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/view/buildings/ProducingLayer.h"
#include "Classes/view/campaign/CCWorldTitleLayer.h"
#include "Classes/view/cauldron/CCJuHunDingLayer.h"
#include "Classes/view/cauldron/CCSoulPromptLayer.h"
#include "Classes/view/formation/CCPushStoneLayer.h"
#include "Classes/view/home/CCBaseBackLayer.h"
#include "Classes/view/line_up/CCMySoulLayer.h"
#include "Classes/view/line_up/CCSoulBallConfigLayer.h"
#include "Classes/view/manor/CCAstrologyLayer.h"
#include "Classes/view/menu/CCBaseMenuBottomLayer.h"
#include "Classes/view/prompts/CCRemoveWeedLayer.h"
#include "Classes/view/prompts/CCStrongPromptLayer.h"
#include "Classes/view/strengthen/CCStrongBgLayer.h"
#include "Classes/view/strengthen/Contents.h"
#include "engine/director.h"

namespace ZR {

namespace {

using Bar = CCBaseMenuBottomLayer;
using Ground = CCPushStoneLayer;
using Home = CCBaseBackLayer;
using LineUp = CCSoulBallConfigLayer;
using Target = std::optional<StepTarget>;
using Finder = decltype(StepKind::find);

constexpr int kCauldronNumber = 6;  // as GC_TouchBuild counts
constexpr float kDragThatCounts = 100;

// --- Finding ------------------------------------------------------------------------------------

ink::Rect BoxOf(const ink::Node& node) {
    // Starting from the node's own corner and size and converting to the window takes its anchor
    // and all its parents into account.
    return node.toWindow().apply(ink::Rect({}, node.contentSize()));
}

// A null node means that there is no target yet. The box is measured now and does not follow a
// node that moves later, so the target has to be found anew after a move.
Target At(const ink::Node* node, ink::TouchDelegate* receiver, StepTarget::Test begins = {},
          StepTarget::Test counts = {}) {
    if (!node) return std::nullopt;
    return StepTarget{node, BoxOf(*node), receiver, std::move(begins), std::move(counts)};
}

// The target on the live screen of a class.
template <class Owner>
Finder On(Target (*find)(Owner&)) {
    // The look-up happens inside the returned function, because the table outlives the screens.
    // The step's argument is dropped.
    return [find](int) -> Target {
        Owner* screen = KGlobalObject::Live<Owner>();
        return screen ? find(*screen) : std::nullopt;
    };
}

// The one button of one of its menus.
template <class Owner, class Getter>
Finder MenuOf(Getter getMenu) {
    return [getMenu](int) -> Target {
        Owner* screen = KGlobalObject::Live<Owner>();
        ink::Menu* menu = screen ? (screen->*getMenu)() : nullptr;
        if (!menu || menu->children().empty()) return std::nullopt;
        // The first button gives the box, but the menu gets the touches, so the button fires
        // through its menu as usual. The check above keeps front() from being called on an empty
        // menu.
        return At(menu->children().front().get(), menu);
    };
}

// Hears of a touch's beginning and of nothing else.
Finder BeginningOnly(Finder find) {
    return [find = std::move(find)](int argument) {
        Target target = find(argument);
        // Replaces any test that the wrapped finder has set for the touch's end. Box, receiver and
        // the test for the beginning stay as they were.
        if (target) target->counts = [](ink::Touch*) { return false; };
        return target;
    };
}

template <class Owner>
Target Whole(Owner& screen) {
    return At(&screen, &screen);
}

// --- The home city ------------------------------------------------------------------------------

// The highlight reaches a little beyond the balls, and all of it may be tapped.
Target Strip(Bar& bar) {
    // The highlight must be on the bar before this runs, since it supplies the box.
    // AddStripHighlight, in the same table entry, puts it there.
    Target target = At(bar.childByTag(TAG_GUIDE_HIGHLIGHT), &bar);
    if (!target) return target;
    // A tap anywhere in the box reaches the bar as a tap on its centre: in a box from (0, 0) to
    // (300, 100), one at (10, 95) becomes one at (150, 50). A tap outside is never passed on. The
    // box is copied, so the test does not need the highlight any more.
    target->begins = [&bar, box = target->box](ink::Touch* touch) {
        ink::Touch onBall(box.centre());
        return box.contains(touch->location()) && bar.ccTouchBegan(&onBall);
    };
    return target;
}

Target Cauldron(Home& home) {
    // One hit test serves both ends of the touch, so a finger that slides off the cauldron before
    // lifting does not count.
    const auto isOnIt = std::bind_front(&Home::GC_TouchBuild, &home, kCauldronNumber);
    Target target = At(home.GetBuildSprite(Home::SOUL_CAULDRON), &home, isOnIt, isOnIt);
    if (target) target->ends = std::bind_front(&Home::GC_OnMenuItemClicked, &home);
    return target;
}

Target Map(Home& home) {
    const auto isFarEnough = [&home](ink::Touch*) {
        const float middle = ink::Director::instance().winSize().width / 2;
        // The drag counts once the map's background stands more than 100 to the left of the
        // window's middle: in a window 960 wide, at an x below 380.
        return home.GetBgSprite()->position().x < middle - kDragThatCounts;
    };
    Target target = At(home.GetBgSprite(), &home, {}, isFarEnough);
    // Not as a tap, which would open a building. The next step passes no drags, so the map has to
    // go the rest of the way by itself.
    target->ends = [&home](ink::Touch* touch) {
        // The screen gets its cancel before the glide starts, so that the drag is closed when the
        // map begins to move by itself.
        home.ccTouchCancelled(touch);
        home.GlideToDrillGround();
    };
    return target;
}

Target StatueMarker(Home& home) {
    return At(home.GetPushStoneSprite(), &home, {}, std::bind_front(&Home::GC_TouchPush, &home));
}

Finder CollectButton(const char* building) {
    return [building](int) -> Target {
        // The buildings are told apart by their class names, as all of them are used through
        // ProducingLayer. The cast also gives null when the screen found is of another kind.
        auto* screen = dynamic_cast<ProducingLayer*>(GameEventProcessCenter::FindScreen(building));
        if (!screen) return std::nullopt;
        ink::ControlButton* button = screen->getGainControlButton();
        Target target = At(button, button);
        // The screen's handler is called directly when the touch ends, after the button has
        // dropped the touch.
        target->ends = [screen, button](ink::Touch*) {
            button->dropTouch();
            screen->GCOnTouchGainControlButton();
        };
        return target;
    };
}

// --- The maps -----------------------------------------------------------------------------------

Target WorldCountry(int index) {
    // Here the step's argument is the index of the country. That is why the table names this
    // function directly and not through On, which would drop the argument.
    auto* map = KGlobalObject::Live<CCWorldTitleLayer>();
    const WorldTitleCountry* card = map ? map->GC_GetWorldTitleCountry(index) : nullptr;
    if (!card) return std::nullopt;
    return At(card->GetBgSprite(), map,
              std::bind_front(&CCWorldTitleLayer::GC_TouchWorldTitleCountry, map, index));
}

// Always points at country 0, whatever the step's argument.
Target CauldronCountry(CCJuHunDingLayer& map) {
    const WorldTitleCountry* card = map.GC_GetJuHunDingCountry(0);
    if (!card) return std::nullopt;
    return At(card->GetBgSprite(), &map,
              std::bind_front(&CCJuHunDingLayer::GC_TouchJuHunDingCountry, &map, 0));
}

// --- The line-up --------------------------------------------------------------------------------

// These two hit tests tell the guide to go on, so each is asked once for a touch.
Target AidSoul(LineUp& screen) {
    return At(screen.GetFirstAidSoul(), &screen, [&screen](ink::Touch* touch) {
        // The order matters: only a touch that hits the soul is handed to the screen. As in Strip
        // and SecondBall, the test itself delivers the beginning of the touch, and these are the
        // three targets whose entries ask for Press.
        return screen.GC_TouchAidSoulRect(touch) && screen.ccTouchBegan(touch);
    });
}

Target SecondBall(LineUp& screen) {
    return At(screen.GetBall2(), &screen, [&screen](ink::Touch* touch) {
        return screen.GC_TouchBattelSoulRect2(touch) && screen.ccTouchBegan(touch);
    });
}

Target ToBattle(LineUp& screen) {
    return At(screen.GetLeftBtnToBattle(), screen.GetLeftBtnToBattle(), {},
              std::bind_front(&LineUp::GC_TouchEndLeftMenuToBattleRect, &screen));
}

// --- The statue formation -----------------------------------------------------------------------

Target StoredStatue(Ground& screen) {
    // The statue is only a part of the right bar, so its box comes from the screen and the target
    // is put together by hand; At would take the whole bar.
    const std::optional<ink::Rect> box = screen.GetGuidedStatueRect();
    if (!box) return std::nullopt;
    const auto counts = [&screen, box](ink::Touch* touch) {
        // The statue may be smaller than its niche, and only a touch that stays on it lifts it.
        return screen.GC_TouchEndStone1Rect(touch) && box->contains(touch->location());
    };
    return StepTarget{screen.GetRightBar(), *box, &screen, {}, counts};
}

Target AddButton(Ground& screen) {
    return At(screen.GetControlButtonAdd(), screen.GetControlButtonAdd(), {},
              std::bind_front(&Ground::GC_TouchEndControlButtonAddRect, &screen));
}

Target GroundCell(Ground& screen) {
    const std::optional<ink::Rect> box = screen.GetGuidedCellRect();
    if (!box) return std::nullopt;
    // The box marks the guided cell, but the end of the touch is measured against the screen's
    // choose rectangle, which is read at that moment and not when the target is found.
    const auto counts = [&screen](ink::Touch* touch) {
        return screen.GetLeftChooseRect().contains(touch->location());
    };
    return StepTarget{screen.GetStoneBg(), *box, &screen, {}, counts};
}

// It fires only when the finger lifts on it.
Target ReturnButton(Ground& screen) {
    // The button is its own receiver, and the test asks at the finger's lifting whether the button
    // can be touched at that point.
    ink::ControlButton* button = screen.GetControlButtonReturn();
    return At(button, button, {},
              [button](ink::Touch* touch) { return ink::isTouchable(*button, touch->location()); });
}

// --- The table ----------------------------------------------------------------------------------

std::vector<StepKind> MakeKinds() {
    using enum StepKind::GoesOn;
    using enum StepKind::Gesture;
    // An entry with this in place of an argument matches every argument of its type, so it has to
    // stand below the more special entries of that type.
    constexpr std::nullopt_t any = std::nullopt;
    constexpr std::nullopt_t noArrow = std::nullopt;
    constexpr StepKind::Arrow right{ArrowWay::Right, ArrowWay::Right};
    constexpr StepKind::Arrow left{ArrowWay::Left, ArrowWay::Left};
    constexpr StepKind::Arrow leftRecoiling{ArrowWay::Left, ArrowWay::Right};
    using SoulPrompt = CCSoulPromptLayer;

    // clang-format off
    std::vector<StepKind> kinds{
        {STEP_STRIP_APPEARS, any, SweepOverStrip, {}, noArrow, AtRemoval},
        {STEP_STRIP, any, AddStripHighlight, On(Strip), left, AtRemoval, Press},
        {STEP_AID_SOUL, AT_LINE_UP, RemoveStripHighlight, On(AidSoul), left, Never, Press},
        {STEP_AID_SOUL, any, RemoveStripHighlight},
        {STEP_TO_BATTLE, AT_LINE_UP, {}, On(ToBattle), left},
        {STEP_SECOND_BALL, AT_LINE_UP, {}, On(SecondBall), left, Never, Press},
        {STEP_CLOSE_LINE_UP, any, {}, MenuOf<LineUp>(&LineUp::GetMenuClose), left},
        {STEP_DRAG_MAP, any, AddDraggingHand, On(Map), noArrow, AtRemoval, Drag},

        {STEP_REVEAL, AT_MAP_BUTTON, RevealMapButton, {}, noArrow, AtRemoval},
        {STEP_REVEAL, AT_CAULDRON, RevealCauldron, {}, noArrow, AtRemoval},
        {STEP_REVEAL, AT_ARENA_BUTTON, RevealArenaButton, {}, noArrow, AtRemoval},
        {STEP_REVEAL, AT_STRENGTHEN_BUTTON, RevealStrengthenButton, {}, noArrow, AtRemoval},
        {STEP_REVEAL_MORE, any, RevealMoreAndActivities, {}, noArrow, AtRemoval},

        {STEP_POINT, AT_MAP_BUTTON, ShowMapButton, MenuOf<Bar>(&Bar::GetMenuBottomMap), right},
        {STEP_POINT, AT_MORE_BUTTON, ShowMoreButton, MenuOf<Bar>(&Bar::GetMenuBottomMore), right,
         AfterTouch},
        {STEP_POINT, AT_STRENGTHEN_BUTTON, ShowMapButton,
         MenuOf<Bar>(&Bar::GetMenuBottomStrengthen), right},
        {STEP_POINT, AT_CAULDRON, {}, On(Cauldron), right},
        {STEP_POINT, AT_STATUE_MARKER, {}, On(StatueMarker), right},
        {STEP_POINT, AT_BONE_LEVEL_UP, {},
         MenuOf<CCStrongDragonLayer>(&CCStrongDragonLayer::GetDragonStrongMenu), right, AfterTouch},
        {STEP_POINT, AT_STRENGTHEN_PROMPT, {},
         MenuOf<CCStrongPromptLayer>(&CCStrongPromptLayer::GetFunctionMenu), right},
        {STEP_POINT, AT_STORED_STATUE, {}, On(StoredStatue), right, AfterTouch},
        {STEP_POINT, AT_ADD_BUTTON, {}, On(AddButton), right, AfterTouch},
        {STEP_POINT, AT_GROUND_CELL, {}, On(GroundCell), right},
        {STEP_POINT, AT_RETURN_BUTTON, {}, On(ReturnButton), right, AfterTouch},

        {STEP_WORLD_COUNTRY, any, {}, WorldCountry, right},
        {STEP_CAULDRON_COUNTRY, any, {}, On(CauldronCountry), right},
        {STEP_TAKE_SOUL, any, {}, MenuOf<SoulPrompt>(&SoulPrompt::GetChargeMenu), right, AtRemoval},
        {STEP_PAY_MATERIALS, any, {}, MenuOf<SoulPrompt>(&SoulPrompt::GetSoulMaterialMenu), right,
         AtRemoval},
        {STEP_CONFIRM, any, {}, MenuOf<CCRemoveWeedLayer>(&PromptLayer::GetCertainMenu), right},
        {STEP_GROUND_CELL, any, {}, On(GroundCell), leftRecoiling},
        {STEP_CLOSE_FRAME, AT_STRENGTHEN_FRAME, {},
         MenuOf<CCStrongBgLayer>(&CCStrongBgLayer::GetMenuClose), right, AtRemoval},

        {STEP_COLLECT, AT_SUPPLY_CAMP, {}, CollectButton("CCZizhongyingLayer")},
        {STEP_COLLECT, AT_LUMBER_MILL, {}, CollectButton("CCBaimufangLayer")},
        {STEP_COLLECT, AT_HARDWARE_SHOP, {}, CollectButton("CCWujinpuLayer")},
        {STEP_MY_SOULS_TAB, any, {},
         BeginningOnly(MenuOf<CCAstrologyLayer>(&CCAstrologyLayer::GetCangMenu))},
        {STEP_MY_SOULS, any, {}, BeginningOnly(On(Whole<CCMySoulLayer>))},
        {STEP_FORMATION, any, {}, BeginningOnly(On(Whole<Ground>))},
    };
    // clang-format on
    // These show nothing, and let the guide go on when somebody takes them away.
    for (const int type : std::initializer_list<int>{STEP_REVEAL, STEP_CLOSE_FRAME, STEP_EMPTY, 100,
                                                     10000, 10001, 10002, 10003}) {
        // Added last and without an argument, these catch what the entries above leave over:
        // STEP_REVEAL with AT_CAULDRON still finds its own entry, while STEP_REVEAL with an
        // argument not listed there ends up here.
        kinds.push_back({.type = type, .goesOn = AtRemoval});
    }
    return kinds;
}

}  // namespace

// The first match wins. STEP_AID_SOUL with AT_LINE_UP gets the entry with a target and an arrow;
// with any other argument it gets the next one, which only removes the highlight. A type that is
// not in the table gives the kind with type -1, so callers always get a valid reference, and it
// stays valid because the table is never changed after it is built.
const StepKind& FindStepKind(int type, int argument) {
    static const std::vector<StepKind> kinds = MakeKinds();
    static const StepKind unknown{.type = -1};
    const auto found = std::ranges::find_if(kinds, [&](const StepKind& kind) {
        // An entry without an argument compares the given argument with itself and so always fits.
        return kind.type == type && kind.argument.value_or(argument) == argument;
    });
    return found == kinds.end() ? unknown : *found;
}

}  // namespace ZR
