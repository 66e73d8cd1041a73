#pragma once

// The figures that things fight with; line_up.h sums a player's.

namespace server {

// What a statue fights with, and what a dragon bone or a weapon adds to a soul.
struct Values {
    int hp = 0;
    int attack = 0;
    int defense = 0;
};

// What a soul or a ball fights with. The last three are chances in per cent.
struct Strength {
    int hp = 0;
    int attackMin = 0;
    int attackMax = 0;
    int defenseMin = 0;
    int defenseMax = 0;
    int block = 0;
    int dodge = 0;
    int criticalHit = 0;

    Strength& operator+=(const Strength& more) {
        hp += more.hp;
        attackMin += more.attackMin;
        attackMax += more.attackMax;
        defenseMin += more.defenseMin;
        defenseMax += more.defenseMax;
        block += more.block;
        dodge += more.dodge;
        criticalHit += more.criticalHit;
        return *this;
    }
    Strength& operator+=(const Values& more) {
        return *this += Strength{more.hp, more.attack, more.attack, more.defense, more.defense};
    }
    bool operator==(const Strength&) const = default;
};

}  // namespace server
