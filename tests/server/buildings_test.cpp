/*
 * Plays the city's buildings through a GameServer, as a logged-in Visitor sends its requests. The
 * tests read prices and stocks from one answer and check them against the next, so most reads must
 * come before the request that changes them. Time moves by server.skip, and server.edit sets up
 * states that would take long to play. Codes above 200 are refusals here, while 1 means that the
 * request went through.
 */
#include <gtest/gtest.h>

#include "server/rules/state.h"
#include "tests/server/visitor.h"

using namespace server;
using namespace std::chrono_literals;

namespace {

// Names the requests and answer fields of one building, so that one test body can serve several.
// look, upgrade, endRest and collect are requests; yield is a field in the answer to look, and
// stock is one in the answer to collect.
struct Site {
    const char* look;
    const char* upgrade;
    const char* endRest;
    const char* collect;
    const char* yield;
    const char* stock;
};

const Site mill{"getBaiMuFangInfo",
                "upgradeForBaiMuFang",
                "clearCoolingForBaiMuFang",
                "getWoodForBaiMuFang",
                "getWood",
                "userWood"};
const Site shop{"getWuJinPuInfo",       "upgradeForWuJinPu", "clearCoolingForWuJinPu",
                "getMineralForWuJinPu", "getMineral",        "userMineral"};
const Site camp{"getZiZhongYingInfo",
                "upgradeForZiZhongYing",
                "clearCoolingForZiZhongYing",
                "getMoneyForZiZhongYing",
                "getMoney",
                "userMoney"};
// Visited by the upgrade test alone, which needs no more than look, upgrade and endRest.
const Site tent{"getZhongJunZhangInfo", "upgradeForZhongJunZhang", "clearCooling", "", "", ""};

// Starts players from the "old" state instead of the default one, for tests that spend more gold
// or upgrade more.
Options oldHand() {
    Options options;
    options.newPlayers = "old";
    return options;
}

}  // namespace

TEST(Buildings, AnUpgradeCostsWhatWasToldAndRests) {
    GameServer server;
    Visitor visitor(server);
    visitor.login();
    for (const Site& site : {mill, shop, camp, tent}) {
        SCOPED_TRACE(site.look);
        // Read anew for each site, because the site before has already spent from the same purse.
        const ink::Json purse = visitor.data("getUserInfo");
        const ink::Json before = visitor.data(site.look);
        const ink::Json after = visitor.data(site.upgrade);
        EXPECT_EQ(after.integer("level"), 2);
        EXPECT_EQ(after.integer("userMoney"), purse.integer("money") - before.integer("money"));
        EXPECT_EQ(after.integer("userWood"), purse.integer("wood") - before.integer("wood"));
        EXPECT_EQ(after.integer("userMineral"),
                  purse.integer("mineral") - before.integer("mineral"));
        EXPECT_GT(after.integer("cdEndTimeOfLevelUp"), 0);
        // The first upgrade is still resting, so a second one is refused.
        EXPECT_EQ(visitor.code(site.upgrade), 208);

        // Upgrading took no gold, so the purse read before it, less the price quoted by the
        // upgrade, is what must be left.
        EXPECT_EQ(visitor.data(site.endRest).integer("userGold"),
                  purse.integer("gold") - after.integer("cdEndTimeOfLevelUpNeedGold"));
        EXPECT_EQ(visitor.data(site.look).text("cdEndTimeOfLevelUp"), "0");
    }
}

TEST(Buildings, ACollectionComesBackWithTime) {
    GameServer server;
    Visitor visitor(server);
    visitor.login();
    // One reading is enough for the three sites, as each of them fills a different stock.
    const ink::Json purse = visitor.data("getUserInfo");
    const std::pair<Site, const char*> sites[] = {
        {mill, "wood"}, {shop, "mineral"}, {camp, "money"}};
    for (const auto& [site, stock] : sites) {
        SCOPED_TRACE(site.look);
        const int yield = visitor.data(site.look).integer(site.yield);
        const ink::Json collected = visitor.data(site.collect);
        EXPECT_EQ(collected.integer(site.stock), purse.integer(stock) + yield);
        EXPECT_EQ(visitor.code(site.collect), 209);
        // Skips exactly the rest that was told, so the next collection also proves that the rest
        // is over at its last second and not one later.
        server.skip(std::chrono::seconds(collected.integer("cdEndTimeOfReceiving")));
        EXPECT_EQ(visitor.code(site.collect), 1);
    }
    // The loop ended with a collection from the camp, so its money can't be ready yet; an hour
    // later it is.
    ink::Json ready = visitor.data("getUserInfoForHome")["getResource"];
    EXPECT_EQ(ready.integer("getMoneyStatus"), 0);
    server.skip(1h);
    ready = visitor.data("getUserInfoForHome")["getResource"];
    EXPECT_EQ(ready.integer("getMoneyStatus"), 1);
}

