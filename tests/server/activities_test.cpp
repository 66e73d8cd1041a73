#include "server/rules/activities.h"

#include <gtest/gtest.h>

#include "server/rules/achievements.h"
#include "server/rules/data.h"
#include "server/rules/gifts.h"
#include "server/rules/player.h"
#include "server/rules/vip.h"
#include "server/web/saved_shape.h"
#include "tests/server/local_time.h"
#include "tests/server/refusal_of.h"
#include "tests/server/visitor.h"

using namespace server;

TEST(Activities, TheBarIsTold) {
    GameServer server;
    Visitor visitor(server);
    visitor.login();
    const ink::Json menu = visitor.data("getEventMenuDef");
    EXPECT_EQ(menu.size(), 8u);
    EXPECT_EQ(menu[0].integer("type"), 1);
}

TEST(FruitMachineRules, TheDaysSpinsGoFirstAndWonOnesKeep) {
    PlayerState player = firstState("new");
    Dice dice(1);
    player.fruitPlays = 1;
    for (int spin = 0; spin < 3; ++spin)
        spinForFree(player, dice);
    catchUp(player, localTime(2, 9));
    EXPECT_EQ(freeSpins(player), 4);
    for (int spin = 0; spin < 4; ++spin)
        spinForFree(player, dice);
    EXPECT_EQ(refusalOf([&] { spinForFree(player, dice); }), DailyLimit);
    player.purse.gold = 19;
    EXPECT_EQ(refusalOf([&] { spinForGold(player, dice); }), TooLittleGold);
}

TEST(FruitMachineRules, ItPaysItsCellsAndLessGoldThanItTakes) {
    PlayerState player = firstState("new");
    player.purse.gold = 1'000'000;
    Dice dice(1);
    const Rewards cells = fruitMachineCells();
    ASSERT_EQ(cells.size(), 16u);
    std::array<int, 16> wins{};
    for (int i = 0; i < 5000; ++i) {
        const Spin spin = spinForGold(player, dice);
        ASSERT_EQ(spin.prize, cells.at(spin.cell - 1));
        ++wins[spin.cell - 1];
    }
    EXPECT_LT(player.purse.gold, 1'000'000);
    EXPECT_GT(wins.back(), 0);
    EXPECT_EQ(std::ranges::min(wins), wins.back());
}

TEST(WorshipRules, TheThirdVisitBringsCopperAndMoreWithMoreDays) {
    PlayerState player = firstState("new");
    std::vector<int> copper;
    for (const int day : {1, 2}) {
        const Time first = localTime(day, 9);
        catchUp(player, first);
        EXPECT_EQ(worship(player, first), 0);
        EXPECT_EQ(refusalOf([&] { worship(player, first + 599); }), Cooling);
        EXPECT_EQ(worship(player, first + 600), 0);
        copper.push_back(worship(player, first + 1200));
        EXPECT_EQ(refusalOf([&] { worship(player, first + 1200); }), DailyLimit);
        EXPECT_EQ(player.worship.days, day);
    }
    EXPECT_GT(copper[0], 0);
    EXPECT_GT(copper[1], copper[0]);
}

TEST(WineRules, OneCupInEachWindow) {
    PlayerState player = firstState("old");
    const auto drinkAt = [&](Time time) { return refusalOf([&] { drink(player, time); }); };
    using Both = std::array<Cup, 2>;
    EXPECT_EQ(drinkAt(localTime(1, 12) - 1), NotOpen);
    EXPECT_EQ(drinkAt(localTime(1, 13, 1)), NotOpen);
    fillStamina(player);
    EXPECT_EQ(drinkAt(localTime(1, 13, 1) - 1), AlreadyFull);
    player.stamina.points = 1;
    EXPECT_EQ(drinkAt(localTime(1, 13, 1) - 1), Done);
    EXPECT_EQ(player.stamina.points, staminaLimit(player));
    EXPECT_EQ(drinkAt(localTime(1, 13)), AlreadyReceived);
    EXPECT_EQ(cups(player, localTime(1, 13)), (Both{Cup::Drunk, Cup::NotReady}));
    EXPECT_EQ(cups(player, localTime(1, 18)), (Both{Cup::NotReady, Cup::Ready}));
    player.stamina.points = 1;
    EXPECT_EQ(drinkAt(localTime(1, 18)), Done);
}

TEST(DebateRules, ThreeBoutsWithRisingStakes) {
    for (unsigned seed = 1; seed <= 50; ++seed) {
        PlayerState player = firstState("old");
        Dice dice(seed);
        int stake = 0;
        for (int i = 0; i < 3; ++i) {
            const Bout bout = nextBout(player);
            EXPECT_GT(bout.stake, std::exchange(stake, bout.stake));
            const int gold = debate(player, dice);
            EXPECT_TRUE(gold >= bout.stake / 2 && gold <= bout.mostGold) << gold;
        }
        EXPECT_EQ(nextBout(player).stake, stake);
        EXPECT_EQ(refusalOf([&] { debate(player, dice); }), DailyLimit);
    }
    PlayerState poor = firstState("new");
    poor.purse.gold = nextBout(poor).stake - 1;
    Dice dice(1);
    EXPECT_FALSE(canDebate(poor));
    EXPECT_EQ(refusalOf([&] { debate(poor, dice); }), TooLittleGold);
}

