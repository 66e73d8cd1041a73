#include "bench/features.h"
#include "bench/measure.h"
#include "tests/player/player.h"

void measureFormation() {
    Player player(Player::as("old"));
    player.enterCity();
    ZR::Post(ZR::EVENT_SHOW_PUSH_STONE_LAYER);
    player.wait(1);
    report("a frame of the statue formation", timeOfFrame(), 6);
}
