#include "Classes/records/ActivityInfo.h"
#include "Classes/records/HomeStatus.h"
#include "Classes/records/PromptKinds.h"
#include "engine/menu.h"
#include "tests/server/local_time.h"
#include "tests/view/gifts/winner.h"

using namespace ZR;

namespace {

constexpr const char* kMachine = "CCAutoMatLayer";
constexpr const char* kShrine = "CCBaiErGeLayer";
constexpr const char* kWine = "CCQMZJLayer";
constexpr const char* kDebate = "CCWordsWarLayer";
constexpr const char* kPrompt = "CCStrongPromptLayer";

bool canClose(Player& player, const char* screen) {
    return static_cast<ink::MenuItem*>(player.node(screen, "m_pMenuItemClose"))->isEnabled();
}

void act(Player& player, const char* screen) {
    player.tap(screen, "m_pBeginItem");
    player.wait(0.04);
}

// The action, answered with this text.
void act(Player& player, const char* screen, PackId pack, const std::string& reply) {
    player.holdReplies();
    player.tap(screen, "m_pBeginItem");
    player.reply(pack, reply);
    Post(EVENT_REMOVE_NET_INDICATOR);
}

void close(Player& player, const char* screen) {
    player.press(screen, "m_pMenuItemClose");
    EXPECT_FALSE(player.screen(screen));
}

void openBar(Player& player) {
    player.press(ink::Point{40, 320});
}

int lastPrompt(const Player& player) {
    const auto prompts = player.posted(EVENT_SHOW_STRONG_PROMPT_LAYER);
    return prompts.empty() ? -1 : prompts.back().Int(0);
}

// Client and server live at this moment, until it is changed.
struct Moment {
    explicit Moment(server::Time time) : now(time) {}
    server::Clock::Source clock() {
        return [this] { return server::Time(now); };
    }
    std::atomic<server::Time> now;
};

}  // namespace

TEST(Activities, AFirstReplyThatShowsNothingClosesTheScreen) {
    const std::tuple<EventId, const char*, const char*> screens[] = {
        {EVENT_SHOW_AUTO_MAT_LAYER, kMachine, "getFruitMachineContentDef"},
        {EVENT_SHOW_CAN_BAI_LAYER, kShrine, "worshipHeroInit"},
        {EVENT_SHOW_QMZJ_LAYER, kWine, "drinkInit"},
        {EVENT_SHOW_WORDS_WAR_LAYER, kDebate, "sheZhanQunRuInit"},
        {EVENT_SHOW_ACHIEVEMENT_LAYER, "CCAchievementLayer", "getAchievementDef"}};
    Player player;
    player.logIn();
    for (const auto& [event, screen, act] : screens) {
        for (const std::string how : {"nonsense", "nodata", "201", "202"}) {
            const EventId told = how == "201" && screen == kMachine ? EVENT_SHOW_PAY_MSG
                                 : how == "202" && screen == kDebate
                                     ? EVENT_SHOW_STRONG_PROMPT_LAYER
                                     : EVENT_SHOW_TIP_MSG;
            const std::size_t before = player.posted(told).size();
            player.server.trouble(act, *server::Trouble::read(how));
            Post(event);
            player.wait(0.4);
            EXPECT_FALSE(player.screen(screen)) << screen << " " << how;
            EXPECT_EQ(player.posted(told).size(), before + 1) << screen << " " << how;
        }
    }
}

TEST(Activities, ClosingInTheFrameOfTheActionLosesNoPrize) {
    Winner player;
    player.show(EVENT_SHOW_AUTO_MAT_LAYER);
    for (const char* button : {"m_pBeginItem", "m_pMenuItemClose"})
        static_cast<ink::MenuItem*>(player.node(kMachine, button))->activate();
    player.wait(0.5);
    ASSERT_TRUE(player.screen(kMachine));
    ASSERT_TRUE(player.waitFor([&] { return canClose(player, kMachine); }));
    player.expectPursesAgree();
    close(player, kMachine);
}

