#include "engine/scheduler.h"

#include "engine/action.h"
#include "tests/engine/stage.h"

using namespace ink;

namespace {

struct Ticker : Object {
    void tick(float) { ++ticks; }
    void restart(float) {
        ++ticks;
        Scheduler::instance().unschedule(this, &Ticker::restart);
        Scheduler::instance().schedule(this, &Ticker::restart, 0.1f);
    }
    int ticks = 0;
};

}  // namespace

using SchedulerTest = Stage;

TEST_F(SchedulerTest, FiftyFramesAreOneSecond) {
    Ticker ticker;
    Scheduler::instance().schedule(&ticker, &Ticker::tick, 1);
    step(0.98);
    EXPECT_EQ(ticker.ticks, 0);
    step(0.02);
    EXPECT_EQ(ticker.ticks, 1);
    step(9);
    EXPECT_EQ(ticker.ticks, 10);
}

TEST_F(SchedulerTest, ALateFrameFiresOnceAndOwesOneIntervalAtMost) {
    Ticker ticker;
    Scheduler::instance().schedule(&ticker, &Ticker::tick, 0.1f);
    Director::instance().frame(toTicks(5));
    EXPECT_EQ(ticker.ticks, 1);
    step(0.02);
    EXPECT_EQ(ticker.ticks, 2);
    step(0.02);
    EXPECT_EQ(ticker.ticks, 2);
}

TEST_F(SchedulerTest, SchedulingAgainKeepsOneTimerAndItsTime) {
    Ticker ticker;
    Scheduler::instance().schedule(&ticker, &Ticker::tick, 1);
    step(0.5);
    Scheduler::instance().schedule(&ticker, &Ticker::tick, 0.6f);
    step(0.1);
    EXPECT_EQ(ticker.ticks, 1);
    Scheduler::instance().unschedule(&ticker, &Ticker::tick);
    step(2);
    EXPECT_EQ(ticker.ticks, 1);

    Ticker anew;
    Scheduler::instance().schedule(&anew, &Ticker::restart, 0.05f);
    step(0.06);
    EXPECT_EQ(anew.ticks, 1);
    step(0.08);
    EXPECT_EQ(anew.ticks, 1);
    step(0.02);
    EXPECT_EQ(anew.ticks, 2);
}

TEST_F(SchedulerTest, ClosuresMayHoldTheLastReferenceToANode) {
    const auto holder = [] { return [held = Node::create()] {}; };
    for (const char* name : {"a", "b", "c"})
        scene->schedule(
            name, [does = holder()](float) { does(); }, 0);
    scene->unschedule("a");
    for (int i = 0; i < 3; ++i) {
        scene->addChild(Node::create());
        scene->children()[i]->runAction(sequence({delay(1), call({scene.get(), holder()})}));
    }
    scene->children()[0]->stopAllActions();
    step(0.02);  // the ended ones are cleared away
    EXPECT_TRUE(scene->children()[1]->hasActions());
}

TEST_F(SchedulerTest, AnOwnerMayDieInItsOwnCall) {
    auto node = Node::create();
    scene->addChild(node);
    int calls = 0;
    int after = 0;
    node->schedule(
        "leave",
        [&, self = Weak<Node>(node)](float) {
            ++calls;
            self->removeFromParent();
        },
        0);
    node->schedule(
        "after", [&](float) { ++after; }, 0);
    Weak<Node> seen = node;
    node = nullptr;
    step(0.1);
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(after, 0);
    EXPECT_FALSE(seen);
}