TEST(AchievementRules, EachIsPaidOnceAndOldHandsHaveHadTheirs) {
    PlayerState player = firstState("old");
    EXPECT_TRUE(payAchievements(player).empty());
    const int money = player.purse.money;
    player.campaign.stageComplete = 176;
    const std::vector<Achievement> paid = payAchievements(player);
    ASSERT_EQ(paid.size(), 1u);
    EXPECT_EQ(paid[0].id, 105);
    EXPECT_TRUE(payAchievements(player).empty());
    EXPECT_EQ(player.purse.money, money + 8000);
}

// The twelfth comes after the fourteenth, by a clock that was ahead.
TEST(GiftRules, LoginPrizesBeginAnewAfterTheSeventhAndAfterAMissedDay) {
    PlayerState player = firstState("new");
    const std::pair<int, int> datesAndDays[] = {{1, 1}, {2, 2}, {3, 3}, {4, 4},  {5, 5},  {6, 6},
                                                {7, 7}, {8, 1}, {9, 2}, {11, 1}, {14, 1}, {12, 2}};
    for (const auto& [date, day] : datesAndDays) {
        const Time now = date % 2 ? localTime(date, 23, 59) : localTime(date, 0);
        EXPECT_EQ(showLoginPrize(player, now), day) << date;
        claimLoginPrize(player);
        EXPECT_EQ(refusalOf([&] { claimLoginPrize(player); }), AlreadyReceived);
        EXPECT_EQ(showLoginPrize(player, now), 0);
        EXPECT_EQ(refusalOf([&] { claimLoginPrize(player); }), AlreadyReceived);
    }
}

TEST(GiftRules, ACodeWorksOnceUntilItsLastDay) {
    PlayerState player = firstState("new");
    const auto enter = [&](const std::string& code) {
        return refusalOf([&] { redeem(player, code, localTime(1, 12)); });
    };
    EXPECT_EQ(enter("nothing"), UnknownPromotion);
    ASSERT_EQ(promotions().size(), table("GiftText").size());
    for (const Promotion& promotion : promotions()) {
        const bool isOver = promotion.code == "chuxi";
        EXPECT_EQ(enter(promotion.code), isOver ? PromotionOver : Done);
        EXPECT_EQ(enter(promotion.code), isOver ? PromotionOver : PromotionUsed);
    }
}

TEST(HomeGifts, TheyWaitForTheGuideAndComeOnce) {
    Options options;
    options.newPlayers = "old";
    GameServer server(options);
    Visitor visitor(server);
    visitor.login();
    server.edit([](PlayerState& player) {
        player.guideStep = 36;
        gainVipExperience(player, vipLevel(5).exp - player.vipExp);
    });
    const Resources before = server.player().purse;

    ink::Json home = visitor.data("getUserInfoForHome");
    EXPECT_EQ(home["loginTaskReward"].integer("days"), 0);
    EXPECT_EQ(home["cardPackReward"].size() + home["memcacheQueueInfo"]["vipGift"].size(), 0u);
    for (const ink::Json& flag : home["dynamicButtonInfo"])
        EXPECT_EQ(flag.integer(), 0) << flag.name();

    server.edit([](PlayerState& player) { player.guideStep = 37; });
    home = visitor.data("getUserInfoForHome");
    EXPECT_EQ(home["loginTaskReward"].integer("days"), 1);
    EXPECT_EQ(home["userInfo"].integer("money"), before.money);
    EXPECT_EQ(server.player().purse.money, before.money + 5000);
    ASSERT_EQ(home["memcacheQueueInfo"]["vipGift"].size(), 2u);
    EXPECT_EQ(home["memcacheQueueInfo"]["vipGift"][1][0].integer("amount"), 100);

    home = visitor.data("getUserInfoForHome");
    EXPECT_EQ(home["cardPackReward"].size() + home["memcacheQueueInfo"]["vipGift"].size(), 0u);
}

TEST(HomeGifts, TheFlagsFollowTheState) {
    Options options;
    options.clock = [] { return localTime(1, 12); };
    GameServer server(options);
    Visitor visitor(server);
    visitor.clock = localTime(1, 12);
    visitor.login();
    const auto flag = [&](const char* key) {
        return visitor.data("getUserInfoForHome")["dynamicButtonInfo"].integer(key);
    };
    const std::tuple<const char*, const char*, int> activities[] = {
        {"fruitMachineStatus", "runFruitMachine", 3},
        {"worshipHeroStatus", "runWorshipHero", 1},
        {"drinkStatus", "runDrink", 1},
        {"sheZhanQunRuStatus", "runSheZhanQunRu", 3}};
    server.edit([](PlayerState& player) {
        player.purse.gold = 1000;
        player.stamina.points = 5;
    });
    for (const auto& [key, act, times] : activities) {
        for (int i = 0; i < times; ++i) {
            EXPECT_EQ(flag(key), 1) << key;
            visitor.data(act);
        }
        EXPECT_EQ(flag(key), 0) << key;
    }
    EXPECT_EQ(flag("fightStatus"), 1);
    server.edit([](PlayerState& player) { player.stamina.points = 4; });
    EXPECT_EQ(flag("fightStatus"), 0);
}
