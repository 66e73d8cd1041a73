#pragma once

// The weapons and the card packs that they come in. A weapon bears the id of its soul's kind, and
// is owned grade by grade.

#include "server/rules/state.h"
#include "server/rules/strength.h"

namespace server {

inline constexpr int highestWeaponGrade = 5;

// All of EquipmentText.
const std::vector<int>& weaponIds();
Values weaponValues(int grade);

bool ownsWeapon(const PlayerState& player, int weapon, int grade);
int bestWeaponGrade(const PlayerState& player, int weapon);  // 0 without one
// Whether it is new to the player in this grade.
bool gainWeapon(PlayerState& player, int weapon, int grade);

inline constexpr CardPack cardPackKinds[] = {CardPack::Silver, CardPack::Gold, CardPack::Platinum};

CardPack cardPackKind(int id);  // refuses an unknown one
int packsOf(const PlayerState& player, CardPack kind);
bool hasPacks(const PlayerState& player);
void gainPacks(PlayerState& player, CardPack kind, int amount);
void usePack(PlayerState& player, CardPack kind);  // refuses when there is none

}  // namespace server
