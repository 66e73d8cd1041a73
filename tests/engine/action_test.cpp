#include "engine/action.h"

#include <string>

#include "tests/engine/stage.h"

using namespace ink;

namespace {

class ActionTest : public Stage {
  protected:
    ActionTest() {
        node = Node::create();
        scene->addChild(node);
        step(0.02);
    }
    // A call that writes down that it happened.
    ActionRef note(const std::string& word) {
        return call({node.get(), [this, word] { notes += word; }});
    }

    Ref<Node> node;
    std::string notes;
};

}  // namespace

TEST_F(ActionTest, AListOfMovesEndsAtTheSumOfItsTimes) {
    std::vector<ActionRef> moves;
    for (int i = 0; i < 50; ++i)
        moves.push_back(moveBy(0.033f, {1, 0}));
    moves.push_back(note("end"));
    node->runAction(sequence(moves));
    step(1.64);
    EXPECT_EQ(notes, "");
    step(0.02);
    EXPECT_EQ(notes, "end");
    EXPECT_NEAR(node->position().x, 50, 1e-3);
    EXPECT_FALSE(node->hasActions());
}

TEST_F(ActionTest, WhatAFrameStartsGetsItsTimeInTheNext) {
    node->runAction(sequence({delay(0.02f), call({node.get(), [this] {
                                                      node->runAction(moveBy(0.04f, {4, 0}));
                                                  }})}));
    step(0.02);
    EXPECT_EQ(node->position().x, 0);
    step(0.02);
    EXPECT_EQ(node->position().x, 2);
}

TEST_F(ActionTest, RelativeChangesAddUpAndAbsoluteOnesOverwrite) {
    node->runAction(moveBy(0.1f, {10, 0}));
    node->runAction(moveBy(0.1f, {10, 5}));
    step(0.04);
    node->setPosition(node->position() + Point{100, 0});
    step(0.06);
    EXPECT_NEAR(node->position().x, 120, 1e-3);
    EXPECT_NEAR(node->position().y, 5, 1e-3);

    node->runAction(moveTo(0.1f, {0, 0}));
    node->runAction(moveTo(0.1f, {0.9f, 7.7f}));
    step(0.1);
    EXPECT_EQ(node->position(), (Point{0.9f, 7.7f}));  // to the last digit
}

TEST_F(ActionTest, AFadeInShowsNoFullFrameFirst) {
    auto panel = Node::create();
    panel->runAction(fadeIn(0.04f));
    scene->addChild(panel);
    EXPECT_EQ(panel->opacity(), 0);
    step(0.02);
    EXPECT_EQ(panel->opacity(), 128);
}

TEST_F(ActionTest, ACallMayRemoveItsNode) {
    node->runAction(sequence(
        {note("a"), removeSelf(), note("b"), delay(0), note("c"), delay(0.02f), note("d")}));
    step(0.1);
    EXPECT_EQ(notes, "abc");
    scene->addChild(node);
    step(0.1);
    EXPECT_EQ(notes, "abc");
}

TEST_F(ActionTest, PauseKeepsTheTimeThatIsLeft) {
    const auto rest = [this] { return call({node.get(), [this] { node->pause(); }}); };
    node->setPosition(10, 0);
    node->runAction(sequence({delay(0.01f), rest(), moveTo(0.04f, {14, 0})}));
    step(0.1);
    EXPECT_EQ(node->position().x, 10);
    node->resume();
    step(0.02);
    EXPECT_EQ(node->position().x, 12);
    step(0.02);

    // What runs beside the call still comes to its end.
    node->runAction(together({sequence({delay(0.04f), rest()}), moveTo(0.04f, {18, 0})}));
    step(0.1);
    EXPECT_EQ(node->position().x, 16);
    node->resume();
    step(0.02);
    EXPECT_EQ(node->position().x, 18);
}

TEST_F(ActionTest, RestsOffTheStageAndBeginsAtEntry) {
    auto waiting = Node::create();
    waiting->runAction(moveTo(0.04f, {4, 0}));
    step(0.1);
    waiting->setPosition(2, 0);
    scene->addChild(waiting);
    EXPECT_EQ(waiting->position().x, 2);
    step(0.02);
    EXPECT_EQ(waiting->position().x, 3);
}

TEST_F(ActionTest, RoundsWithoutTimeDoNotHang) {
    node->runAction(repeatForever(sequence({note("x"), animate({}, 0.1f)})));
    step(0.06);
    EXPECT_EQ(notes, "xxx");
    node->stopAllActions();
    node->runAction(repeat(note("y"), 0));
    node->runAction(repeat(sequence({note("z"), delay(0.01f)}), 3));
    step(0.02);
    EXPECT_EQ(notes, "xxxzzz");
}

TEST_F(ActionTest, StepsAreEquallyLongAndReachTheEnd) {
    node->runAction(inSteps(sequence({moveBy(0.5f, {50, 0}), moveBy(0.5f, {50, 0})}), 4));
    std::vector<float> places;
    for (int i = 0; i < 10; ++i) {
        step(0.1);
        places.push_back(node->position().x);
    }
    EXPECT_EQ(places, (std::vector<float>{0, 0, 25, 25, 50, 50, 50, 75, 75, 100}));
}

TEST_F(ActionTest, AnEaseMayRunBackwardsOverCalls) {
    // Elastic: shoots over the end and swings back before it rests.
    node->runAction(easeElasticOut(
        sequence({moveBy(0.5f, {50, 0}), note("middle"), moveBy(0.5f, {50, 0}), note("end")}),
        0.3f));
    float farthest = 0;
    for (int i = 0; i < 49; ++i) {
        step(0.02);
        farthest = std::max(farthest, node->position().x);
    }
    EXPECT_GT(farthest, 110);
    EXPECT_EQ(notes, "middle");
    step(0.02);
    EXPECT_EQ(notes, "middleend");
    EXPECT_NEAR(node->position().x, 100, 1e-2);
}

TEST_F(ActionTest, ARunningActionKeepsNothingAlive) {
    Weak<Node> seen = node;
    node->runAction(repeatForever(rotateBy(1, 360)));
    scene->removeAllChildren();
    node = nullptr;
    EXPECT_FALSE(seen);
    step(0.1);
}
