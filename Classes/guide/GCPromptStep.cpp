#include "Classes/guide/GCPromptStep.h"

#include <algorithm>
#include <utility>

#include "Classes/dispatch/ContinueGuide.h"
#include "Classes/guide/SoulChoice.h"
#include "engine/action.h"

namespace ZR {

namespace {

constexpr float kDragSlack = 10;

}  // namespace

GCPromptStep::GCPromptStep(int type, int argument)
    : m_step(type), m_StepArg(argument), m_Kind(FindStepKind(type, argument)) {
    SetClass("GCPromptStep", {.priority = TOUCH_GUIDE});
    if (m_Kind.draw) m_IsDrawn = m_Kind.draw(*this);
    if (!m_Kind.arrow) return;
    m_pArrow = ink::Node::create();
    m_pArrow->addChild(CreateGuideArrow({}, m_Kind.arrow->points, m_Kind.arrow->slides));
    addChild(m_pArrow);
    schedule(&GCPromptStep::FollowTarget);
}

GCPromptStep::~GCPromptStep() {
    if (m_Kind.goesOn == StepKind::GoesOn::AtRemoval) ContinueGuide();
}

void GCPromptStep::onEnter() {
    setPosition(parent()->fromWindow({}));
    Screen::onEnter();
    if (m_pArrow) FollowTarget();
}

void GCPromptStep::delayCleanupSelf(float seconds) {
    runAction(ink::sequence({ink::delay(seconds), ink::removeSelf()}));
}

// --- The target ---------------------------------------------------------------------------------

std::optional<StepTarget> GCPromptStep::FindTarget() const {
    return m_Kind.find ? m_Kind.find(m_StepArg) : std::nullopt;
}

std::optional<ink::Rect> GCPromptStep::GetTargetBox() const {
    const std::optional<StepTarget> target = FindTarget();
    if (!target || !target->node->isRunning()) return std::nullopt;
    const ink::Rect window({}, contentSize());
    const ink::Point centre = target->box.centre();
    if (!window.contains(centre) || !target->node->isReachableAt(centre)) return std::nullopt;
    return target->box;
}

bool GCPromptStep::IsLost() const {
    return !m_IsDrawn || (m_Kind.find && !GetTargetBox());
}

// Panels pop up, slide and wait for replies while the arrow is already there.
void GCPromptStep::FollowTarget(float) {
    const std::optional<ink::Rect> box = GetTargetBox();
    m_pArrow->setVisible(box && !HasActed());
    if (!box) return;
    const ink::Size size = m_pArrow->children().front()->contentSize();
    m_pArrow->setPosition(
        fromWindow(PlaceGuideArrow(*box, size, m_Kind.arrow->points, m_Kind.arrow->slides)));
}

// --- Touches ------------------------------------------------------------------------------------

bool GCPromptStep::ccTouchBegan(ink::Touch* touch) {
    m_DraggedTo.reset();
    if (!GetTargetBox()) return true;
    const StepTarget target = *FindTarget();
    m_BoolTouch = target.begins ? target.begins(touch) : target.receiver->ccTouchBegan(touch);
    return true;
}

// The first move that gets through spans the whole way so far: the map takes short steps for the
// trembling of a tap, and would never follow a slow mouse.
void GCPromptStep::ccTouchMoved(ink::Touch* touch) {
    if (!m_BoolTouch || m_Kind.gesture != StepKind::Gesture::Drag) return;
    if (!m_DraggedTo && !HasStrayed(*touch, kDragSlack)) return;
    ink::Touch move(m_DraggedTo.value_or(touch->startLocation()));
    move.moveTo(touch->location());
    m_DraggedTo = touch->location();
    if (const std::optional<StepTarget> target = FindTarget())
        target->receiver->ccTouchMoved(&move);
}

void GCPromptStep::ccTouchEnded(ink::Touch* touch) {
    if (!m_BoolTouch) return;
    const std::optional<StepTarget> target = FindTarget();
    if (!target || (target->counts && !target->counts(touch))) return ccTouchCancelled(touch);
    target->ends ? target->ends(touch) : target->receiver->ccTouchEnded(touch);
    Finish();
}

void GCPromptStep::ccTouchCancelled(ink::Touch* touch) {
    const bool hasActed = HasActed();
    if (!std::exchange(m_BoolTouch, false)) return;
    if (const std::optional<StepTarget> target = FindTarget())
        target->receiver->ccTouchCancelled(touch);
    if (hasActed) Finish();
}

// After the target's own events, so that the next step finds what the tap has opened.
void GCPromptStep::Finish() {
    if (m_Kind.goesOn == StepKind::GoesOn::AfterTouch) ContinueGuide();
    removeFromParent();
}

ink::Ref<GCPromptStep> getPromptStep(int type, int argument) {
    if (type == STEP_SOUL_CHOICE) return ink::make<SoulChoice>();
    return ink::make<GCPromptStep>(type, argument);
}

}  // namespace ZR
