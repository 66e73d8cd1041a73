/*
 * Times a page of the book from the release of its held reply to the finished drawing, leaving out
 * the way there.
 */
#include "bench/features.h"
#include "bench/measure.h"
#include "tests/player/player.h"

using namespace ZR;

void measureSoulBook() {
    Player player(Player::as("old"));
    player.enterCity();
    Post(EVENT_SHOW_ASTROLOGY_LAYER);
    player.wait(0.4);
    // Held before the tap, so that the reply can't come before the watch starts.
    player.holdReplies();
    player.tap("CCAstrologyLayer", "m_pZhenMenu");
    player.wait(0.1);
    finishDrawing();

    // With the local server's time to answer.
    const Stopwatch watch;
    player.holdReplies(false);
    player.waitFor([&] { return player.reads("魏国武魂收集率"); });
    finishDrawing();
    report("from the reply to the drawn book page", watch.read(), 60);
}
