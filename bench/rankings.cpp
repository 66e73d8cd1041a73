#include "bench/rankings.h"

#include "bench/measure.h"
#include "tests/server/visitor.h"

void measureRankings() {
    server::GameServer server;
    Visitor visitor(server);
    visitor.login();
    const auto ask = [&] { visitor.text("rankingList", {"rankType=1"}); };

    const Stopwatch watch;
    ask();
    report("the first ranking, which makes the rivals", watch.read(), 30);
    report("a later ranking", timeOf(ask), 30);
}
