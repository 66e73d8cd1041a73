#include "server/rules/strengthening.h"

#include <algorithm>
#include <set>

#include "server/rules/bones.h"
#include "server/rules/data.h"
#include "server/rules/player.h"
#include "server/rules/souls.h"
#include "server/rules/statues.h"

namespace server {

namespace {

void requireMeal(int eater, const std::vector<int>& food) {
    const std::set<int> different(food.begin(), food.end());
    if (food.empty() || food.size() > mostFedAtOnce || different.size() != food.size() ||
        different.contains(eater))
        throw Refusal{BadRequest};
}

int starsOf(const Soul& soul) {
    return soulKind(soul.kind).stars;
}

}  // namespace

Resources priceOfNextLevel(const Bone& bone) {
    return {.money = sample("souls")["bone"]["price"].asInt() * bone.level * bone.level};
}

void upgradeBone(PlayerState& player, Bone& bone) {
    if (bone.level >= highestBoneLevel) throw Refusal{HighestLevel};
    pay(player, priceOfNextLevel(bone));
    ++bone.level;
}

std::vector<Soul> soulsToFeed(const PlayerState& player) {
    std::vector<Soul> offered;
    for (const Position position : {Position::Storehouse, Position::Aid}) {
        std::vector<Soul> souls = soulsAt(player, position);
        std::ranges::stable_sort(souls, {}, starsOf);
        offered.insert(offered.end(), souls.begin(), souls.end());
    }
    return offered;
}

const Soul& feedSoul(PlayerState& player, int id, const std::vector<int>& food) {
    const Soul eater = findSoul(player, id);
    requireMeal(id, food);
    if (eater.level >= highestLevel(eater)) throw Refusal{HighestLevel};

    const Json::Value& worth = sample("souls")["expWhenFed"];
    int experience = 0;
    for (const int fedId : food) {
        const Soul& fed = findSoul(player, fedId);
        if (fed.position == Position::Ball) throw Refusal{BadRequest};
        if (starsOf(fed) > starsOf(eater)) throw Refusal{TooManyStars};
        experience +=
            worth["perStar"].asInt() * starsOf(fed) + worth["perLevel"].asInt() * fed.level;
        loseSoul(player, fedId);
    }
    Soul& grown = findSoul(player, id);
    gainExperience(grown, experience);
    return grown;
}

const Statue& buildStatue(PlayerState& player, int kind) {
    for (const int piece : piecesOfKind(kind)) {
        if (piecesOwned(player, piece) < 1) throw Refusal{TooFewPieces};
        --player.pieces[piece];
    }
    requireRoomForStatue(player);
    ++player.statuesBuilt;
    return gainStatue(player, kind);
}

const Statue& feedStatue(PlayerState& player, int id, const std::vector<int>& food) {
    const int level = findStatue(player, id).level;
    requireMeal(id, food);
    if (level >= highestStatueLevel) throw Refusal{HighestLevel};

    const Json::Value& numbers = sample("statues");
    const Json::Value& worth = numbers["expWhenFed"];
    int experience = 0;
    for (const int fedId : food) {
        const Statue& fed = findStatue(player, fedId);
        if (fed.onGround()) throw Refusal{BadRequest};
        experience += worth["base"].asInt() + worth["perLevel"].asInt() * fed.level;
        loseStatue(player, fedId);
    }
    Statue& grown = findStatue(player, id);
    const int perLevel = numbers["expPerLevel"].asInt();
    experience += grown.exp;
    grown.level = std::min(level + experience / perLevel, highestStatueLevel);
    grown.exp = grown.level < highestStatueLevel ? experience % perLevel : 0;
    return grown;
}

}  // namespace server