TEST(FruitMachine, TheLightStopsOnThePrizeInEveryWindow) {
    for (const ink::Size window : kAllWindows) {
        Winner player(window);
        player.show(EVENT_SHOW_AUTO_MAT_LAYER);
        act(player, kMachine);
        player.wait(2.5);
        player.keepPicture("fruit-machine-spinning");
        act(player, kMachine);
        EXPECT_EQ(player.server.count("runFruitMachine"), 1);
        ASSERT_TRUE(player.waitFor([&] { return canClose(player, kMachine); }));
        player.keepPicture("fruit-machine");

        const auto place = [&](const std::string& name) {
            return player.node(kMachine, name)->position();
        };
        const int cell = Game().m_pAutoMatLayerInfo->m_FruitMachineContentDefId;
        EXPECT_EQ(place("m_pRunSprite"), place("m_pMatSprite" + std::to_string(cell)));
        EXPECT_NEAR(place("m_pMatSprite2").x - place("m_pMatSprite1").x, 92 + 0.0073 * window.width,
                    0.01);
        EXPECT_EQ(player.text(kMachine, "m_pTimeLabel"), "2");
    }
}

TEST(FruitMachine, FreeSpinsThenGoldOnes) {
    Winner player;
    openBar(player);
    const auto spin = [&] {
        ASSERT_FALSE(canClose(player, kMachine));
        ASSERT_TRUE(player.waitFor([&] { return canClose(player, kMachine); }));
        player.expectPursesAgree();
    };
    for (int left = 2; left >= 0; --left) {
        player.show(EVENT_SHOW_AUTO_MAT_LAYER);
        act(player, kMachine);
        spin();
        close(player, kMachine);
        EXPECT_EQ(Game().m_pActivityStatusInfo->m_FruitMachineStatus, int(left > 0));
    }
    player.show(EVENT_SHOW_AUTO_MAT_LAYER);
    const auto answer = [&](const char* button) {
        act(player, kMachine);
        player.wait(0.3);
        player.tapText(button);
        player.wait(0.3);
    };
    answer("取  消");
    for (int i = 0; i < 6; ++i) {
        answer("确  定");
        spin();
    }
    EXPECT_EQ(player.server.count("runFruitMachineByGold"), 6);
    player.server.edit([](server::PlayerState& kept) { kept.purse.gold = 0; });
    answer("确  定");
    EXPECT_EQ(player.posted(EVENT_SHOW_PAY_MSG).size(), 1u);
    EXPECT_TRUE(canClose(player, kMachine));
}

TEST(FruitMachine, TheLightKeepsItsPace) {
    Winner player;
    player.show(EVENT_SHOW_AUTO_MAT_LAYER);
    // The frames before each step of a spin.
    const auto spinTo = [&](int cell) {
        act(player, kMachine, PACK_AUTO_MAT_INFO,
            R"({"data":{"playTime":{"remainTimes":1},"reward":{"fruitMachineContentDefId":)" +
                std::to_string(cell) + "}}}");
        std::vector<int> frames{0};
        const ink::Node& light = *player.node(kMachine, "m_pRunSprite");
        while (!canClose(player, kMachine) && frames.back() < 100) {
            const ink::Point before = light.position();
            player.wait(0.02);
            ++frames.back();
            if (light.position() != before) frames.push_back(0);
        }
        frames.pop_back();
        return frames;
    };
    std::vector<int> frames = spinTo(16);
    ASSERT_EQ(frames.size(), 63u);
    const std::pair<int, double> paces[] = {{1, 1},      {2, 0.33},  {4, 0.33},   {5, 0.125},
                                            {8, 0.067},  {16, 0.05}, {44, 0.067}, {57, 0.125},
                                            {59, 0.333}, {62, 0.5},  {63, 1}};
    for (const auto& [step, seconds] : paces)
        EXPECT_NEAR(frames[step - 1] * 0.02, seconds, 0.025) << step;
    frames = spinTo(1);
    ASSERT_EQ(frames.size(), 33u);
    EXPECT_EQ(frames[12], 50);  // it crawls
    EXPECT_LT(frames[13], 5);
    EXPECT_TRUE(player.reads("很遗憾 -_-!"));
}

TEST(FruitMachine, OddRepliesNeitherLockItNorPayTwice) {
    Winner player;
    player.show(EVENT_SHOW_AUTO_MAT_LAYER);
    const int gold = GetPlayerData().m_Gold;
    for (const char* reward : {R"("fruitMachineContentDefId":-900,"rewardType":77)",
                               R"("fruitMachineContentDefId":2000000,"rewardType":2,"amount":7)"}) {
        act(player, kMachine, PACK_AUTO_MAT_INFO,
            R"({"data":{"playTime":{"remainTimes":1},"reward":{)" + std::string(reward) + "}}}");
        ASSERT_TRUE(player.waitFor([&] { return canClose(player, kMachine); }));
    }
    act(player, kMachine, PACK_AUTO_MAT_INFO, R"({"code":1})");
    EXPECT_TRUE(canClose(player, kMachine));
    EXPECT_EQ(GetPlayerData().m_Gold, gold + 7);
    EXPECT_EQ(player.posted(EVENT_TALKING_DATA_REWARD).size(), 1u);
    EXPECT_TRUE(player.posted(EVENT_SHOW_TIP_MSG).empty());
}

