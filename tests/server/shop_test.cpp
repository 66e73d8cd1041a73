#include "server/rules/shop.h"

#include <gtest/gtest.h>

#include "server/rules/data.h"
#include "server/rules/vip.h"
#include "server/rules/weapons.h"
#include "server/web/saved_shape.h"
#include "tests/server/refusal_of.h"
#include "tests/server/visitor.h"

using namespace server;
using namespace std::chrono_literals;

TEST(ShopRules, EachVipLevelPaysOnceAndWaitsToBeTold) {
    PlayerState player = firstState("new");
    player.purse.gold = 0;
    deliver(player, *findProduct("gold60"));
    EXPECT_EQ(player.vipLevel, 0);
    EXPECT_EQ(yuanToNextVipLevel(player), 4);

    deliver(player, *findProduct("gold980"));
    player = loadPlayer(savePlayer(player));
    EXPECT_EQ(player.vipLevel, 3);
    EXPECT_EQ(player.purse.gold, 60 + 980 + 80 + (20 + 40 + 60));
    EXPECT_EQ(takeUntoldVipLevels(player), (std::vector{1, 2, 3}));
    EXPECT_TRUE(takeUntoldVipLevels(player).empty());

    deliver(player, products().front(), 999);
    EXPECT_EQ(player.vipLevel, highestVipLevel);
    EXPECT_EQ(player.vipExp, 10 * (6 + 98 + 999 * 648));
    EXPECT_EQ(yuanToNextVipLevel(player), 0);
}

TEST(ShopRules, TheDaysPacksComeWithItsFirstHomeReply) {
    GameServer server;
    Visitor visitor(server);
    visitor.login();
    server.edit([](PlayerState& player) { player.vipLevel = 6; });
    const auto mark = [&] {
        return visitor.data("getUserInfoForHome")["dynamicButtonInfo"].integer("cardPackStatus");
    };
    const std::map<CardPack, int> daily{
        {CardPack::Silver, 3}, {CardPack::Gold, 1}, {CardPack::Platinum, 1}};
    EXPECT_EQ(mark(), 1);
    EXPECT_EQ(server.player().cardPacks, daily);
    server.edit([](PlayerState& player) { player.cardPacks.clear(); });
    EXPECT_EQ(mark(), 0);
    server.skip(24h);
    visitor.login();
    EXPECT_EQ(mark(), 1);
    EXPECT_EQ(server.player().cardPacks, daily);
}

TEST(ShopRules, APackGivesWeaponsOfItsGradesOrPaysForOwnedOnes) {
    for (const CardPack kind : cardPackKinds) {
        PlayerState player = firstState("new");
        player.weapons.clear();
        player.purse = {};
        gainPacks(player, kind, 200);
        Dice dice(1);
        std::map<int, int> byGrade;
        std::set<std::pair<int, int>> seen;
        int paid = 0;
        while (hasPacks(player)) {
            for (const DrawnCard& card : openPack(player, kind, dice)) {
                ++byGrade[card.grade];
                EXPECT_EQ(card.isNew, seen.emplace(card.weapon, card.grade).second);
                EXPECT_EQ(card.isNew, card.instead.wood == 0);
                const Resources pay = readResources(sample("shop")["ownedWeapon"][card.grade - 1]);
                EXPECT_EQ(card.instead, card.isNew ? Resources() : pay) << card.grade;
                paid += card.instead.wood;
            }
        }
        EXPECT_EQ(byGrade.begin()->first, int(kind));
        EXPECT_EQ(byGrade.rbegin()->first, int(kind) + 2);
        EXPECT_NEAR(byGrade.rbegin()->second, 60, 25);
        EXPECT_EQ(player.purse.wood, paid);
        EXPECT_EQ(refusalOf([&] { openPack(player, kind, dice); }), NotOwned);
    }
}

TEST(ShopRules, RefusesWhatIsNotOnOfferOrTooDear) {
    GameServer server;
    Visitor visitor(server);
    visitor.login();
    EXPECT_EQ(visitor.code("buyCardPack", {"type=2", "cardPackDefId=2"}), TooLittleGold);
    EXPECT_EQ(visitor.code("buyCardPack", {"type=3", "cardPackDefId=1"}), BadRequest);
    EXPECT_EQ(visitor.code("buyCardPack", {"type=1", "cardPackDefId=4"}), BadRequest);
    EXPECT_EQ(visitor.code("runMoneyExchange", {"moneyExchangeDefId=4"}), TooLittleGold);
    EXPECT_EQ(visitor.code("runMoneyExchange", {"moneyExchangeDefId=5"}), BadRequest);
    EXPECT_EQ(visitor.code("runMoneyExchange", {"moneyExchangeDefId=0"}), BadRequest);
    EXPECT_EQ(visitor.code("addHp"), AlreadyFull);
    server.edit([](PlayerState& player) { player.purse.money = 999'999'999; });
    EXPECT_EQ(visitor.code("runMoneyExchange", {"moneyExchangeDefId=1"}), AlreadyFull);
    EXPECT_EQ(server.player().purse.gold, 200);
}
