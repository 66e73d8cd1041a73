#include "bench/features.h"
#include "bench/measure.h"
#include "server/features/battle_replies.h"
#include "server/rules/stages.h"

using namespace server;

void measureFight() {
    server::PlayerState nobody;
    // Five balls and eighteen statues a side, and neither side falls before the time is up.
    Army army = armyOf(Stage{stageCount});
    army.statues.clear();
    for (int cell = 0; cell < Cell::columns * Cell::rows; ++cell)
        army.statues.push_back({.kind = 10, .level = 50, .cell = Cell::numbered(cell)});
    army.wall = 1'000'000;
    for (Ball& ball : army.balls)
        ball.strength.hp = 1'000'000;

    report("30 s of two full armies computed", timeOf([&] {
               battleReply(nobody, {army, army, fight::simulate(army, army, 40, 1)});
           }),
           10);
}
