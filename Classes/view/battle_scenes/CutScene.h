#pragma once

#include "Classes/dispatch/Screen.h"

namespace ZR {

// CutScene is the base of the duel and the skill, which play while the battle stands still. However
// one ends, it hands the battle back exactly once; and it keeps its large sheets only while it
// lives.
class CutScene : public Screen {
  public:
    void OnOpened(const EVENT& event) final;
    void onExit() override;

  protected:
    CutScene();

    // Starts the show. False when there is nothing to show: the cut-scene ends at once.
    virtual bool Play() = 0;
    // Writes the outcome and posts the events that let the battle go on; the layer has gone.
    virtual void HandBack() = 0;
    void End();
};

}  // namespace ZR
