/*
 * Adds up a soul's strength in layers: its bare values by kind and level, its best weapon, then
 * the percentages of its combinations if it is on a ball. lineUpStrength sums that over the balls,
 * while lineUp adds the dragon bones on top for a fight. The combinations come from a table that
 * is read once and sorted by member.
 */
#include "server/rules/line_up.h"

#include <algorithm>
#include <map>

#include "server/rules/bones.h"
#include "server/rules/data.h"
#include "server/rules/souls.h"
#include "server/rules/weapons.h"

namespace server {

namespace {

std::map<int, std::vector<Combination>> readCombinationsByMember() {
    // Column 1 of the table is skipped.
    enum Column { NameKey, Effect = 2, Percent, Members };
    std::map<int, std::vector<Combination>> byMember;
    for (const Row& row : table("GroupNameText")) {
        const Combination combination{row.text(NameKey), Combination::Effect(row.number(Effect)),
                                      row.number(Percent), splitNumbers(row.text(Members))};
        // Each member gets its own copy of the combination, so one lookup by kind finds all that
        // the soul belongs to.
        for (const int member : combination.members)
            byMember[member].push_back(combination);
    }
    return byMember;
}

void addCombinations(Strength& strength, const PlayerState& player, int kind) {
    int attack = 0;
    int defense = 0;
    // Percentages are summed before they are applied, so they don't compound: 10 and 15 on an
    // attack of 200 add 50, not 53. The division drops fractions.
    for (const Combination& combination : combinationsOf(kind)) {
        if (std::ranges::all_of(combination.members,
                                [&](int member) { return standsReady(player, member); }))
            (combination.effect == Combination::Effect::Attack ? attack : defense) +=
                combination.percent;
    }
    strength += Strength{.attackMin = strength.attackMin * attack / 100,
                         .attackMax = strength.attackMax * attack / 100,
                         .defenseMin = strength.defenseMin * defense / 100,
                         .defenseMax = strength.defenseMax * defense / 100};
}

}  // namespace

const std::vector<Combination>& combinationsOf(int kind) {
    // Read on the first call and kept for the life of the program, which also keeps the returned
    // references valid; later changes to the table don't show.
    static const auto byMember = readCombinationsByMember();
    static const std::vector<Combination> none;
    const auto found = byMember.find(kind);
    return found == byMember.end() ? none : found->second;
}

bool standsReady(const PlayerState& player, int kind) {
    return std::ranges::any_of(player.souls, [kind](const Soul& soul) {
        return soul.kind == kind && soul.position != Position::Storehouse;
    });
}

Strength soulStrength(const PlayerState& player, const Soul& soul) {
    Strength strength = bareStrength(soul.kind, soul.level);
    // The weapon goes in before the combinations, so their percentages raise its values too.
    strength += weaponValues(bestWeaponGrade(player, soul.kind));
    // A soul in the aid area helps to complete the combinations of others but gets no bonus
    // itself.
    if (soul.position == Position::Ball) addCombinations(strength, player, soul.kind);
    return strength;
}

Strength lineUpStrength(const PlayerState& player) {
    Strength sum;
    for (const Soul& soul : soulsAt(player, Position::Ball))
        sum += soulStrength(player, soul);
    return sum;
}

std::vector<Ball> lineUp(const PlayerState& player) {
    std::vector<Ball> balls;
    for (const Soul& soul : soulsAt(player, Position::Ball)) {
        Strength strength = soulStrength(player, soul);
        // The bone belongs to the ball, not to the soul. Added last, it is not raised by
        // combinations and doesn't appear in lineUpStrength.
        strength += boneValues(boneOf(player, soul.ball).level);
        balls.push_back({soul, strength, openSkills(soul.kind, soul.level),
                         bestWeaponGrade(player, soul.kind)});
    }
    return balls;
}

}  // namespace server