TEST(Buildings, GoldCollectsAtThePriceThatTheScreenShows) {
    GameServer server(oldHand());
    Visitor visitor(server);
    visitor.login();
    int gold = visitor.data("getUserGold").integer("userGold");
    // The camp has not been collected from yet, but its screen already tells the price. The forced
    // collection below is charged this amount.
    const int campPrice = visitor.data(camp.look).integer("cdEndTimeOfReceivingNeedGold");
    const int priceBefore = visitor.data(mill.collect).integer("cdEndTimeOfReceivingNeedGold");
    // An upgrade during the rest raises the price of ending it. The later and higher price is the
    // one charged below.
    const int millPrice = visitor.data(mill.upgrade).integer("cdEndTimeOfReceivingNeedGold");
    EXPECT_GT(millPrice, priceBefore);
    const ink::Json ended = visitor.data("clearCoolingGetWoodForBaiMuFang");
    // The expectation also lowers gold, so that it stays the running balance for the camp's check
    // further down.
    EXPECT_EQ(ended.integer("userGold"), gold -= millPrice);
    EXPECT_EQ(ended.text("cdEndTimeOfReceiving"), "0");
    EXPECT_EQ(visitor.code(mill.collect), 1);
    EXPECT_GT(visitor.data(mill.look).integer("cdEndTimeOfReceivingNeedGold"), priceBefore);

    // An ordinary collection comes first, so that the camp rests and the forced one has something
    // to overcome.
    EXPECT_EQ(visitor.code(camp.collect), 1);
    const ink::Json forced = visitor.data("forcedGetMoneyForZiZhongYing");
    EXPECT_EQ(forced.integer("userGold"), gold - campPrice);
    EXPECT_EQ(forced.integer("forceReceiveTimes"), 1);
    EXPECT_GT(visitor.data(camp.look).integer("cdEndTimeOfReceiving"), 0);

    // Nobody pays for what he can't hold.
    server.edit([](PlayerState& player) { player.purse.money = player.purse.wood = 999'999'999; });
    // Camp and mill are both resting at this point, and both paid requests must be refused before
    // they touch this balance.
    gold = server.player().purse.gold;
    EXPECT_EQ(visitor.code("forcedGetMoneyForZiZhongYing"), 214);
    EXPECT_EQ(visitor.code("clearCoolingGetWoodForBaiMuFang"), 214);
    EXPECT_EQ(server.player().purse.gold, gold);
}

TEST(Buildings, ARestCostsWhatWasLeftOfItWhenItsScreenOpened) {
    GameServer server(oldHand());
    Visitor visitor(server);
    visitor.login();
    const ink::Json upgraded = visitor.data(mill.upgrade);
    const ink::Json collected = visitor.data(mill.collect);
    const int rest = collected.integer("cdEndTimeOfReceiving");
    // Three quarters of the rest pass, so about a quarter of the first price should be shown. The
    // margin of 2 leaves room for rounding.
    server.skip(std::chrono::seconds(rest * 3 / 4));
    const ink::Json shown = visitor.data(mill.look);
    const int toCollect = shown.integer("cdEndTimeOfReceivingNeedGold");
    EXPECT_NEAR(toCollect, collected.integer("cdEndTimeOfReceivingNeedGold") / 4.0, 2);
    const int toUpgrade = shown.integer("cdEndTimeOfLevelUpNeedGold");
    // One gold for each started minute: 60 seconds give 119 / 60 = 1, and 61 seconds give 120 / 60
    // = 2.
    EXPECT_EQ(toUpgrade, (shown.integer("cdEndTimeOfLevelUp") + 59) / 60);
    EXPECT_LT(toUpgrade, upgraded.integer("cdEndTimeOfLevelUpNeedGold"));

    // More time passes after the screen was opened, yet both payments below must still take the
    // prices shown on it, not lower ones.
    server.skip(std::chrono::seconds(rest / 8));
    const int gold = server.player().purse.gold;
    EXPECT_EQ(visitor.data(mill.endRest).integer("userGold"), gold - toUpgrade);
    EXPECT_EQ(visitor.data("clearCoolingGetWoodForBaiMuFang").integer("userGold"),
              gold - toUpgrade - toCollect);
    // The next one is whole again.
    EXPECT_EQ(visitor.data(mill.collect).integer("cdEndTimeOfReceivingNeedGold"),
              collected.integer("cdEndTimeOfReceivingNeedGold"));
}

TEST(Buildings, NothingRestsAfterTheHighestLevel) {
    GameServer server(oldHand());
    Visitor visitor(server);
    visitor.login();
    // The upgrade has to come before the edit, as it leaves a running rest in the state that is
    // then raised to level 60.
    EXPECT_GT(visitor.data(shop.upgrade).integer("cdEndTimeOfLevelUp"), 0);
    server.edit([](PlayerState& player) {
        player.building(BuildingKind::HardwareShop).level = 60;  // saved while it still rested
        // One below the highest level, so the upgrade at the end of this test reaches 60 and must
        // not start a rest.
        player.building(BuildingKind::LumberMill).level = 59;
        player.purse.gold = 100'000;
    });
    EXPECT_EQ(visitor.data(shop.look).integer("cdEndTimeOfLevelUp"), 0);
    EXPECT_EQ(visitor.data("upgradeForBaiMuFangGold").integer("cdEndTimeOfLevelUp"), 0);
}

TEST(Buildings, RefuseWhatCannotBePaidAndStayAsTheyWere) {
    GameServer server;
    Visitor visitor(server);
    visitor.login();
    server.edit([](PlayerState& player) {
        // The purse is small enough to be refused in both currencies. The camp's upgrade takes 2
        // of the 3 gold, and with 1 left the shop's is refused with 201.
        player.purse = {.money = 5000, .gold = 3, .wood = 1000, .mineral = 49};
        player.building(BuildingKind::LumberMill).level = 60;
    });
    EXPECT_EQ(visitor.code("upgradeForWuJinPu"), 205);
    EXPECT_EQ(visitor.code("upgradeForBaiMuFangGold"), 207);
    EXPECT_EQ(visitor.data("upgradeForZiZhongYingGold").integer("userGold"), 1);
    EXPECT_EQ(visitor.code("upgradeForWuJinPuGold"), 201);
    EXPECT_EQ(visitor.data(shop.look).integer("level"), 1);
    // The camp was upgraded for gold, so the money must be untouched by that as well as by the
    // refusals.
    EXPECT_EQ(server.player().purse.money, 5000);
}
