#include "Classes/widgets/ListView.h"
#include "bench/features.h"
#include "bench/measure.h"
#include "tests/player/player.h"
#include "tests/server/visitor.h"

using namespace ZR;

void measureLibrary() {
    Player player(Player::as("old"));
    const PlayerData& me = player.enterCity();
    Post(EVENT_SHOW_MAGIC_LIBRARY_LAYER);
    player.wait(1);

    auto& table = dynamic_cast<ListView&>(
        *player.node("CCMagicLibraryLayer", "m_pDownBox")->children().back());
    int way = 0;
    const auto scroll = [&] {
        table.setContentOffset(table.minOffset() * (float(std::abs(++way % 100 - 50)) / 50));
        drawFrame();
    };
    report("a frame of the scrolling weapon table", timeOfFrame(scroll), 8);

    Visitor visitor(player.server);
    visitor.userId = me.m_UserId;
    visitor.sessionId = me.m_SessionId;
    std::vector<Timing> timings;
    for (const char* kingdom : {"country=2", "country=3", "country=4"}) {
        const std::string page = visitor.text("getShenBingKuInfo", {"stars=1", kingdom});
        const Stopwatch watch;
        player.reply(PACK_SHENBINGKU_INFO, page);
        finishDrawing();
        timings.push_back(watch.read());
    }
    report("from a page of weapons to its first frame", medianOf(timings), 40);
}
