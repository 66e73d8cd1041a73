#include "bench/arena.h"

#include "Classes/kernel/Post.h"
#include "bench/measure.h"
#include "tests/player/player.h"

void measureArena() {
    Player player(Player::as("old"));
    player.enterCity();
    const Timing city = timeOfFrame();
    ZR::Post(ZR::EVENT_SHOW_JJC_SELECT_LAYER);
    player.wait(1);
    const Timing arena = timeOfFrame();
    report("a frame of the arena, over the city's",
           Timing{arena.wall - city.wall, arena.processor - city.processor}, 6);
}
