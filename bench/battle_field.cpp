#include "Classes/kernel/KGlobalObject.h"
#include "Classes/view/battle/CCBattleLayer.h"
#include "bench/features.h"
#include "bench/measure.h"
#include "tests/player/player.h"

using namespace ZR;

void measureBattleField() {
    Player player;
    player.enterCity();
    Post(EVENT_DO_CG_OVER);
    player.waitFor([&] { return !player.posted(EVENT_START_BATTLE).empty(); });
    player.wait(1.7);  // the last two balls are out

    // Held fast, their fires go on burning.
    BattleReplay& replay = KGlobalObject::Live<CCBattleLayer>()->GetReplay();
    replay.PauseBalls();
    replay.pause();
    player.savePicture("bench-battle-field");
    report("a frame of the demo battle", timeOfFrame(), 6);
}
