#include "server/rules/stages.h"

#include <algorithm>

#include "server/rules/data.h"
#include "server/rules/dice.h"
#include "server/rules/souls.h"
#include "server/rules/statues.h"

namespace server {

namespace {

constexpr int mostCounted = 200;

const Json::Value& numbers() {
    return sample("campaign");
}

// A figure of a stage's army. Bosses and elite stages have more of some.
int armyFigure(Stage stage, const char* name) {
    double figure = figureBetween(numbers()["armies"], "stage", stage.number, name);
    const auto raise = [&](const Json::Value& by) {
        figure = figure * by[name].get("times", 1).asDouble() + by[name]["plus"].asDouble();
    };
    if (stage.isBoss()) raise(numbers()["boss"]);
    if (stage.elite) raise(numbers()["elite"]);
    return int(figure);
}

void addBalls(PlayerState& holder, Stage stage, Dice& dice) {
    const int boss = bossOf(stage.place());
    std::vector<int> kinds = soulKindsWithStars(armyFigure(stage, "stars"));
    std::erase(kinds, boss);
    dice.shuffle(kinds);
    if (stage.isBoss()) kinds.insert(kinds.begin(), boss);
    const int level = armyFigure(stage, "level");
    for (int ball = 1; ball <= armyFigure(stage, "balls"); ++ball) {
        holder.souls.push_back({ball, kinds.at(ball - 1), level, 0, Position::Ball, ball});
        holder.bones.push_back({ball, level});
    }
}

}  // namespace

Region region(int number) {
    const Json::Value& entry = numbers()["regions"][number - 1];
    return {number, entry["summonRest"].asInt(), CardPack(entry["elitePack"].asInt())};
}

int bossOf(int place) {
    constexpr int bossColumn = 3;
    return table("StageNameText").at(place - 1).number(bossColumn);
}

int staminaCost(Stage stage) {
    return constant(stage.elite ? "fightUserHpCostOfBossStage" : "fightUserHpCostOfStage");
}

void layOutStatues(PlayerState& holder, int count, int level, int kinds, Dice& dice) {
    const Json::Value& pattern = dice.pick(numbers()["patterns"]);
    const bool upsideDown = dice.chance(50);
    for (int row = 1; row <= Cell::rows; ++row) {
        const std::string letters = pattern[upsideDown ? Cell::rows - row : row - 1].asString();
        for (int column = 1; column <= Cell::columns; ++column) {
            const char letter = letters.at(Cell::columns - column);
            const int kind = dice.between(1, kinds);
            if (letter >= 'a' && letter < 'a' + count)
                gainStatue(holder, kind, std::min(level, highestStatueLevel)).cell = {column, row};
        }
    }
}

Army armyOf(Stage stage) {
    Dice dice(numbers()["seed"].asUInt64() * stageCount + stage.number);
    PlayerState holder;
    addBalls(holder, stage, dice);
    layOutStatues(holder, armyFigure(stage, "statues"), armyFigure(stage, "statueLevel"),
                  std::min(stage.region() + 1, statueKinds), dice);
    Army army = armyOf(holder);
    army.wall = armyFigure(stage, "wall");
    army.headquarters = armyFigure(stage, "headquarters");
    return army;
}

Spoils usualSpoils(Stage stage, Rating rating) {
    const Json::Value& pay = numbers()["pay"];
    const double factor = pay["byRating"][int(rating) - int(Rating::S)].asDouble() *
                          (stage.elite ? pay["elite"].asDouble() : 1);
    const auto amount = [&](const char* name) {
        return int(factor * figureBetween(pay["anchors"], "stage", stage.number, name));
    };
    const auto counted = [&](const char* name) { return std::min(amount(name), mostCounted); };
    return {counted("exp"),
            {.money = counted("money"), .wood = counted("wood"), .mineral = counted("mineral")},
            {{RewardKind::Money, amount("bonusMoney")}}};
}

}  // namespace server
