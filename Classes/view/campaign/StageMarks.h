#pragma once

#include "engine/action.h"
#include "engine/menu.h"
#include "engine/particles.h"
#include "engine/sprite.h"

// The small things that tell, on the campaign's maps, how far the player has come.
namespace ZR {

// It burns where the next battle waits.
ink::Ref<ink::ParticleSystem> CreateBattleFire();

// The seal of a rating: 1 S, 2 A, 3 B, 4 C. Any other number gives an empty sprite.
ink::Ref<ink::Sprite> CreateRankSprite(int rank);

// A boss's head as a button, looking left at who comes. One that can't be fought yet is black.
ink::Ref<ink::MenuItem> CreateBossHead(int soul, bool isLocked, ink::MenuItem::Handler handler);

}  // namespace ZR
