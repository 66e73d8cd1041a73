#pragma once

// Whatever a player is given goes through book(): a battle's spoils, a prize, a gift.

#include <json/value.h>

#include <vector>

#include "server/rules/state.h"

namespace server {

// Numbered as replies and AchieveContentText have them. From 100 on the client knows no number.
enum class RewardKind {
    Nothing = 0,
    Money = 1,
    Gold = 2,
    Wood = 3,
    Mineral = 4,
    Soul = 6,
    Statue = 8,
    CardPack = 9,
    Stamina = 100,
    Piece,
    FruitPlay,
    Weapon,
};

struct Reward {
    RewardKind kind = RewardKind::Nothing;
    int amount = 1;
    int which = 0;  // the kind of soul, statue or card pack; the piece; the weapon
    int level = 1;  // of a soul or a statue; a weapon's grade

    bool operator==(const Reward&) const = default;
};
using Rewards = std::vector<Reward>;

// Never refused for want of room: storehouse and store are overfilled.
void book(PlayerState& player, const Reward& reward);
void book(PlayerState& player, const Rewards& rewards);

// One for each resource that is not 0.
Rewards rewardsOf(const Resources& gain);

// In data files: {"kind": "gold", "amount": 20}, {"kind": "statue", "which": 3, "level": 5}. The
// kinds are named as above, with a small first letter.
Reward readReward(const Json::Value& entry);
Rewards readRewards(const Json::Value& list);
// {"money": 100, "wood": 50}
Resources readResources(const Json::Value& entry);

}  // namespace server
