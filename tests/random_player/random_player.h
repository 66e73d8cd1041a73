#pragma once

#include <atomic>
#include <cstdint>
#include <set>
#include <string>
#include <vector>

#include "server/rules/dice.h"
#include "tests/guide/novice.h"
#include "tests/random_player/targets.h"
#include "tests/random_player/watchdog.h"

// RandomPlayer plays one game without knowing what he does, while the server makes trouble, and
// fails the test on a crash, a hang or a lock-up. Everything follows from the plan: who he is, his
// window, the clocks, every die of game and server. docs/random-player.md tells how to run him.
class RandomPlayer {
  public:
    struct Plan {
        unsigned seed = 1;
        std::vector<std::string> screens = {};  // he keeps coming back to these; none: he roams
        std::string kind = {};                  // of the server's data; empty leaves it to the seed
        int steps = 200;
        int trouble = 12;  // of a hundred steps, before how many the server is set to make some
    };
    // Taps after which a search has tried everything on the scene several times, and has outlasted
    // any battle.
    static constexpr int kPatience = 1500;

    explicit RandomPlayer(const Plan& plan);
    ~RandomPlayer();

    void play();
    // With the server well again: whether taps lead to the home city or the title, and one more
    // opens something there. While the guide runs, it is enough that it goes on.
    bool findWayOut(int patience = kPatience);

    Player& player() { return player_; }
    const std::vector<std::string>& diary() const { return diary_; }  // a line for each step
    const std::set<std::string>& reached() const { return reached_; }
    int touches() const { return touches_; }  // his own, not those that the guide shows him
    int spoiledReplies() const { return spoiledReplies_; }

  private:
    Player::Options setUp();

    void enter();
    int playRound(int steps);
    void checkDrawing();
    void act();
    bool followGuide();
    void makeTrouble();
    void mendServer();

    Target anyTarget();
    ink::Point placeOn(const Target& target);
    void tap(const Target& target);
    void tapTwice();
    void doubleClick();
    void drag();
    void type();
    void wait(double seconds);
    void look();

    void note(const std::string& step);
    void report(std::string_view cause, std::size_t steps) const;

    const Plan plan_;
    server::Dice dice_;
    std::vector<std::string> diary_;
    std::set<std::string> reached_;
    int touches_ = 0;
    std::atomic<int> spoiledReplies_ = 0;  // counted on the server's threads
    std::string who_;
    bool isNovice_ = false;
    bool hasSeenHome_ = false;
    int lateSteps_ = 0;  // until the replies that are held back may come
    Watchdog watchdog_;
    Novice player_;  // any player; this one can also follow the guide
};
