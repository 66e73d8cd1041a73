/*
 * Checks the cauldron and the inn by calling their rules directly, with times passed in instead of
 * a running clock. A summoned soul waits in the cauldron until it is taken, released or lodged,
 * and while it waits no other is summoned. Inn guests arrive once a day, fill the free rooms and
 * leave after a day. The tests share a fixture with one player and seeded dice, so each call
 * starts from what the last one left.
 */
#include "server/rules/cauldron.h"

#include <gtest/gtest.h>

#include "server/rules/data.h"
#include "server/rules/souls.h"
#include "server/rules/stages.h"
#include "server/web/saved_shape.h"
#include "tests/server/refusal_of.h"

using namespace server;

namespace {

constexpr Time noon = 1'700'000'000;

struct CauldronRules : testing::Test {
    // Gives the refusal code in place of the summoned kind, but a summon that succeeds still
    // changes the player.
    Code summonAt(Time now, int region = 1) {
        return refusalOf([&] { summon(player, region, now, dice); });
    }

    PlayerState player = firstState("new");
    Dice dice{1};
};

}  // namespace

TEST_F(CauldronRules, ASummonCostsStaminaAndRestsButAWaitingSoulComesFree) {
    EXPECT_EQ(summonAt(noon, 2), StageLocked);
    const int kind = summon(player, 1, noon, dice);
    // The soul is still waiting, so the same kind comes back despite the rest, and the 95 points
    // below show that stamina was paid once.
    EXPECT_EQ(summon(player, 1, noon, dice), kind);
    EXPECT_EQ(player.stamina.points, 95);

    // A waiting soul would be handed out again and hide the rest, so it has to go before Cooling
    // can be seen.
    releaseSummoned(player);
    EXPECT_EQ(refusalOf([&] { releaseSummoned(player); }), NotOwned);
    EXPECT_EQ(summonAt(noon + 59), Cooling);
    player.stamina.points = 4;
    // The rest is over after 60 seconds, so now the stamina is what stands in the way: 4 points
    // don't reach the 5 a summon costs.
    EXPECT_EQ(summonAt(noon + 60), TooLittleStamina);
}

TEST_F(CauldronRules, GrowsWithThePlayerUpToTheCitysFifthPicture) {
    for (const auto& [level, picture] : {std::pair{1, 1}, {12, 2}, {48, 5}, {200, 5}}) {
        player.level = level;
        // Three steps of the status share a picture, so level 12 needs a status from 3 to 5. Level
        // 200 must not go past picture 5.
        EXPECT_EQ(cauldronStatus(player) / 3 + 1, picture) << level;
    }
}

TEST_F(CauldronRules, LaterRegionsGiveMoreStars) {
    player.campaign.stageComplete = stageCount;
    const auto starsOf = [&](int region) {
        int stars = 0;
        for (int i = 0; i < 100; ++i) {
            // Clears both the waiting soul and the rest, so each round summons afresh, and 5
            // points pay for exactly one summon.
            player.cauldron = {};
            player.stamina.points = 5;
            stars += soulKind(summon(player, region, noon, dice)).stars;
        }
        return stars;
    };
    // Over a hundred summons, 30 stars are a lead of 0.3 stars a soul, enough to stand clear of
    // chance.
    EXPECT_GT(starsOf(7), starsOf(1) + 30);
    EXPECT_GT(starsOf(13), starsOf(7) + 30);
}

TEST_F(CauldronRules, ANewPlayerCanPayForTheGuidesSoulWhileThereIsRoom) {
    for (const Payment payment : {Payment::Materials, Payment::Gold}) {
        player.cauldron.waitingSoul = 182;
        takeSummoned(player, payment);
        EXPECT_EQ(player.souls.back().kind, 182);
    }
    // What is left after one payment in materials and one in gold. The gold fell from 200 to 170,
    // so the second cost 30.
    EXPECT_EQ(player.purse, (Resources{.money = 3800, .gold = 170, .wood = 700, .mineral = 700}));

    while (refusalOf([&] { requireRoomForSoul(player); }) == Done)
        gainSoul(player, 1);
    player.cauldron.waitingSoul = 182;
    EXPECT_EQ(refusalOf([&] { takeSummoned(player, Payment::Gold); }), NoRoomForSoul);
}

