#include "bench/features.h"
#include "bench/measure.h"
#include "tests/view/card_packs/pack_table.h"

using namespace ZR;

void measureCardPacks() {
    PackTable table;
    finishDrawing();

    // With the local server's time to answer.
    const Stopwatch watch;
    Post(EVENT_SHOW_TEAR_PACK_LAYER);
    table.waitFor([&] { return table.screen(kPacks) && table.at("m_pBgSprite").isVisible(); });
    finishDrawing();
    report("from the tap to the drawn card packs", watch.read(), 60);

    table.wait(0.3);
    table.tearInto({newCard(60, 5), newCard(61, 4), newCard(62, 3)});
    table.wait(1);
    const ink::Point start = table.middleOf("m_pCard1");
    ink::TouchDispatcher::instance().press(start);
    int frame = 0;
    const auto dragOn = [&] {
        ink::TouchDispatcher::instance().move(start + ink::Point{250.0f - ++frame % 2 * 10, 0});
        drawFrame();
    };
    for (float way = 0; way <= 250; way += 50) {
        ink::TouchDispatcher::instance().move(start + ink::Point{way, 0});
        table.wait(0.02);
    }
    report("a frame while a card is dragged", timeOfFrame(dragOn), 6);
}
