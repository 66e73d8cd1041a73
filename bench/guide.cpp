#include "bench/features.h"
#include "bench/measure.h"
#include "tests/guide/novice.h"

void measureGuide() {
    {
        Novice player(Novice::at(0));
        player.comeIn();
        player.playTo(1);
        report("a frame of the soul choice", timeOfFrame(), 6);
    }
    // From the button that takes the drawn soul to the one that pays for it.
    Novice player(Novice::at(16));
    player.comeIn();
    player.playTo(20);
    const ink::Point place = player.followArrow().value();
    ink::TouchDispatcher::instance().press(place);
    ink::TouchDispatcher::instance().release(place);
    constexpr double frame = 20;
    double taken = 0;
    for (; taken < 50 * frame && !(Novice::step() == 21 && Novice::arrow()); taken += frame)
        player.wait(frame / 1000);
    report("from a tap to the guide's next arrow, game time", taken, 2 * frame + 1);
}
