#include "tests/random_player/random_player.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <iostream>

#include "Classes/dispatch/GameEventProcessCenter.h"
#include "engine/menu.h"
#include "tests/random_player/entrances.h"

using namespace ZR;

namespace {

// --- Games on demand: a test for each of PLAY_SEEDS ---------------------------------------------

std::string setting(const char* name) {
    const char* value = std::getenv(name);
    return value ? value : "";
}

class RandomPlay : public testing::Test {
  public:
    explicit RandomPlay(unsigned seed) : seed_(seed) {}

    static void TearDownTestSuite() {
        std::printf("%d touches, %d spoiled replies\n", touches_, spoiledReplies_);
        std::printf("Never reached:");
        for (const std::string& screen : screensNamed(words())) {
            if (!reached_.contains(screen)) std::printf(" %s", screen.c_str());
        }
        std::printf("\n");
    }

  private:
    static std::vector<std::string> words() {
        std::vector<std::string> words = StringUtil::Split(setting("PLAY_SCREENS"), ",");
        std::erase(words, "");
        return words;
    }

    void TestBody() override {
        RandomPlayer::Plan plan{.seed = seed_, .kind = setting("PLAY_AS")};
        if (const int steps = StringUtil::IntValue(setting("PLAY_STEPS"))) plan.steps = steps;
        if (const std::string trouble = setting("PLAY_TROUBLE"); !trouble.empty())
            plan.trouble = StringUtil::IntValue(trouble);
        if (!words().empty()) {
            plan.screens = screensNamed(words());
            ASSERT_FALSE(plan.screens.empty()) << "no screen is named like PLAY_SCREENS";
        }
        RandomPlayer player(plan);
        player.play();
        reached_.insert(player.reached().begin(), player.reached().end());
        touches_ += player.touches();
        spoiledReplies_ += player.spoiledReplies();
    }

    static inline std::set<std::string> reached_;
    static inline int touches_ = 0;
    static inline int spoiledReplies_ = 0;
    const unsigned seed_;
};

const bool registered = [] {
    unsigned first = 0;
    unsigned last = 0;
    const int numbers = std::sscanf(setting("PLAY_SEEDS").c_str(), "%u-%u", &first, &last);
    for (unsigned seed = first; numbers > 0 && seed <= std::max(first, last); ++seed) {
        testing::RegisterTest("RandomPlay", ("Seed" + std::to_string(seed)).c_str(), nullptr,
                              nullptr, __FILE__, __LINE__,
                              [seed]() -> RandomPlay* { return new RandomPlay(seed); });
    }
    return true;
}();

// --- The player himself -------------------------------------------------------------------------

// A dialog that takes every touch, with one button that closes it or is dead.
class Planted : public Screen {
  public:
    explicit Planted(bool closes) {
        SetClass("Planted", {.priority = TOUCH_DIALOG});
        const auto menu = ink::Menu::create({ink::MenuItemImage::create(
            "btn_2_normal.png", "", {this, [this] { removeFromParent(); }})});
        addChild(menu);
        if (closes) m_Touches.Add(menu);
    }
};

}  // namespace

TEST(RandomPlayer, FindsADeadCloseButton) {
    for (const bool closes : {true, false}) {
        RandomPlayer random({.seed = 1});
        random.player().enterCity();
        GameEventProcessCenter::g_pScene->addChild(ink::make<Planted>(closes), Z_DIALOG);
        EXPECT_EQ(random.findWayOut(40), closes);
    }
}

TEST(RandomPlayer, PlaysTheSameGameForTheSameSeed) {
    const auto diaryOf = [](unsigned seed) {
        RandomPlayer random({.seed = seed, .screens = {"CCBaimufangLayer"}, .steps = 25});
        random.play();
        return random.diary();
    };
    const std::vector<std::string> diary = diaryOf(1);
    EXPECT_EQ(diaryOf(1), diary);
    EXPECT_NE(diaryOf(2), diary);
}

TEST(WatchdogDeathTest, HasTheLastWordAtACrash) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto crash = [] {
        dup2(STDERR_FILENO, STDOUT_FILENO);  // the stack is none of the test's output
        const Watchdog watchdog([](std::string_view cause) { std::cerr << "died of " << cause; });
        std::abort();
    };
    EXPECT_EXIT(crash(), testing::ExitedWithCode(2), "died of a crash");
}
