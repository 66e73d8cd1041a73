/*
 * Turns rewards into changes of a player, and data entries into rewards. book sends each kind to
 * the function that looks after that part of the player, and the kind decides what `which` and
 * `level` mean. readReward and readResources fill in what an entry leaves out, so that data files
 * can be brief.
 */
#include "server/rules/rewards.h"

#include <map>
#include <stdexcept>

#include "server/rules/player.h"
#include "server/rules/souls.h"
#include "server/rules/statues.h"
#include "server/rules/weapons.h"

namespace server {

void book(PlayerState& player, const Reward& reward) {
    // Bound by position, so the names must follow the order of the fields in Reward.
    const auto [kind, amount, which, level] = reward;
    switch (kind) {
        case RewardKind::Nothing:
            return;
        case RewardKind::Money:
            return earn(player, {.money = amount});
        case RewardKind::Gold:
            return earn(player, {.gold = amount});
        case RewardKind::Wood:
            return earn(player, {.wood = amount});
        case RewardKind::Mineral:
            return earn(player, {.mineral = amount});
        case RewardKind::Soul:
            // Souls are gained one by one, all at the same level; an amount of 0 gives none.
            for (int i = 0; i < amount; ++i)
                gainSoul(player, which, level);
            return;
        case RewardKind::Statue:
            for (int i = 0; i < amount; ++i)
                gainStatue(player, which, level);
            return;
        case RewardKind::CardPack:
            return gainPacks(player, cardPackKind(which), amount);
        case RewardKind::Stamina:
            return gainStamina(player, amount);
        case RewardKind::Piece:
            return gainPieces(player, which, amount);
        case RewardKind::FruitPlay:
            player.fruitPlays += amount;
            return;
        case RewardKind::Weapon:
            // One entry is one weapon: the amount isn't read, and `level` is the grade.
            gainWeapon(player, which, level);
            return;
    }
}

void book(PlayerState& player, const Rewards& rewards) {
    for (const Reward& reward : rewards)
        book(player, reward);
}

Rewards rewardsOf(const Resources& gain) {
    Rewards rewards{{RewardKind::Money, gain.money},
                    {RewardKind::Gold, gain.gold},
                    {RewardKind::Wood, gain.wood},
                    {RewardKind::Mineral, gain.mineral}};
    // A gain of 100 money and 50 wood leaves two rewards, money first.
    std::erase_if(rewards, [](const Reward& reward) { return reward.amount == 0; });
    return rewards;
}

Reward readReward(const Json::Value& entry) {
    using enum RewardKind;
    static const std::map<std::string, RewardKind> kinds{
        {"nothing", Nothing}, {"money", Money}, {"gold", Gold},     {"wood", Wood},
        {"mineral", Mineral}, {"soul", Soul},   {"statue", Statue}, {"cardPack", CardPack},
        {"stamina", Stamina}, {"piece", Piece}, {"weapon", Weapon}, {"fruitPlay", FruitPlay}};
    const auto kind = kinds.find(entry["kind"].asString());
    // An unknown or absent kind is a mistake in the data and not a player's doing, hence no
    // Refusal.
    if (kind == kinds.end()) throw std::runtime_error("no such reward: " + entry.toStyledString());
    // JsonCpp reads an absent number as 0, which suits `which`; amount and level need their
    // default of 1.
    return {kind->second, entry.get("amount", 1).asInt(), entry["which"].asInt(),
            entry.get("level", 1).asInt()};
}

Rewards readRewards(const Json::Value& list) {
    Rewards rewards;
    for (const Json::Value& entry : list)
        rewards.push_back(readReward(entry));
    return rewards;
}

Resources readResources(const Json::Value& entry) {
    return {entry["money"].asInt(), entry["gold"].asInt(), entry["wood"].asInt(),
            entry["mineral"].asInt()};
}

}  // namespace server
