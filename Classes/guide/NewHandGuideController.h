#pragma once

#include <string>

#include "Classes/guide/GCPromptTalkProtocol.h"
#include "engine/node.h"
#include "engine/touch.h"

namespace ZR {

struct EVENT;
struct GuideStep;

// NewHandGuideController leads a new player through the steps of GuideSteps.cpp. It lives from
// EVENT_GC_START_GUIDE to EVENT_GC_STOP_GUIDE and runs one step for each EVENT_GC_BEGIN_GUIDE. How
// far the player has come is kept in KGlobalObject, so a new controller goes on where the last one
// stood.
//
// It also sees that nobody leaves the road: between two steps it keeps all touches from the
// screens, and when no step follows, or one can't be passed, it sends the player to the login.
class NewHandGuideController : public ink::Object,
                               public ink::TouchDelegate,
                               public GCPromptTalkProtocol {
  public:
    NewHandGuideController();

    void CCBeginGuide(int value);
    void GoGuideStepBy(int step);  // -1: the next one

    // The first soul: the card that the player chose, and the server's answer.
    void SetpCallBack(int kind, int value) override;
    void GCUpdateInfo(const std::string& text);

    bool ccTouchBegan(ink::Touch* touch) override;

  private:
    void Watch(float);
    bool IsStranded() const;

    const GuideStep* m_pStep = nullptr;  // the one that ran last
    ink::Weak<ink::Node> m_pShown;       // its layer or bubble
    int m_StrandedFrames = 0;
};

// For trying steps out: starts the guide at the step that the event names. No event leads here.
void GC_CCDesignGuide(const EVENT& event);

}  // namespace ZR
