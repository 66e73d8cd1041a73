#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <climits>

#include "server/features/replies.h"
#include "server/features/soul_replies.h"
#include "server/rules/arrange.h"
#include "server/rules/bones.h"
#include "server/rules/buildings.h"
#include "server/rules/data.h"
#include "server/rules/dice.h"
#include "server/rules/guide.h"
#include "server/rules/line_up.h"
#include "server/rules/player.h"
#include "server/rules/rewards.h"
#include "server/rules/souls.h"
#include "server/rules/statues.h"
#include "server/rules/weapons.h"
#include "server/web/json_text.h"
#include "server/web/saved_shape.h"
#include "tests/server/refusal_of.h"

using namespace server;
using testing::ElementsAre;

namespace {

constexpr Time noon = 1'400'000'000;

// The three of the peach garden, whose combination adds 15 per cent to the attack.
constexpr int guanYu = 60;
constexpr int zhangFei = 61;
constexpr int liuBei = 65;

std::vector<int> openBalls(const PlayerState& player) {
    std::vector<int> balls;
    for (const Bone& bone : player.bones)
        balls.push_back(bone.ball);
    return balls;
}

}  // namespace

TEST(Rules, APriceIsRefusedWithTheCodeOfWhatIsShort) {
    const std::pair<Resources, Code> cases[] = {
        {{.money = 11}, TooLittleMoney}, {{.gold = 11}, TooLittleGold},
        {{.wood = 11}, TooLittleWood},   {{.mineral = 11}, TooLittleMineral},
        {{.gold = -1}, BadRequest},      {{10, 10, 10, 10}, Done}};
    for (const std::pair<Resources, Code>& one : cases) {
        PlayerState player;
        player.purse = {10, 10, 10, 10};
        EXPECT_EQ(refusalOf([&] { pay(player, one.first); }), one.second);
    }
}

TEST(Rules, StaminaGrowsFromWhenItIsSpentAndTheRunningPointGoesOn) {
    PlayerState player = firstState("new");
    catchUp(player, noon - 1000);
    catchUp(player, noon);
    EXPECT_EQ(secondsToNextStamina(player, noon), 300);  // what the game will count down from
    payStamina(player, 10);
    EXPECT_EQ(secondsToNextStamina(player, noon), 300);
    catchUp(player, noon);
    catchUp(player, noon + 400);
    EXPECT_EQ(player.stamina.points, 91);
    payStamina(player, 91);
    EXPECT_EQ(secondsToNextStamina(player, noon + 400), 200);
    EXPECT_EQ(refusalOf([&] { payStamina(player, 1); }), TooLittleStamina);
}

TEST(Rules, ANameHasRoomForSevenOfTheWidestCharacters) {
    PlayerState player = firstState("novice");
    for (const std::string& name : {std::string(29, 'a'), std::string("  "), std::string("龙\n凤"),
                                    std::string("\u3000\u200b"), std::string("😀😀")})
        EXPECT_EQ(refusalOf([&] { chooseRole(player, 1, name); }), BadName) << name;
    chooseRole(player, 1, "𠮷𠮷𠮷𠮷𠮷𠮷𠮷");
    EXPECT_EQ(player.name, "𠮷𠮷𠮷𠮷𠮷𠮷𠮷");
}

TEST(Rules, LevelsFillTheStaminaAndOpenBalls) {
    PlayerState player = firstState("novice");
    payStamina(player, 50);
    EXPECT_FALSE(gainExperience(player, experienceAt(2) - 1));
    EXPECT_EQ(player.stamina.points, 50);
    EXPECT_THAT(openBalls(player), ElementsAre(1));

    openBall(player, 5).level = 7;
    EXPECT_TRUE(gainExperience(player, experienceAt(12) - player.exp));
    EXPECT_EQ(player.level, 12);
    EXPECT_EQ(player.stamina.points, 100);
    EXPECT_THAT(openBalls(player), ElementsAre(1, 3, 5));

    noteGuideStep(player, 16);
    catchUp(player, noon);
    EXPECT_THAT(openBalls(player), ElementsAre(1, 2, 3, 5));
    EXPECT_EQ(openBall(player, 5).level, 7);
}

