#pragma once

#include "Classes/widgets/PromptLayer.h"

namespace ZR {

// CCStrongPromptLayer asks before a dragon bone is upgraded, and gives the fixed notices of
// strengthening, plunder and two activities. Over a battle, its X is the way out.
class CCStrongPromptLayer : public PromptLayer {
  public:
    CCStrongPromptLayer() : PromptLayer({.okSound = PlayClose}) {}

    ink::Menu* GetFunctionMenu() const { return GetCertainMenu(); }  // OK, for the guide
    bool IsInHand() const override { return true; }  // some tell what has just been won

  private:
    std::optional<Prompt> Describe(const EVENT& event) override;
    void OnAnswered(Answer answer) override;
};

}  // namespace ZR
