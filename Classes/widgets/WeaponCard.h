#pragma once

#include "engine/sprite.h"

namespace ZR {

// Makes a sprite the card of a weapon of this grade, 1 to 5: the ground in the grade's colour, and
// over the weapon's picture dark plates for bright texts. They lie under the name at the top, the
// bearer's name down the left edge, and attack and defence at the bottom. Black texts need the
// plates of paper, "ui-card-slips.png".
void DressWeaponCard(ink::Sprite& card, int grade,
                     const char* platesPicture = "ui-card-plates.png");

// A star for each grade, from right to left: the first has its middle at `first`.
void AddGradeStars(ink::Node& card, int grade, ink::Point first, float gap = 0);

}  // namespace ZR