TEST(Worship, ThreeVisitsWithWaitsBetween) {
    Moment moment(localTime(1, 9));
    Winner player(kAllWindows[0], moment.clock());
    openBar(player);
    const auto visitLater = [&] {
        close(player, kShrine);
        moment.now += 600;
        player.show(EVENT_SHOW_CAN_BAI_LAYER);
        act(player, kShrine);
    };
    player.show(EVENT_SHOW_CAN_BAI_LAYER);
    player.wait(1);
    act(player, kShrine);
    for (const char* time : {"0:10:0", "0:9:59", "0:9:58"}) {
        EXPECT_EQ(player.text(kShrine, "m_pCDTimeLabel"), time);
        player.wait(1);
    }
    act(player, kShrine);
    EXPECT_EQ(lastPrompt(player), STRONG_PROMPT_WORSHIP_NOT_YET);
    player.screen(kPrompt)->removeFromParent();

    visitLater();
    EXPECT_EQ(Game().m_pActivityStatusInfo->m_WorshipHeroStatus, 0);
    visitLater();
    EXPECT_TRUE(player.reads("武圣显灵！获得铜钱2000."));
    player.screen(kPrompt)->removeFromParent();
    player.expectPursesAgree();
    EXPECT_EQ(player.text(kShrine, "m_pCanBaiTimesLabel"), "3/3");
    EXPECT_EQ(player.text(kShrine, "m_pCanBaiTimesLable"), "1");
    player.wait(2.5);
    player.keepPicture("worship");

    visitLater();
    EXPECT_EQ(player.text(kShrine, "m_pCanBaiTimesLable"), "1");
    EXPECT_EQ(lastPrompt(player), STRONG_PROMPT_WORSHIP_DAILY_LIMIT);
    EXPECT_EQ(player.server.count("runWorshipHero"), 3);
}

TEST(Wine, TheLineFollowsTheClockAndACupFillsTheStamina) {
    Moment moment(localTime(1, 13));
    Winner player(kAllWindows[1], moment.clock());
    openBar(player);
    player.show(EVENT_SHOW_QMZJ_LAYER);
    EXPECT_TRUE(player.reads("3.第一次饮酒时间为12:00～13:00；"));
    player.keepPicture("wine");
    close(player, kWine);
    EXPECT_EQ(Game().m_pActivityStatusInfo->m_DrinkStatus, 1);

    player.show(EVENT_SHOW_QMZJ_LAYER);
    act(player, kWine);
    EXPECT_TRUE(player.reads("饮酒成功！体力已经补满！"));
    EXPECT_EQ(GetPlayerData().m_Hp, GetPlayerData().m_HpMax);
    EXPECT_EQ(GetPlayerData().m_Hp, player.server.player().stamina.points);
    player.dismiss("CCTipLayer");
    player.wait(1);
    EXPECT_TRUE(player.reads("酒已经被英雄喝光了！"));
    moment.now += 60;
    player.wait(1);
    EXPECT_TRUE(player.reads("酒还未熟，英雄请稍后再来"));
    close(player, kWine);
    EXPECT_EQ(Game().m_pActivityStatusInfo->m_DrinkStatus, 0);

    moment.now = localTime(1, 18) - 1;
    player.show(EVENT_SHOW_QMZJ_LAYER);
    moment.now += 1;
    player.wait(1);
    EXPECT_TRUE(player.reads("酒已煮熟，请英雄一饮而尽吧！"));
    Game().m_pConstantInfo.Clear();
    player.wait(1);
    EXPECT_TRUE(player.reads("酒还未熟，英雄请稍后再来"));
}

TEST(Wine, TheScreenLeftOpenSinceNoonKnowsOfTheEveningsCup) {
    Moment moment(localTime(1, 13));
    Winner player(kAllWindows[1], moment.clock());
    player.show(EVENT_SHOW_QMZJ_LAYER);
    act(player, kWine);
    player.dismiss("CCTipLayer");
    moment.now = localTime(1, 18, 30);  // the hours between were spent minimised
    player.wait(2);
    EXPECT_TRUE(player.reads("酒已煮熟，请英雄一饮而尽吧！"));
    player.wait(5);
    EXPECT_EQ(player.server.count("drinkInit"), 2);
}