TEST(Rules, ARewardOfEveryKindIsBooked) {
    PlayerState player;
    book(player, readRewards(parseObject(R"({"all": [
        {"kind": "money", "amount": 1}, {"kind": "gold", "amount": 2}, {"kind": "nothing"},
        {"kind": "wood", "amount": 3}, {"kind": "mineral", "amount": 4},
        {"kind": "stamina", "amount": 500}, {"kind": "soul", "which": 62, "amount": 2},
        {"kind": "statue", "which": 3, "level": 5}, {"kind": "piece", "which": 7, "amount": 2},
        {"kind": "cardPack", "which": 2}, {"kind": "fruitPlay", "amount": 3},
        {"kind": "weapon", "which": 62, "level": 4}]})")["all"]));
    player.kind = "new";
    player = loadPlayer(savePlayer(player));  // and kept

    EXPECT_EQ(player.purse, (Resources{1, 2, 3, 4}));
    EXPECT_EQ(player.stamina.points, 100);
    EXPECT_EQ(soulsAt(player, Position::Aid).size(), 2u);
    EXPECT_EQ(storedStatues(player).at(0).level, 5);
    EXPECT_EQ(piecesOwned(player, piecesOfKind(2)[1]), 2);
    EXPECT_EQ(player.fruitPlays, 3);
    EXPECT_FALSE(gainWeapon(player, 62, 4));
    EXPECT_TRUE(gainWeapon(player, 62, 2));
    EXPECT_EQ(bestWeaponGrade(player, 62), 4);
    usePack(player, CardPack::Gold);
    EXPECT_FALSE(hasPacks(player));
    EXPECT_EQ(refusalOf([&] { usePack(player, CardPack::Gold); }), NotOwned);
}

TEST(Rules, SoulsFillTheAidAreaThenTheStorehouseAndStayInTheCollection) {
    PlayerState player;
    book(player, {RewardKind::Soul, aidPlaces + storehousePlaces - 1, guanYu});
    EXPECT_EQ(soulsAt(player, Position::Aid).size(), 15u);
    EXPECT_EQ(refusalOf([&] { requireRoomForSoul(player); }), Done);
    const int id = gainSoul(player, liuBei).id;
    EXPECT_EQ(refusalOf([&] { requireRoomForSoul(player); }), NoRoomForSoul);

    loseSoul(player, id);
    EXPECT_EQ(refusalOf([&] { findSoul(player, id); }), NotOwned);
    EXPECT_THAT(player.collection, ElementsAre(guanYu, liuBei));
    EXPECT_GT(gainSoul(player, liuBei).id, id);
}

TEST(Rules, ASoulOnABallChangesPlacesWithTheOneThatComes) {
    PlayerState player = firstState("new");
    EXPECT_EQ(refusalOf([&] { putOnBall(player, 2, 4); }), BallLocked);
    putOnBall(player, 2, 1);
    EXPECT_EQ(soulOnBall(player, 1)->id, 2);
    EXPECT_EQ(findSoul(player, 1).position, Position::Aid);
    EXPECT_EQ(findSoul(player, 1).ball, 0);
}

TEST(Rules, ASoulGrowsUpToTenLevelsAStarAndOpensItsSkills) {
    Soul soul{.kind = 182};  // three stars, two skills
    gainExperience(soul, 100 + 200 + 50);
    EXPECT_EQ(soul.level, 3);
    EXPECT_EQ(soul.exp, 50);
    gainExperience(soul, 1'000'000);
    EXPECT_EQ(soul.level, 30);
    EXPECT_EQ(soul.exp, 0);
    EXPECT_THAT(openSkills(182, 9), ElementsAre(6));
    EXPECT_THAT(openSkills(182, 10), ElementsAre(6, 12));
    EXPECT_THAT(openSkills(182, 30), ElementsAre(6, 12));
}

TEST(Rules, ABallIsSoulWeaponCombinationsAndBone) {
    PlayerState player;
    openBall(player, 2).level = 10;
    putOnBall(player, gainSoul(player, guanYu, 20).id, 2);
    gainWeapon(player, guanYu, 3);
    gainSoul(player, zhangFei);
    gainSoul(player, liuBei).position = Position::Storehouse;
    const Strength bare = bareStrength(guanYu, 20);
    EXPECT_EQ(lineUpStrength(player).attackMax, bare.attackMax + 15);

    player.souls.back().position = Position::Aid;
    const Strength ball = lineUp(player).at(0).strength;
    EXPECT_EQ(ball.hp, bare.hp + 320);
    EXPECT_EQ(ball.attackMax, (bare.attackMax + 15) * 115 / 100 + 32);
    EXPECT_EQ(ball.defenseMin, bare.defenseMin + 9 + 21);
}

