#pragma once

#include <functional>
#include <optional>

#include "Classes/widgets/GuideArrow.h"
#include "engine/touch.h"

// What each type of step layer shows, where it points and who gets its touch: one table, read by
// GCPromptStep. It is the only place that knows the insides of the screens on the guide's road.
namespace ZR {

class GCPromptStep;

enum StepType {
    STEP_SOUL_CHOICE = 1,
    STEP_STRIP_APPEARS = 2,
    STEP_STRIP = 3,
    STEP_AID_SOUL = 4,
    STEP_TO_BATTLE = 5,
    STEP_SECOND_BALL = 6,
    STEP_CLOSE_LINE_UP = 7,
    STEP_DRAG_MAP = 8,
    STEP_REVEAL = 9,
    STEP_POINT = 10,
    STEP_WORLD_COUNTRY = 11,
    STEP_CAULDRON_COUNTRY = 12,
    STEP_TAKE_SOUL = 13,
    STEP_GROUND_CELL = 14,
    STEP_COLLECT = 15,
    STEP_CLOSE_FRAME = 16,
    STEP_EMPTY = 17,
    STEP_PAY_MATERIALS = 18,
    STEP_CONFIRM = 19,
    STEP_MY_SOULS_TAB = 20,
    STEP_REVEAL_MORE = 21,
    STEP_MY_SOULS = 22,
    STEP_FORMATION = 23,
};

// The arguments of the types that serve several widgets.
enum StepArgument {
    AT_NOTHING = -1,
    AT_LINE_UP = 1,
    AT_MAP_BUTTON = 7,
    AT_SUPPLY_CAMP = 8,
    AT_LUMBER_MILL = 9,
    AT_HARDWARE_SHOP = 10,
    AT_CAULDRON = 13,
    AT_STRENGTHEN_FRAME = 13,
    AT_ARENA_BUTTON = 17,
    AT_STATUE_MARKER = 17,
    AT_STORED_STATUE = 18,
    AT_STRENGTHEN_BUTTON = 19,
    AT_BONE_LEVEL_UP = 23,
    AT_STRENGTHEN_PROMPT = 24,
    AT_ADD_BUTTON = 38,
    AT_GROUND_CELL = 39,
    AT_RETURN_BUTTON = 40,
    AT_MORE_BUTTON = 41,
};

// A step's target as it stands right now. It is looked up for each use and never kept, because
// screens move, rebuild and drop their widgets.
struct StepTarget {
    using Test = std::function<bool(ink::Touch*)>;

    const ink::Node* node;  // must be in view
    ink::Rect box;          // in the window; the arrow's tip stands at its side
    ink::TouchDelegate* receiver;
    Test begins = {};                            // in place of the receiver's ccTouchBegan
    Test counts = {};                            // asked when a touch that was taken ends
    std::function<void(ink::Touch*)> ends = {};  // in place of the receiver's ccTouchEnded
};

struct StepKind {
    // When the layer tells the guide to go on. Where it never does, a screen will.
    enum class GoesOn { Never, AfterTouch, AtRemoval };
    enum class Gesture {
        Tap,
        Press,  // the receiver acts as the touch begins: the step ends with it, come what may
        Drag,
    };
    struct Arrow {
        ArrowWay points;
        ArrowWay slides;
    };

    int type;
    std::optional<int> argument = {};  // none: any
    // What it shows besides the arrow; false when the screen for that is missing.
    bool (*draw)(GCPromptStep& layer) = nullptr;
    std::function<std::optional<StepTarget>(int argument)> find = {};
    std::optional<Arrow> arrow = {};
    GoesOn goesOn = GoesOn::Never;
    Gesture gesture = Gesture::Tap;
};

// An unknown one shows nothing and lets no touch through.
const StepKind& FindStepKind(int type, int argument);

}  // namespace ZR
