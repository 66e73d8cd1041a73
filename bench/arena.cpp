#include "Classes/kernel/Post.h"
#include "bench/features.h"
#include "bench/measure.h"
#include "tests/player/player.h"

void measureArena() {
    Player player(Player::as("old"));
    player.enterCity();
    ZR::Post(ZR::EVENT_SHOW_JJC_SELECT_LAYER);
    player.wait(1);
    report("a frame of the arena", timeOfFrame(), 6);
}