TEST(Rules, AStatueNeedsAClearCell) {
    const std::pair<Cell, Code> cases[] = {{{2, 2}, CellTaken},
                                           {{3, 1}, CellTaken},  // a weed
                                           {{4, 1}, BadRequest},
                                           {{1, 7}, BadRequest},
                                           {{3, 6}, Done}};
    PlayerState player = firstState("new");
    const int id = gainStatue(player, 2).id;
    for (const std::pair<Cell, Code>& one : cases)
        EXPECT_EQ(refusalOf([&] { placeStatue(player, id, one.first); }), one.second);
    EXPECT_EQ(statueAt(player, Cell::numbered(17))->id, id);

    book(player, {RewardKind::Statue, storePlaces - 1, 1});
    EXPECT_EQ(refusalOf([&] { requireRoomForStatue(player); }), Done);
    gainStatue(player, 1);
    EXPECT_EQ(refusalOf([&] { requireRoomForStatue(player); }), StatueStoreFull);
}

TEST(Rules, ManorAndLibraryJoinTheWall) {
    PlayerState player = firstState("new");
    const int before = wall(player);
    upgrade(player, BuildingKind::SoulManor, Payment::Materials, noon);
    upgrade(player, BuildingKind::WeaponLibrary, Payment::Gold, noon);
    upgrade(player, BuildingKind::LumberMill, Payment::Gold, noon);
    EXPECT_EQ(wall(player), before + 100);
    EXPECT_EQ(goldToEndUpgradeRest(player, BuildingKind::WeaponLibrary, noon),
              upgradePrice(BuildingKind::WeaponLibrary, 2, Payment::Gold).gold);
}

TEST(Rules, EndingTheLibrarysRestCostsAboutAsMuchAsTheManors) {
    for (const int level : {1, 22, 58}) {
        PlayerState player = firstState("old");
        player.purse.gold = 100'000;
        const auto price = [&](BuildingKind kind) {
            player.building(kind).level = level;
            upgrade(player, kind, Payment::Gold, noon);
            return goldToEndUpgradeRest(player, kind, noon);
        };
        const int manors = price(BuildingKind::SoulManor);
        EXPECT_NEAR(price(BuildingKind::WeaponLibrary), manors, manors / 10.0) << level;
    }
}

TEST(Rules, DiceKeepToTheirBoundsAndWeights) {
    Dice dice(1);
    std::set<int> numbers;
    std::array<int, 3> drawn{};
    for (int i = 0; i < 1000; ++i) {
        numbers.insert(dice.between(-1, 1));
        ++drawn.at(dice.weighted(std::array{1, 0, 9}));
    }
    EXPECT_THAT(numbers, ElementsAre(-1, 0, 1));
    EXPECT_NEAR(drawn[0], 100, 30);
    EXPECT_EQ(drawn[1], 0);
}

TEST(Replies, ASoulInFullListsItsSkillsAndTheOtherMembers) {
    PlayerState player;
    gainSoul(player, zhangFei);
    const Json::Value soul = soulInFull(player, {.kind = guanYu, .level = 10});
    EXPECT_EQ(soul["soulName"], "soul_name_60");
    EXPECT_EQ(soul["soulSkillDefIdStr"], "5_13_1_11");
    EXPECT_EQ(soul["soulSkillStatusStr"], "1_1_0_0");
    EXPECT_EQ(writeReply(soul["soulSkillStatus"]), R"({"5":1,"13":1,"1":0,"11":0})");
    EXPECT_EQ(writeJson(soul["soulGroupInfo"][0]["groupSoulsInfo"]),
              R"([{"exist":0,"soulDefId":65},{"exist":1,"soulDefId":61}])");
}

TEST(Replies, APageBeyondTheListIsEmpty) {
    const std::vector<int> all{1, 2, 3, 4, 5};
    EXPECT_THAT(Page(all, 2, 2).entries, ElementsAre(3, 4));
    EXPECT_THAT(Page(all, 3, 2).entries, ElementsAre(5));
    EXPECT_EQ(Page(all, 3, 2).total, 3);
    for (const int page : {INT_MIN, 0, 4, INT_MAX})
        EXPECT_THAT(Page(all, page, INT_MAX).entries, ElementsAre());
    EXPECT_EQ(Page(std::vector<int>(), 1, 0).total, 1);
}