TEST_F(CauldronRules, GuestsComeOnceADayToFreeRoomsAndStayADay) {
    player.innRooms = 3;
    lookIntoInn(player, noon, dice);
    lookIntoInn(player, noon, dice);
    ASSERT_EQ(player.guests.size(), 2u);
    // Forgets that today's guests have come, as a new day would. Two rooms are taken, so just one
    // more guest fits.
    player.today = {};
    lookIntoInn(player, noon + 1, dice);
    ASSERT_EQ(player.guests.size(), 3u);
    player.cauldron.waitingSoul = 182;
    EXPECT_EQ(refusalOf([&] { lodgeSummoned(player, noon + 1); }), InnFull);

    const int first = player.guests.front().id;
    // Copied, because recruiting takes the guest out of the list before his kind is compared.
    const Guest last = player.guests.back();
    const Time tomorrow = noon + secondsPerDay;
    player.purse.gold = 1000;
    // The first guest came at noon and his day is over, while the last came a second later and can
    // still be recruited.
    EXPECT_EQ(refusalOf([&] { dismissGuest(player, first, tomorrow); }), NotOwned);
    recruitGuest(player, last.id, Payment::Gold, tomorrow);
    EXPECT_EQ(player.souls.back().kind, last.kind);
    EXPECT_TRUE(guestsAt(player, tomorrow).empty());
}

TEST_F(CauldronRules, TheDaysGuestsWaitForAFreeRoom) {
    player.innRooms = 1;
    player.cauldron.waitingSoul = 182;
    lodgeSummoned(player, noon);
    // The lodged soul holds the single room at first. Each dismissal then lets in one of the day's
    // two guests, and the fourth look finds nobody left.
    for (const std::size_t guests : {1, 1, 1, 0}) {
        lookIntoInn(player, noon, dice);
        ASSERT_EQ(guestsAt(player, noon).size(), guests);
        if (guests > 0) dismissGuest(player, player.guests.back().id, noon);
    }
}

TEST_F(CauldronRules, GuestsOfAClockThatWasAheadTakeNobodysRoom) {
    player.innRooms = 2;
    // The clock runs ahead to 96 hours, falls back to 0 and climbs again. Guests dated in the
    // future must neither block the two rooms nor overfill them.
    for (const int hours : {72, 96, 0, 60, 72}) {
        const Time now = noon + hours * secondsPerHour;
        player.today = {};
        lookIntoInn(player, now, dice);
        EXPECT_EQ(guestsAt(player, now).size(), 2u) << hours;
    }
}

TEST_F(CauldronRules, WhomAClockThatWasAheadLodgedStaysOrWaitsForARoom) {
    const auto store = [&](auto lodge, int kind, Time now) {
        player.cauldron.waitingSoul = kind;
        lodge(player, now);
    };
    const auto kindsAt = [&](Time now) {
        std::vector<int> kinds;
        for (const Guest& guest : guestsAt(player, now))
            kinds.push_back(guest.kind);
        return kinds;
    };
    const Time ahead = noon + 8 * secondsPerHour;
    player.innRooms = 2;
    // Soul 1 came 16 hours before noon, and 2 and 3 came 8 hours after it, when his day was just
    // over. Seen from noon, all three claim the two rooms, so 3 has to wait.
    store(lodgeSummoned, 1, ahead - secondsPerDay);
    store(lodgeSummoned, 2, ahead);
    store(lodgeSummoned, 3, ahead);
    EXPECT_EQ(kindsAt(noon), (std::vector{1, 2}));
    // The new room goes to soul 4 and not to 3, who is still waiting. Once the day of soul 1 ends,
    // 3 moves in.
    store(lodgeSummonedInNewRoom, 4, noon);
    EXPECT_EQ(kindsAt(noon), (std::vector{1, 2, 4}));
    EXPECT_EQ(kindsAt(ahead), (std::vector{2, 4, 3}));
}

TEST_F(CauldronRules, EachRoomIsDearerUpToTheLimit) {
    // Must be read before buying, since the purchase already raises the price of the next room.
    const int price = nextRoomGold(player);
    buyRoom(player);
    EXPECT_EQ(player.purse.gold, 200 - price);
    EXPECT_GT(nextRoomGold(player), price);
    player.innRooms = constant("JuXianZhuangSoulSlotLimit");
    EXPECT_EQ(refusalOf([&] { buyRoom(player); }), HighestLevel);
}
