#include "bench/features.h"
#include "bench/measure.h"
#include "server/rules/souls.h"
#include "tests/player/player.h"

using namespace ZR;

void measureLineUp() {
    Player player(Player::as("old"));
    player.enterCity();
    player.server.edit([](server::PlayerState& kept) {
        for (int kind = 70; std::ssize(soulsAt(kept, server::Position::Aid)) < server::aidPlaces;)
            gainSoul(kept, kind++);
    });
    player.holdReplies();
    Post(EVENT_SHOW_SOUL_BALL_CONFIG_LAYER);
    player.wait(0.1);
    finishDrawing();

    // With the local server's time to answer.
    const Stopwatch watch;
    player.holdReplies(false);
    player.waitFor(
        [&] { return player.node("CCSoulBallConfigLayer", "m_pBgSprite")->isVisible(); });
    finishDrawing();
    report("from the reply to the drawn line-up", watch.read(), 60);

    player.wait(2);  // until the balls glow
    report("a frame of the line-up", timeOfFrame(), 8);
}
