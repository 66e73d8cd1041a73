#include "bench/features.h"
#include "bench/measure.h"
#include "tests/player/player.h"

using namespace ZR;

void measureActivities() {
    Player player(Player::as("old"));
    player.enterCity();
    player.holdReplies();
    Post(EVENT_SHOW_ACHIEVEMENT_LAYER);
    player.wait(0.1);
    finishDrawing();

    // With the local server's time to answer.
    const Stopwatch watch;
    player.holdReplies(false);
    player.waitFor([&] { return player.node("CCAchievementLayer", "m_pBgSprite")->isVisible(); });
    finishDrawing();
    report("from the reply to the drawn achievements", watch.read(), 50);
    player.screen("CCAchievementLayer")->removeFromParent();

    // The spin from the last cell crawls, and so outlasts the measuring.
    Post(EVENT_SHOW_AUTO_MAT_LAYER);
    player.wait(0.4);
    player.tap("CCAutoMatLayer", "m_pBeginItem");
    player.wait(12);
    const std::string lastCell = R"({"data":{"reward":{"fruitMachineContentDefId":16}}})";
    player.reply(PACK_AUTO_MAT_INFO, lastCell);
    player.wait(12);
    player.reply(PACK_AUTO_MAT_INFO, lastCell);
    report("a frame of the spinning fruit machine", timeOfFrame(), 6);
}