TEST(WordWar, ThreeBoutsADay) {
    Winner player;
    openBar(player);
    player.show(EVENT_SHOW_WORDS_WAR_LAYER);
    for (int bout = 0; bout < 3; ++bout) {
        act(player, kDebate);
        player.expectPursesAgree();
        ASSERT_TRUE(player.waitForScreen(kPrompt));
        player.screen(kPrompt)->removeFromParent();
        // The next bout can begin now, at the price that is shown.
        EXPECT_EQ(player.text(kDebate, "m_pBetGoldLable"),
                  std::to_string(Game().m_pWordsWarInfo->m_Gold));
        ASSERT_TRUE(player.waitFor([&] { return canClose(player, kDebate); }));
        if (bout == 1) player.keepPicture("word-war");
    }
    EXPECT_TRUE(player.reads("您的挑战次数已用完。"));
    act(player, kDebate);
    EXPECT_EQ(lastPrompt(player), STRONG_PROMPT_NO_CHALLENGES_LEFT);
    player.screen(kPrompt)->removeFromParent();
    close(player, kDebate);
    EXPECT_EQ(Game().m_pActivityStatusInfo->m_SheZhanQunRuStatus, 0);
}

TEST(WordWar, TheDrumsSettleFromTheRightAndNoReplyLocksIt) {
    Winner player;
    player.show(EVENT_SHOW_WORDS_WAR_LAYER);
    for (const char* incomplete : {"{}", R"({"code":1})"}) {
        act(player, kDebate, PACK_WORDS_WAR_INFO, incomplete);
        player.wait(0.1);
        EXPECT_TRUE(canClose(player, kDebate));
    }
    EXPECT_TRUE(player.posted(EVENT_SHOW_TIP_MSG).empty());

    act(player, kDebate, PACK_WORDS_WAR_INFO, R"({"code":1,"data":{"rewardTotalGold":912345}})");
    EXPECT_EQ(player.posted(EVENT_TALKING_DATA_REWARD).back().Text(0), "912325");
    player.wait(0.1);
    std::string drums;
    for (int settled = 1; settled <= 5; ++settled) {
        player.wait(0.7);
        drums.clear();
        for (int drum = settled; drum >= 1; --drum)
            drums += player.text(kDebate, "m_pGetGoldLable" + std::to_string(drum));
        EXPECT_EQ(drums, std::string("12345").substr(5 - settled));
    }
    player.wait(0.9);
    EXPECT_EQ(lastPrompt(player), -1);
    player.wait(0.2);
    EXPECT_EQ(lastPrompt(player), STRONG_PROMPT_NEGOTIATION_GOLD);
    EXPECT_FALSE(canClose(player, kDebate));
    player.wait(1.1);
    EXPECT_TRUE(canClose(player, kDebate));
}

TEST(Midnight, AScreenThatWasLeftOpenShowsWhatTheNewDayCosts) {
    Moment moment(localTime(1, 23, 59));
    Winner player(kAllWindows[0], moment.clock());
    player.screen("CCBaseBackLayer")->removeFromParent();  // it would close them a moment later
    const auto overnight = [&](EventId screen, const char* shown) {
        moment.now = localTime(1, 23, 59);
        player.server.edit([](server::PlayerState& kept) {
            kept.today.date = "2014-05-01";
            kept.today.spins = 3;
            kept.today.bouts = 2;
        });
        player.show(screen);
        EXPECT_TRUE(player.reads(shown));
        moment.now += 120;
    };
    overnight(EVENT_SHOW_WORDS_WAR_LAYER, "200");
    act(player, kDebate);
    player.expectPursesAgree();
    player.screen(kDebate)->removeFromParent();

    overnight(EVENT_SHOW_AUTO_MAT_LAYER, "0");
    const int gold = GetPlayerData().m_Gold;
    act(player, kMachine);
    player.wait(0.3);
    player.tapText("确  定");
    player.wait(0.3);
    EXPECT_EQ(GetPlayerData().m_Gold, gold);
    EXPECT_EQ(player.text(kMachine, "m_pTimeLabel"), "2");
    ASSERT_TRUE(player.waitFor([&] { return canClose(player, kMachine); }));
    player.expectPursesAgree();
}
