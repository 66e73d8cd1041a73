#include "server/rules/guide.h"

#include <gtest/gtest.h>

#include "server/rules/bones.h"
#include "server/rules/cauldron.h"
#include "server/rules/souls.h"
#include "server/web/saved_shape.h"
#include "tests/server/refusal_of.h"

using namespace server;

TEST(GuideRules, TheFirstSoulIsOneOfThreeAndChosenOnce) {
    PlayerState player = firstState("novice");
    EXPECT_EQ(refusalOf([&] { chooseFirstSoul(player, 60); }), BadRequest);
    chooseFirstSoul(player, 6);
    chooseFirstSoul(player, 117);
    ASSERT_EQ(player.souls.size(), 1u);
    EXPECT_EQ(soulOnBall(player, 1)->kind, 6);
}

TEST(GuideRules, TheFreeDrawBringsOneSoul) {
    PlayerState player = firstState("novice");
    PlayerState beyond = player;
    beyond.guideStep = 23;
    EXPECT_EQ(refusalOf([&] { drawGuideSoul(beyond); }), BadRequest);

    EXPECT_EQ(drawGuideSoul(player), 182);
    EXPECT_EQ(drawGuideSoul(player), 182);  // the first reply may have been lost
    takeSummoned(player, Payment::Materials);
    EXPECT_EQ(refusalOf([&] { drawGuideSoul(player); }), BadRequest);
}

TEST(GuideRules, EachStepBringsWhatWasSkippedAndNothingTwice) {
    struct Case {
        int step, stagesWon, souls;
        bool secondBallOpen, secondBallHeld;
    };
    const Case cases[] = {{1, 0, 0, false, false}, {5, 0, 1, false, false}, {6, 1, 1, false, false},
                          {16, 2, 1, true, false}, {23, 2, 2, true, false}, {28, 2, 2, true, true},
                          {32, 3, 2, true, true}};
    for (const Case& one : cases) {
        SCOPED_TRACE(one.step);
        PlayerState player = firstState("novice");
        player.guideStep = one.step;
        player.cauldron.waitingSoul = 182;
        supplyForGuideStep(player);
        const int money = player.purse.money;
        supplyForGuideStep(player);
        EXPECT_EQ(player.purse.money, money);
        EXPECT_EQ(player.campaign.stageComplete, one.stagesWon);
        EXPECT_EQ(std::ssize(player.souls), one.souls);
        EXPECT_EQ(player.cauldron.waitingSoul == 0, one.souls == 2);
        EXPECT_EQ(isOpen(player, 2), one.secondBallOpen);
        EXPECT_EQ(soulOnBall(player, 2) != nullptr, one.secondBallHeld);
    }
}
