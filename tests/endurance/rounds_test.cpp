// A long evening: round after round of city, battle and dialogs, and nothing piles up.
// PLAY_ROUNDS=200 plays so many, and prints the figures of each.

#include <gtest/gtest.h>
#include <malloc.h>

#include <cstdio>
#include <cstdlib>
#include <map>

#include "Classes/dispatch/BattleKind.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "engine/director.h"
#include "engine/random.h"
#include "engine/sprite.h"
#include "engine/window.h"
#include "server/rules/player.h"
#include "tests/player/player.h"
#include "tests/server/local_time.h"

using namespace ZR;

namespace {

constexpr const char* kWon = "CCBattleWinLayer";

constexpr struct {
    EventId event;
    const char* screen;
} kDialogs[] = {
    {EVENT_SHOW_ZHONGJUNZHANG_LAYER, "CCZhongjunzhangLayer"},
    {EVENT_SHOW_BAIMUFANG_LAYER, "CCBaimufangLayer"},
    {EVENT_SHOW_MAGIC_LIBRARY_LAYER, "CCMagicLibraryLayer"},
    {EVENT_SHOW_STRONG_LAYER, "CCStrongBgLayer"},
    {EVENT_SHOW_RANK_LAYER, "CCRankLayer"},
    {EVENT_SHOW_TEAR_PACK_LAYER, "CCTearPackLayer"},
    {EVENT_SHOW_ACHIEVEMENT_LAYER, "CCAchievementLayer"},
    {EVENT_SHOW_RAIDER_LAYER, "CCRaiderLayer"},
    {EVENT_SHOW_MONEY_EXCHANGE_LAYER, "CCMoneyExchangeLayer"},
    {EVENT_SHOW_PAY_LAYER, "CCPayLayer"},
    {EVENT_SHOW_VIP_LAYER, "CCVipLayer"},
    {EVENT_SHOW_SET_INFO_LAYER, "CCSetInfoLayer"},
};

// The sanitizers keep a heap of their own, which this doesn't see.
long heapBytes() {
    const struct mallinfo2 heap = mallinfo2();
    return long(heap.uordblks + heap.hblkhd);
}

// Census counts what is still alive of all it has met, whether on the scene or held anywhere else.
template <class T>
class Census {
  public:
    void meet(T* one) {
        if (one) met_[one] = one;
    }
    long alive() {
        std::erase_if(met_, [](const auto& entry) { return !entry.second; });
        return std::ssize(met_);
    }

  private:
    std::map<T*, ink::Weak<T>> met_;
};

class Regular : public Player {
  public:
    struct Figures {
        long nodes, pictures, kilobytes;
    };

    Regular() : Player(onAFixedMorning()) { enterCity(); }

    void playRound() {
        fight();
        for (const auto& [event, name] : kDialogs) {
            Post(event);
            wait(0.5);
            look();
            tap(name, node(name, "m_pMenuClose") ? "m_pMenuClose" : "m_pCloseMenu");
            ASSERT_TRUE(waitUntilGone(name)) << name;
        }
        look();
    }

    Figures figures() {
        forgetPosted();  // the test player's record of all events is none of the game's memory
        return {nodes_.alive(), pictures_.alive(), heapBytes() / 1024};
    }

  private:
    static Options onAFixedMorning() {
        Options options = as("old");
        options.server.clock = [] { return localTime(1, 9); };  // no new day begins on the way
        return options;
    }

    void fight() {
        server.edit([](server::PlayerState& state) {
            state.exp = server::experienceAt(state.level);  // a new level would bring its pop-up
            server::fillStamina(state);
        });
        Game().m_StageDefId = 1;
        Post(EVENT_SHOW_BATTLE_SCENCE, BATTLE_KIND_NORMAL_STAGE);
        wait(4);
        look();
        tap({568, 256});
        wait(2);
        look();
        ASSERT_TRUE(waitForScreen(kWon));
        ASSERT_TRUE(waitFor([&] { return node(kWon, "m_pChooseCardSprite")->opacity() > 0; }));
        tap(kWon, "m_pCard3");
        wait(2);
        look();
        ink::seedRandom(1);  // as many birds over the city each time
        tap(kWon, "m_pControlButtonGoHome");
        ASSERT_TRUE(waitForScreen("CCBaseMenuBottomLayer"));
        wait(2);
    }

    void look() {
        ink::Window::instance().snapshot();  // else the driver queues frames, with their pictures
        meet(*ink::Director::instance().runningScene());
    }
    void meet(ink::Node& node) {
        nodes_.meet(&node);
        if (const auto* sprite = dynamic_cast<ink::Sprite*>(&node))
            pictures_.meet(ink::Ref<ink::Texture>(sprite->texture()).get());
        for (const auto& child : node.children())
            meet(*child);
    }

    Census<ink::Node> nodes_;
    Census<ink::Texture> pictures_;
};

}  // namespace

TEST(Rounds, LeaveNodesPicturesAndMemoryLevel) {
    constexpr int kSpareKilobytes = 1024;
    const char* wanted = std::getenv("PLAY_ROUNDS");
    const int rounds = wanted ? std::atoi(wanted) : 3;
    const int warmUp = std::min(10, rounds - 1);  // caches fill

    Regular player;
    Regular::Figures level{};
    for (int round = 1; round <= rounds; ++round) {
        SCOPED_TRACE("round " + std::to_string(round));
        ASSERT_NO_FATAL_FAILURE(player.playRound());
        const Regular::Figures now = player.figures();
        if (wanted) {
            std::printf("round %d: %ld nodes, %ld pictures, %ld KB\n", round, now.nodes,
                        now.pictures, now.kilobytes);
            std::fflush(stdout);
        }
        if (round <= warmUp) level = now;
        EXPECT_LE(now.nodes, level.nodes);
        EXPECT_LE(now.pictures, level.pictures);
        EXPECT_LE(now.kilobytes, level.kilobytes + kSpareKilobytes);
    }
}
