/*
 * Feeds presses, moves, releases and cancels to the touch dispatcher and compares the order in
 * which layers hear of them. Events are queued and handed out by step, so those given between two
 * steps may be merged or held back. Each layer appends its name and a sign to one shared string: +
 * for a touch offered, ~ for moved, - for ended and x for cancelled.
 */
#include <string>

#include "engine/layer.h"
#include "tests/engine/stage.h"

using namespace ink;

namespace {

// Kept outside the layers so that the record outlasts a layer destroyed during a test.
std::string heard;

// Writes its name and what it is told.
struct Listener : Layer {
    Listener(std::string name, int priority, bool swallows, bool claims = true)
        : name_(std::move(name)), priority_(priority), swallows_(swallows), claims_(claims) {
        // Comes after the fields are set, since registering reads priority_ and swallows_.
        setTouchEnabled(true);
    }
    void registerWithTouchDispatcher() override {
        TouchDispatcher::instance().add(this, priority_, swallows_);
    }
    bool ccTouchBegan(Touch*) override {
        heard += name_ + "+";
        if (leaves) removeFromParent();
        if (registersAgain) registerWithTouchDispatcher();
        // Read even after removeFromParent, so the layer has to stay alive until this call
        // returns.
        return claims_;
    }
    void ccTouchMoved(Touch*) override { heard += name_ + "~"; }
    void ccTouchEnded(Touch*) override { heard += name_ + "-"; }
    void ccTouchCancelled(Touch*) override { heard += name_ + "x"; }

    bool leaves = false;
    bool registersAgain = false;

  private:
    std::string name_;
    int priority_;
    bool swallows_;
    bool claims_;
};

class TouchTest : public Stage {
  protected:
    TouchTest() { heard.clear(); }
    Ref<Listener> add(const std::string& name, int priority, bool swallows, bool claims = true) {
        auto listener = make<Listener>(name, priority, swallows, claims);
        scene->addChild(listener);
        return listener;
    }
    static void tap() {
        TouchDispatcher::instance().press({10, 10});
        TouchDispatcher::instance().release({10, 10});
        step(0.02);
    }
};

}  // namespace

TEST_F(TouchTest, AsksByPriorityAndTheNewestFirst) {
    add("a", 0, false);
    add("b", 0, false);
    add("c", -1, false, false);
    add("d", 5, true);
    add("e", 6, true);
    tap();
    // c is asked first by priority but claims nothing, so it hears no end; b is newer than a; d
    // swallows the touch, so e is never asked.
    EXPECT_EQ(heard, "c+b+a+d+b-a-d-");
}

TEST_F(TouchTest, WhoLeavesWhileAskedStillHidesTheTouch) {
    add("below", 0, true);
    auto leaving = add("top", -1, true);
    leaving->leaves = true;
    leaving = nullptr;
    tap();
    EXPECT_EQ(heard, "top+");
    tap();
    EXPECT_EQ(heard, "top+below+below-");
}

TEST_F(TouchTest, WhoRegistersAgainKeepsItsTouchAndIsAskedFirst) {
    add("a", 0, false)->registersAgain = true;
    add("b", 0, false);
    tap();
    tap();
    // In the first tap a keeps its second place and still gets its end; in the second it goes
    // before b.
    EXPECT_EQ(heard, "b+a+b-a-a+b+a-b-");
}

TEST_F(TouchTest, MergesMovesButNeverPresses) {
    add("a", 0, true);
    TouchDispatcher& window = TouchDispatcher::instance();
    window.press({1, 1});
    window.move({2, 2});
    window.move({3, 3});
    window.release({3, 3});
    window.press({1, 1});
    step(0.02);
    window.cancel();
    step(0.02);
    // Two moves give one ~, while the second press keeps its own +.
    EXPECT_EQ(heard, "a+a~a-a+ax");
}

TEST_F(TouchTest, CancelsOnlyWhatIsPressedSoThatNoTapWaits) {
    add("a", 0, true);
    TouchDispatcher& window = TouchDispatcher::instance();
    window.move({1, 1});
    window.cancel();
    window.cancel();
    tap();
    // A move or cancel with nothing pressed leaves no trace and does not delay the tap.
    EXPECT_EQ(heard, "a+a-");
    window.press({1, 1});
    step(0.02);
    window.cancel();
    window.cancel();
    window.press({1, 1});
    window.move({2, 2});
    window.cancel();
    step(0.02);
    step(0.02);
    // Of two cancels in a row the second adds no x, and the press after them still gets through.
    EXPECT_EQ(heard, "a+a-a+axa+a~ax");
}

TEST_F(TouchTest, ASecondTapMeetsWhatTheFirstOneOpened) {
    add("a", 0, true);
    TouchDispatcher::instance().press({1, 1});
    TouchDispatcher::instance().release({1, 1});
    // Two taps are waiting when this steps, but just the first is delivered; the second waits for
    // the next step, when the dialog is there to take it.
    tap();
    add("dialog", -1, true);
    step(0.02);
    EXPECT_EQ(heard, "a+a-dialog+dialog-");
}

TEST_F(TouchTest, DropsTheRestOfADoubleClickOnlyWhenToldTo) {
    add("a", 0, true);
    TouchDispatcher& window = TouchDispatcher::instance();
    tap();
    tap();
    EXPECT_EQ(heard, "a+a-a+a-");
    window.ignoreDoubleClick();
    tap();
    tap();
    EXPECT_EQ(heard, "a+a-a+a-");
    // 30 points away from the dropped taps, so it is heard at once.
    window.press({40, 10});
    window.release({40, 10});
    step(0.02);
    EXPECT_EQ(heard, "a+a-a+a-a+a-");
    tap();
    window.ignoreDoubleClick();
    step(0.4);
    tap();
    EXPECT_EQ(heard, "a+a-a+a-a+a-a+a-a+a-");
}

TEST_F(TouchTest, DropsTheClicksOfAnImpatientHandForASecond) {
    add("a", 0, true);
    for (const double gap : {0.15, 0.23, 0.35}) {
        heard.clear();
        tap();
        TouchDispatcher::instance().ignoreDoubleClick();
        // With a gap of 0.35 the taps at 0.35 and 0.70 are dropped; the one at 1.05 is heard, and
        // so is the one right after it.
        for (double passed = gap; passed < 1; passed += gap) {
            // tap steps 0.02 itself, so the taps lie gap apart.
            step(gap - 0.02);
            tap();
        }
        EXPECT_EQ(heard, "a+a-") << gap;
        step(gap - 0.02);
        tap();
        tap();
        EXPECT_EQ(heard, "a+a-a+a-a+a-") << gap;
    }
}

TEST_F(TouchTest, EnablingTakesEffectAtOnce) {
    auto first = add("a", 0, true);
    add("b", 0, true);
    first->setTouchEnabled(false);
    first->setTouchEnabled(true);
    tap();
    // Switching off and on registers a anew, which makes it the newest, and it swallows the touch
    // before b.
    EXPECT_EQ(heard, "a+a-");
    first->setTouchEnabled(false);
    tap();
    EXPECT_EQ(heard, "a+a-b+b-");
    first->registerWithTouchDispatcher();  // by hand
    // a is already off, yet this call must still take out the registration made by hand.
    first->setTouchEnabled(false);
    tap();
    EXPECT_EQ(heard, "a+a-b+b-b+b-");
}
