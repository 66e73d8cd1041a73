/*
 * Keeps the weapons and card packs in a player's state: a set of grades under each weapon's id,
 * and a number under each kind of pack. Lookups use find(), so merely asking adds no entry.
 * Gaining goes through operator[], which creates what is absent.
 */
#include "server/rules/weapons.h"

#include <algorithm>

#include "server/rules/data.h"
#include "server/rules/refusal.h"

namespace server {

const std::vector<int>& weaponIds() {
    static const std::vector<int> ids = [] {
        std::vector<int> read;
        for (const Row& row : table("EquipmentText"))
            read.push_back(row.number(0));
        return read;
    }();
    return ids;
}

// Grows in proportion to the grade: 20 attack in the rules make 60 at grade 3.
Values weaponValues(int grade) {
    static const Json::Value& perGrade = sample("souls")["weapon"];
    return {.attack = perGrade["attack"].asInt() * grade,
            .defense = perGrade["defense"].asInt() * grade};
}

bool ownsWeapon(const PlayerState& player, int weapon, int grade) {
    const auto owned = player.weapons.find(weapon);
    return owned != player.weapons.end() && owned->second.contains(grade);
}

int bestWeaponGrade(const PlayerState& player, int weapon) {
    const auto owned = player.weapons.find(weapon);
    // Grades are kept in ascending order, so the last is the best.
    return owned == player.weapons.end() || owned->second.empty() ? 0 : *owned->second.rbegin();
}

bool gainWeapon(PlayerState& player, int weapon, int grade) {
    // Checked before operator[] below, so that a refused weapon leaves no empty entry behind.
    if (std::ranges::count(weaponIds(), weapon) == 0 || grade < 1 || grade > highestWeaponGrade)
        throw Refusal{BadRequest};
    return player.weapons[weapon].insert(grade).second;
}

CardPack cardPackKind(int id) {
    if (std::ranges::count(cardPackKinds, CardPack(id)) == 0) throw Refusal{BadRequest};
    return CardPack(id);
}

int packsOf(const PlayerState& player, CardPack kind) {
    const auto found = player.cardPacks.find(kind);
    return found == player.cardPacks.end() ? 0 : found->second;
}

bool hasPacks(const PlayerState& player) {
    return std::ranges::any_of(cardPackKinds,
                               [&](CardPack kind) { return packsOf(player, kind) > 0; });
}

void gainPacks(PlayerState& player, CardPack kind, int amount) {
    player.cardPacks[kind] += amount;
}

void usePack(PlayerState& player, CardPack kind) {
    if (packsOf(player, kind) < 1) throw Refusal{NotOwned};
    // The entry stays with 0 after the last pack, which is why hasPacks looks at the counts and
    // not at whether entries exist.
    --player.cardPacks[kind];
}

}  // namespace server
