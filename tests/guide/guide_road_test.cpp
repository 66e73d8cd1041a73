// The guide from end to end against the server: played through, left and spoiled.

#include <gtest/gtest.h>

#include <set>

#include "Classes/Common/Settings.h"
#include "server/rules/souls.h"
#include "server/rules/statues.h"
#include "tests/guide/novice.h"

using namespace ZR;

namespace {

bool playToTheEnd(Novice& player) {
    return player.playUntil([&] {
        return !player.posted(EVENT_SHOW_PUSH_QUEUE_INFOS_LAYER).empty() && !Novice::isGuided();
    });
}

// Nothing is lost and nothing given twice, whichever way the player came.
void expectAllGivenOnce(Novice& player, int hero) {
    const server::PlayerState state = player.server.player();
    EXPECT_EQ(state.guideStep, 37);
    ASSERT_EQ(state.souls.size(), 2u);
    ASSERT_TRUE(server::soulOnBall(state, 1) && server::soulOnBall(state, 2));
    EXPECT_EQ(server::soulOnBall(state, 1)->kind, hero);
    EXPECT_EQ(server::soulOnBall(state, 2)->kind, 182);
    EXPECT_EQ(state.cauldron.waitingSoul, 0);
    EXPECT_EQ(state.campaign.stageComplete, 3);
    EXPECT_EQ(state.bones.at(0).level, 2);
    EXPECT_EQ(server::groundStatues(state).size(), 1u);
}

}  // namespace

TEST(GuideRoad, LeadsFromTheRoleToTheFreeCity) {
    const std::tuple<ink::Size, int, int> cases[] = {
        {{1136, 640}, 1, 6}, {{960, 640}, 2, 62}, {{1024, 768}, 3, 117}};
    for (const auto& [size, card, hero] : cases) {
        const std::string name = "guide-" + std::to_string(int(size.width)) + "-";
        SCOPED_TRACE(name);
        Novice player(Player::as("novice", size));
        player.card = card;
        ASSERT_TRUE(player.comeIn());
        ASSERT_TRUE(player.createRole());
        ASSERT_TRUE(player.waitForScreen("GCWelcomDialog"));
        EXPECT_TRUE(player.reads("欢迎进入《琉砂夜曲》的世界!"));

        const ink::Size window = ink::Director::instance().winSize();
        for (int step = 0; step < Tools::kGuideFinished; ++step) {
            ASSERT_TRUE(player.playTo(step)) << "step " << step << ", not " << Novice::step();
            player.wait(0.45);
            player.savePicture(name + (step < 10 ? "0" : "") + std::to_string(step));
            const std::optional<Novice::Arrow> arrow = Novice::arrow();
            if (!arrow) continue;
            EXPECT_EQ(arrow->box.intersection({{}, window}), arrow->box) << "step " << step;
            const std::size_t events = player.posted().size();
            for (const ink::Point parts : {ink::Point{0.02f, 0.98f}, {0.98f, 0.5f}, {0.5f, 0.01f}})
                if (step != 24) player.tap(window.at(parts));
            EXPECT_EQ(player.posted().size(), events) << "a stray tap gets through step " << step;
        }
        ASSERT_TRUE(playToTheEnd(player));
        player.wait(0.6);
        player.savePicture(name + "39");
        EXPECT_EQ(Game().m_GuideStep, 40);
        EXPECT_TRUE(player.screen("CCKeepLogingPrizeLayer"));
        expectAllGivenOnce(player, hero);
    }
}

// The guide and the screens test a touch each by itself, and must agree to the last point.
TEST(GuideRoad, TapsInTheCornersOfTheTargetsLeadOn) {
    for (const ink::Point corner : {ink::Point{0.02f, 0.02f}, {0.98f, 0.98f}}) {
        Novice player(Novice::at(0));
        ASSERT_TRUE(player.comeIn());
        for (int step = 0; step < Tools::kGuideFinished; ++step) {
            ASSERT_TRUE(player.playTo(step)) << "step " << step << ", not " << Novice::step();
            player.wait(0.6);
            if (Novice::step() != step || !player.layer() || !Novice::arrow()) continue;
            const ink::Rect box = player.layer()->GetTargetBox().value();
            player.tap(box.origin + box.size.at(corner));
            player.wait(0.1);
            EXPECT_EQ(Novice::step(), step + 1);
            if (step == 27) {
                EXPECT_EQ(player.server.player().guideStep, 28);
            }
        }
        EXPECT_TRUE(player.posted(EVENT_SHOW_ZHONGJUNZHANG_LAYER).empty());
        expectAllGivenOnce(player, 62);
    }
}

// He waits for no panel to come to rest, and his finger first slips just off the target.
TEST(GuideRoad, AHastyPlayerIsNeverSentToTheLogin) {
    for (const bool slips : {false, true}) {
        SCOPED_TRACE(slips ? "slipping" : "tapping");
        Novice player(Novice::at(0, {960, 640}));
        ASSERT_TRUE(player.comeIn());
        int tries = 0;
        for (int turn = 0; turn < 5000 && Novice::step() < 38; ++turn) {
            ASSERT_FALSE(player.seesTip()) << "step " << Novice::step();
            const std::optional<ink::Rect> box =
                player.layer() && Novice::arrow() ? player.layer()->GetTargetBox() : std::nullopt;
            if (box) {
                const bool slipsNow = slips && ++tries % 3 != 0;
                const ink::Point end =
                    slipsNow ? ink::Point{box->right() + 3, box->centre().y} : box->centre();
                ink::TouchDispatcher::instance().press(box->centre());
                ink::TouchDispatcher::instance().release(end);
            }
            const bool needsNoArrow =
                !player.layer() || Novice::step() == 1 || Novice::step() == 32;
            needsNoArrow ? player.takeTurn() : player.wait(0.02);
        }
        ASSERT_EQ(Novice::step(), 38);
        expectAllGivenOnce(player, 62);
    }
}

