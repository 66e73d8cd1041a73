#pragma once

#include "engine/menu.h"
#include "engine/particles.h"
#include "engine/sprite.h"

// The small things that tell, on the campaign's maps, how far the player has come.
namespace ZR {

// It burns where the next battle waits.
ink::Ref<ink::ParticleSystem> CreateBattleFire();

// The stage that is open wobbles. Any other stands still at its own size.
void SetPulse(ink::Node& item, bool pulses);

// RankSprite is the seal of a rating: 1 S, 2 A, 3 B, 4 C. Any other number hides it.
class RankSprite : public ink::Sprite {
  public:
    void ShowRank(int rank);
};

// BossHead is a boss's head as a button, looking left at who comes. One that can't be fought yet is
// black.
class BossHead : public ink::MenuItemImage {
  public:
    explicit BossHead(Handler handler);
    void ShowBoss(int soul, bool isLocked);

  private:
    ink::Ref<ink::Sprite> m_pHead;
    ink::Ref<ink::Sprite> m_pRiddle;
};

}  // namespace ZR
