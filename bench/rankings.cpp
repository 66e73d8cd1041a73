/*
 * Times a ranking twice over: how long the local server takes to answer a request for one, and how
 * long a frame takes while the opened layer runs to the player's own page.
 */
#include "bench/features.h"
#include "bench/measure.h"
#include "tests/player/player.h"
#include "tests/server/visitor.h"

namespace {

void measureServer() {
    server::GameServer server;
    Visitor visitor(server);
    visitor.login();
    const auto ask = [&] { visitor.text("rankingList", {"rankType=1"}); };

    const Stopwatch watch;
    // Has to stay the first request: once the rivals are made, another one no longer shows their
    // cost.
    ask();
    report("the first ranking, which makes the rivals", watch.read(), 30);
    report("a later ranking", timeOf(ask), 30);
}

// The worst that a list meets: a hundred rows are made within a second.
void measureScrolling() {
    Player player(Player::as("new"));
    player.enterCity();
    ZR::Post(ZR::EVENT_SHOW_RANK_LAYER, 0);
    player.wait(1);
    player.tap("CCAttackRankLayer", "m_pMyPageButton");
    finishDrawing();
    constexpr int kFrames = 50;
    const Stopwatch watch;
    for (int frame = 0; frame < kFrames; ++frame) {
        drawFrame();
    }
    report("a frame of a ranking that runs to its end", watch.read(kFrames), 20);
}

}  // namespace

void measureRankings() {
    measureServer();
    measureScrolling();
}
