#pragma once

#include "Classes/records/CardPackData.h"
#include "engine/sprite.h"

// What is drawn on a card of an opened pack. Each takes away what was there before.
namespace ZR {

// The weapon with its name, bearer, values and stars. Four and five stars shine.
void ShowCardFace(ink::Sprite& card, const CardData& drawn);
// What is paid instead of a weapon that the player has already.
void ShowCardResources(ink::Sprite& card, const CardData& drawn);
void ShowCardBack(ink::Sprite& card);

}  // namespace ZR
