#include "engine/node.h"

#include <limits>

#include "engine/layer.h"
#include "tests/engine/stage.h"

using namespace ink;

namespace {

Ref<Node> box(float x, float y, float width, float height) {
    auto node = Node::create();
    node->setPosition(x, y);
    node->setContentSize({width, height});
    return node;
}

void expectNear(Point a, Point b) {
    EXPECT_NEAR(a.x, b.x, 1e-3);
    EXPECT_NEAR(a.y, b.y, 1e-3);
}

}  // namespace

using NodeTest = Stage;

TEST_F(NodeTest, ChildrenStandInTheLowerLeftCornerOfTheirParent) {
    auto parent = box(100, 50, 40, 20);
    parent->setAnchor({0.5f, 0.5f});
    auto child = box(10, 5, 4, 4);
    parent->addChild(child);
    expectNear(child->toWindow({0, 0}), {90, 45});

    parent->setRotation(90);  // clockwise: what was right is now below
    expectNear(parent->toWindow({40, 10}), {100, 30});
    parent->setRotation(0);
    parent->setScale(2, 0);
    expectNear(parent->toWindow({0, 0}), {60, 50});
    EXPECT_EQ(parent->boundingBox(), Rect(60, 50, 80, 0));
    EXPECT_FALSE(Rect(0, 0, 40, 20).contains(parent->fromWindow({100, 50})));

    parent->setScale(std::numeric_limits<float>::infinity());
    EXPECT_EQ(parent->scaleX(), 0);
}

TEST_F(NodeTest, LayersStandOnTheirLowerLeftCornerAndScaleAroundTheMiddle) {
    auto layer = Layer::create();
    layer->setPosition(40, 0);
    expectNear(layer->toWindow({0, 0}), {40, 0});
    layer->setScale(0.5f);
    expectNear(layer->toWindow({480, 320}), {520, 320});
}

TEST_F(NodeTest, DrawsByZThenByArrival) {
    auto parent = Node::create();
    const auto add = [&](int z, int tag) {
        auto child = Node::create();
        parent->addChild(child, z, tag);
        return child;
    };
    auto first = add(0, 1);
    add(-1, 2);
    add(0, 3);
    parent->reorderChild(first.get(), 0);
    std::vector<int> order;
    for (const auto& child : parent->children())
        order.push_back(child->tag());
    EXPECT_EQ(order, (std::vector{2, 3, 1}));
    EXPECT_EQ(Node::create()->tag(), kNoTag);
    EXPECT_EQ(parent->childByTag(kNoTag), nullptr);

    parent->addChild(nullptr);
    parent->removeChildByTag(99);
    EXPECT_EQ(parent->children().size(), 3u);
}

TEST_F(NodeTest, AWalkedListKeepsNoChildAlive) {
    struct Remover : Node {
        void onEnter() override {
            Node::onEnter();
            next->removeFromParent();
            isNextGone = !next;
        }
        Weak<Node> next;
        bool isNextGone = false;
    };
    auto parent = Node::create();
    auto remover = make<Remover>();
    parent->addChild(remover);
    parent->addChild(Node::create());
    remover->next = parent->children().back();
    scene->addChild(parent);
    EXPECT_TRUE(remover->isNextGone);
}

TEST_F(NodeTest, APlaceIsReachableWhenAllAboveShowItAndTakeTouches) {
    auto parent = box(0, 0, 10, 10);
    auto child = box(0, 0, 10, 10);
    scene->addChild(parent);
    parent->addChild(child);
    EXPECT_TRUE(child->isReachableAt({5, 5}));
    parent->setVisible(false);
    EXPECT_FALSE(child->isReachableAt({5, 5}));
    parent->setVisible(true);
    parent->setTouchesRefused(true);
    EXPECT_FALSE(child->isReachableAt({5, 5}));
}

TEST_F(NodeTest, OfTwoSceneSwitchesInAFrameTheMiddleOneNeverEnters) {
    struct Witness : Scene {
        void onEnter() override {
            entered = true;
            Scene::onEnter();
        }
        bool entered = false;
    };
    auto middle = make<Witness>();
    auto last = make<Witness>();
    Director::instance().replaceScene(middle);
    Director::instance().replaceScene(last);
    EXPECT_TRUE(scene->isRunning());
    step(0.02);
    EXPECT_FALSE(scene->isRunning());
    EXPECT_FALSE(middle->entered);
    EXPECT_TRUE(last->entered);
}

TEST_F(NodeTest, TheDesignAreaFitsTheWindow) {
    Director& director = Director::instance();
    director.setWindowPixels({1000, 1000});
    struct Case {
        Fit fit;
        Point lowerLeft, upperRight;  // in pixels, y upwards
    };
    for (const Case& c :
         {Case{Fit::Stretch, {0, 0}, {1000, 1000}}, Case{Fit::ShowAll, {0, 250}, {1000, 750}},
          Case{Fit::Fill, {-500, 0}, {1500, 1000}}}) {
        director.setDesignSize({200, 100}, c.fit);
        expectNear(director.pointsToPixels().apply({0, 0}), c.lowerLeft);
        expectNear(director.pointsToPixels().apply({200, 100}), c.upperRight);
    }
    expectNear(director.visibleArea().origin, {50, 0});
    EXPECT_NEAR(director.visibleArea().size.width, 100, 1e-3);
    expectNear(director.pixelsToPoints({500, 0}), {100, 100});
}
