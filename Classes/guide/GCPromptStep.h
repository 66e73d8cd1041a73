#pragma once

#include <optional>

#include "Classes/dispatch/Screen.h"
#include "Classes/guide/StepTypes.h"

namespace ZR {

// GCPromptStep is one step of the guide on the screen. It takes every touch and hands on only
// those meant for its target, at which an arrow points; with the touch that counts it goes. Steps
// without a target play an effect and go by themselves. StepTypes.cpp says which is which.
//
// Many types tell the guide to go on as they die, so nothing but the parent may hold one.
class GCPromptStep : public Screen {
  public:
    GCPromptStep(int type, int argument);
    ~GCPromptStep() override;

    int GetType() const { return m_step; }
    // Where a touch gets through, in the window. Nothing while the target is missing or hidden.
    std::optional<ink::Rect> GetTargetBox() const;
    // What it needs isn't there: the player can't get past it.
    bool IsLost() const;
    void delayCleanupSelf(float seconds);

    void onEnter() override;
    bool ccTouchBegan(ink::Touch* touch) override;
    void ccTouchMoved(ink::Touch* touch) override;
    void ccTouchEnded(ink::Touch* touch) override;
    void ccTouchCancelled(ink::Touch* touch) override;

  private:
    std::optional<StepTarget> FindTarget() const;
    bool HasActed() const { return m_BoolTouch && m_Kind.gesture == StepKind::Gesture::Press; }
    void FollowTarget(float = 0);
    void Finish();

    const int m_step;
    const int m_StepArg;
    const StepKind& m_Kind;
    bool m_IsDrawn = true;
    ink::Ref<ink::Node> m_pArrow;           // moves with the target; the picture bounces in it
    bool m_BoolTouch = false;               // the target has taken the present touch
    std::optional<ink::Point> m_DraggedTo;  // as far as the target knows
};

// The layer of a step, for the caller to put on a parent.
ink::Ref<GCPromptStep> getPromptStep(int type, int argument);

}  // namespace ZR