// The flag of one request too many or too few would move the place where a login resumes.
TEST(GuideRoad, ReportsJustTheStepsThatTheLoginKnows) {
    Novice player(Novice::at(0));
    ASSERT_TRUE(player.comeIn());
    std::set<int> heard;
    ASSERT_TRUE(player.playUntil([&] {
        heard.insert(player.server.player().guideStep);
        return !Novice::isGuided();
    }));
    std::set<int> sent{0};
    for (const auto& [step, _] : Game().m_ReportedGuideSteps)
        sent.insert(step);
    EXPECT_EQ(sent, (std::set{0, 2, 5, 6, 12, 15, 16, 20, 28, 31, 32, 37}));
    EXPECT_EQ(heard, sent);
}

// Each life ends as soon as the server has heard of one more step.
TEST(GuideRoad, GoesOnAfterQuittingAtEveryReportedStep) {
    struct Life {
        int resumesAt;
        int quitsAt;
    };
    const std::vector<std::vector<Life>> players{
        {{0, 0}, {0, 2}, {2, 5}, {6, 12}, {13, 15}, {17, 20}, {24, 28}, {29, 31}, {32, 37}},
        {{0, 6}, {6, 16}, {17, 20}, {24, 23}, {24, 32}, {32, 37}},
    };
    for (const std::vector<Life>& lives : players) {
        Player::Options options = Novice::at(0);
        for (const Life& life : lives) {
            SCOPED_TRACE("quits at " + std::to_string(life.quitsAt));
            Novice player(options);
            player.card = 3;
            ASSERT_TRUE(player.comeIn());
            ASSERT_EQ(Novice::step(), life.resumesAt);
            const auto reported = [&] { return player.server.player().guideStep; };
            ASSERT_TRUE(player.playUntil([&] { return reported() >= life.quitsAt; }));
            ASSERT_EQ(reported(), life.quitsAt);
            options.server.prepare = [kept = player.server.player()](auto& state) { state = kept; };
        }
        Novice player(options);
        ASSERT_TRUE(player.comeIn());
        EXPECT_TRUE(playToTheEnd(player));
        EXPECT_TRUE(player.posted(EVENT_GC_START_GUIDE).empty());
        expectAllGivenOnce(player, 117);
    }
}

// Either the guide goes on, or a tip leads to the login and it goes on from there.
TEST(GuideRoad, NoSpoiledReplyStrandsThePlayer) {
    struct Case {
        int reported;  // where he logs in
        int step;      // from which the request is spoiled
        const char* act;
        int goal;
    };
    const Case cases[] = {
        {0, 1, "newBieGuideSelectSoul", 3},
        {2, 3, "getCastleDef", 5},
        {2, 4, "newBieGuideCenter", 7},
        {2, 5, "getNewbieGuideFightReward", 7},
        {2, 5, "getUserInfoForHome", 7},
        {6, 9, "getUpgradeDragonBonePriceInfo", 13},
        {6, 11, "upgradeDragonBone", 13},
        {16, 17, "*", 24},
        {16, 19, "newBieGuideCenter", 24},
        {16, 22, "*", 24},
        {23, 24, "*", 29},
        {23, 27, "*", 29},
        {32, 33, "*", 37},
        {32, 36, "addStoneFighter", 37},
    };
    for (const Case& one : cases) {
        for (const char* how : {"nonsense", "{}", "201"}) {
            SCOPED_TRACE(testing::Message() << how << " in step " << one.step << ": " << one.act);
            Novice player(Novice::at(one.reported));
            ASSERT_TRUE(player.comeIn());
            ASSERT_TRUE(player.playTo(one.step));
            server::Trouble trouble =
                server::Trouble::read(how).value_or(server::Trouble{.reply = how});
            trouble.times = 1;
            player.server.trouble(one.act, trouble);
            for (int tips = 0; !player.playUntil([&] { return Novice::step() >= one.goal; }) ||
                               player.seesTip();) {
                ASSERT_TRUE(player.seesTip()) << "stranded in step " << Novice::step();
                ASSERT_LT(tips++, 3);
                player.wait(0.6);
                player.tap(player.screen("CCTipLayer") ? "CCTipLayer" : "CCReTryLayer",
                           "m_pOKMenu");
                player.wait(0.6);
                if (player.screen("CCLoginLayer")) {
                    ASSERT_TRUE(player.comeIn());
                }
            }
        }
    }
}

// The first check for new files comes with the guide's last step. Its reply fails, then its list.
TEST(GuideRoad, AnUpdateThatFailsAtTheEndLeadsToTheWholeCity) {
    for (const char* how : {"nonsense", "nodata"}) {
        SCOPED_TRACE(how);
        Novice player(Novice::at(32));
        Settings settings = Settings::Get();
        settings.update = "on";
        Settings::Use(settings);
        player.server.trouble("resourceDownload", server::Trouble::read(how).value());
        ASSERT_TRUE(player.comeIn());
        EXPECT_FALSE(playToTheEnd(player));
        ASSERT_TRUE(player.screen("CCTipLayer"));
        player.wait(0.6);
        player.tap("CCTipLayer", "m_pCloseMenu");
        EXPECT_TRUE(playToTheEnd(player));
        EXPECT_EQ(player.posted(EVENT_RESET_BASE_SCENCE).size(), 1u);
    }
}
