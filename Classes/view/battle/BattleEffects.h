#pragma once

#include <array>

#include "Classes/dispatch/BattleKind.h"
#include "engine/label.h"

// Fire, sparks and badges of a battle. All of them take themselves away when they are over.
namespace ZR {

// Lights the fire that trails a ball, in a colour of its own; one that burns already starts anew.
void LightBallFire(ink::Node& ball);
void PutOutBallFire(ink::Node& ball);
void AddArrowFire(ink::Node& arrow);

void EffectHitWithPosition(ink::Node& field, ink::Point place);
void EffectExplodeWithPosition(ink::Node& field, ink::Point place);  // a ball dies
void EffectExplodeForCollisionWithPosition(ink::Node& field, ink::Point place);
void EffectBgShake(ink::Node& field);

// A ball comes out of the launcher; behind the last one it goes.
void SquashLauncher(ink::Node& launcher, bool isLastBall);

enum PKEffectKind { PK_EFFECT_COMBO, PK_EFFECT_BLOCK, PK_EFFECT_DODGE, PK_EFFECT_CRITICAL_HIT };

// HitBadges is the column of words behind each side's rampart that tells how a blow fell. The combo
// badge stays and counts, the others go after a second.
class HitBadges : public ink::Node {
  public:
    void ShowPKEffectWithSide(BattleSide side, PKEffectKind kind);

  private:
    struct Combo {
        ink::Ref<ink::Node> badge;
        ink::Ref<ink::DigitLabel> number;
        int count = 1;
    };
    void CountCombo(Combo& combo, ink::Point place);

    std::array<Combo, 2> m_Combos;
};

// A factor for speeds, by the height of the window.
float GetspeedMutiple(float windowHeight);

}  // namespace ZR
