#include "server/rules/strengthening.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "server/rules/arrange.h"
#include "server/rules/bones.h"
#include "server/rules/souls.h"
#include "server/rules/statues.h"
#include "server/web/saved_shape.h"
#include "tests/server/refusal_of.h"
#include "tests/server/visitor.h"

using namespace server;

namespace {

int gainSoulWithStars(PlayerState& player, int stars, int level = 1) {
    return gainSoul(player, soulKindsWithStars(stars).front(), level).id;
}

struct Meal {
    const char* what;
    std::vector<int> food;
    Code code;
};

}  // namespace

TEST(StrengtheningRules, ABoneCostsTheSquareOfItsLevel) {
    PlayerState player = firstState("new");
    Bone& bone = boneOf(player, 1);
    bone.level = 7;
    player.purse.money = 4900;
    upgradeBone(player, bone);
    EXPECT_EQ(bone.level, 8);
    EXPECT_EQ(player.purse.money, 0);
    EXPECT_EQ(refusalOf([&] { upgradeBone(player, bone); }), TooLittleMoney);
    bone.level = 50;
    EXPECT_EQ(refusalOf([&] { upgradeBone(player, bone); }), HighestLevel);
}

TEST(StrengtheningRules, SoulsAreOfferedFromTheStorehouseFirstAndByStars) {
    const PlayerState player = firstState("old");
    const std::vector<Soul> offered = soulsToFeed(player);
    EXPECT_EQ(offered.size(), player.souls.size() - ballCount);
    EXPECT_TRUE(std::ranges::is_sorted(offered, {}, [](const Soul& soul) {
        return std::pair(soul.position == Position::Aid, soulKind(soul.kind).stars);
    }));
}

TEST(StrengtheningRules, ASoulEatsOnlyWhatIsOnOffer) {
    PlayerState player = firstState("old");
    const int a = gainSoulWithStars(player, 1, 2);
    const int b = gainSoulWithStars(player, 2);
    const int eater = gainSoulWithStars(player, 2);
    const int nobler = gainSoulWithStars(player, 3);
    const int onBall = gainSoulWithStars(player, 1);
    putOnBall(player, eater, 1);
    putOnBall(player, onBall, 2);
    const Meal meals[] = {
        {"nothing", {}, BadRequest},           {"five", {a, b, 41, 42, 43}, BadRequest},
        {"twice", {a, a}, BadRequest},         {"itself", {eater}, BadRequest},
        {"on a ball", {onBall}, BadRequest},   {"a stranger", {9999}, NotOwned},
        {"nobler", {a, nobler}, TooManyStars},
    };
    for (const Meal& meal : meals) {
        PlayerState copy = player;
        EXPECT_EQ(refusalOf([&] { feedSoul(copy, eater, meal.food); }), meal.code) << meal.what;
    }

    const Soul grown = feedSoul(player, eater, {a, b});  // 900 + 1650; 2100 make 6 levels
    EXPECT_EQ(grown.level, 7);
    EXPECT_EQ(grown.exp, 450);
    EXPECT_EQ(refusalOf([&] { findSoul(player, b); }), NotOwned);
    findSoul(player, eater).level = 20;
    EXPECT_EQ(refusalOf([&] { feedSoul(player, eater, {nobler}); }), HighestLevel);
}

TEST(StrengtheningRules, AStatueTakesOneOfEachPieceAndAPlaceInTheStore) {
    PlayerState player = firstState("new");
    PlayerState crowded = player;
    EXPECT_EQ(buildStatue(player, 1).level, 1);
    EXPECT_EQ(refusalOf([&] { buildStatue(player, 1); }), TooFewPieces);
    EXPECT_EQ(refusalOf([&] { buildStatue(player, 11); }), BadRequest);
    for (int i = 0; i < storePlaces; ++i)
        gainStatue(crowded, 2);
    EXPECT_EQ(refusalOf([&] { buildStatue(crowded, 1); }), StatueStoreFull);
}

TEST(StrengtheningRules, AStatueGrowsByWhatItEatsUpToFifty) {
    PlayerState player = firstState("new");
    const int eater = gainStatue(player, 1).id;
    const int small = gainStatue(player, 2, 2).id;
    const int large = gainStatue(player, 2, 49).id;
    EXPECT_EQ(refusalOf([&] { feedStatue(player, eater, {1}); }), BadRequest);  // on the ground
    EXPECT_EQ(refusalOf([&] { feedStatue(player, eater, {eater}); }), BadRequest);

    Statue grown = feedStatue(player, eater, {small});
    EXPECT_EQ(std::pair(grown.level, grown.exp), std::pair(6, 5));
    grown = feedStatue(player, large, {eater, gainStatue(player, 2, 5).id});
    EXPECT_EQ(std::pair(grown.level, grown.exp), std::pair(50, 0));
    EXPECT_EQ(storedStatues(player).size(), 1u);
    EXPECT_EQ(refusalOf([&] { feedStatue(player, large, {9999}); }), HighestLevel);
}

TEST(StrengtheningCommands, PageThroughTheStoreAndRefuseWhatIsNotThere) {
    GameServer server;
    Visitor visitor(server);
    visitor.login();
    const ink::Json page = visitor.data("getStoneFighterOfNextPage", {"pageSize=20", "pageId=2"});
    EXPECT_EQ(page["pageStoneFighterInfo"].size(), 0u);
    EXPECT_EQ(page["pageInfo"].integer("totalPages"), 1);
    EXPECT_EQ(page["pageInfo"].integer("stoneFighterStorageMaxCapacityPage"), 100);
    EXPECT_EQ(visitor.code("getStoneFighterOfNextPage", {"pageSize=20", "pageId=0"}), BadRequest);
    EXPECT_EQ(visitor.code("upgradeDragonBone", {"dragonBoneId=5"}), NotOwned);

    const ink::Json built = visitor.ask("addNewStoneFighter", {"stoneFighterDefId=1"});
    EXPECT_EQ(built.integer("code"), Done);
    EXPECT_FALSE(built.has("data"));
    EXPECT_EQ(
        visitor.data("getStoneFighterPieceOfstoneFighterDefId", {"stoneFighterDefId=1"}).size(),
        5u);
}
