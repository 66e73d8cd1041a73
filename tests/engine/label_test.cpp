#include "engine/label.h"

#include "tests/engine/picture.h"

using namespace ink;

// Measuring needs no window.
TEST(Label, KnowsItsSizeAtOnce) {
    auto label = Label::create("三国", "Helvetica", 20);
    EXPECT_EQ(label->contentSize().width, 40);
    const float line = label->contentSize().height;
    EXPECT_NEAR(line, 24, 2);
    label->setText("三国\n曹操刘备孙权");
    EXPECT_EQ(label->contentSize(), (Size{120, 2 * line}));
    label->setFontSize(10);
    EXPECT_EQ(label->contentSize().width, 60);
    label->setFontSize(20);

    struct {
        const char* text;
        Size box;
        Size size;
    } const cases[] = {
        {"一二三四五六七", {60, 0}, {60, 3 * line}},  // Chinese breaks anywhere
        {"一二三，四五六", {60, 0}, {60, 3 * line}},  // but no line begins with a comma
        {"oh a word", {60, 0.5f}, {60, 2 * line}},    // words stay whole
        {"wwwwwwwwwwww", {50, 0}, {50, 4 * line}},    // unless they are too long
        {"一二三四五六七", {0.9f, 0}, {140, line}},   // a side below one point is free
        {"一二三四五六七", {60, 100}, {60, 100}},
        {"一", {5, 0}, {5, line}},
        {"", {0, 0}, {0, 0}},
        {"\xff\xe4\xb8", {0, 0}, {60, line}},  // broken bytes are three characters
    };
    for (const auto& [text, box, size] : cases) {
        label->setDimensions(box);
        label->setText(text);
        EXPECT_EQ(label->contentSize().width, size.width) << text;
        EXPECT_EQ(label->contentSize().height, size.height) << text;
        EXPECT_EQ(label->contentSizeOf(text), label->contentSize());
    }
}

using LabelTest = PictureStage;

// The box around all pixels that are not black, in design points.
Rect inkBox() {
    const Snapshot picture = Window::instance().snapshot();
    const Size size = Director::instance().winSize();
    Point low{size.width, size.height};
    Point high;
    for (float y = 0.5f; y < size.height; ++y) {
        for (float x = 0.5f; x < size.width; ++x) {
            if (picture.at({x, y}) == kBlack) continue;
            low = {std::min(low.x, x), std::min(low.y, y)};
            high = {std::max(high.x, x), std::max(high.y, y)};
        }
    }
    return {low, {high.x - low.x, high.y - low.y}};
}

TEST_F(LabelTest, WritesWhereItIsAligned) {
    auto label = Label::create("国", "", 40);
    label->setDimensions({300, 200});
    label->setPosition(480, 320);  // the box reaches from 330 to 630, and from 220 to 420
    scene->addChild(label);
    const float line = label->contentSizeOf("国").height;
    EXPECT_EQ(line, 200);
    for (const auto& [horizontal, x] :
         {std::pair(HAlign::Left, 350), std::pair(HAlign::Center, 480),
          std::pair(HAlign::Right, 610)}) {
        for (const auto& [vertical, y] :
             {std::pair(VAlign::Top, 396), std::pair(VAlign::Center, 320),
              std::pair(VAlign::Bottom, 244)}) {
            label->setHorizontalAlignment(horizontal);
            label->setVerticalAlignment(vertical);
            const Rect box = inkBox();
            EXPECT_NEAR(box.centre().x, x, 2);
            EXPECT_NEAR(box.centre().y, y, 4);
            EXPECT_NEAR(box.size.width, 33, 4);
        }
    }
    const Rect plain = inkBox();
    label->setOutline(kRed, 3);  // a rim on all sides
    const Rect rimmed = inkBox();
    EXPECT_NEAR(rimmed.left(), plain.left() - 3, 1);
    EXPECT_NEAR(rimmed.right(), plain.right() + 3, 1);
    EXPECT_NEAR(rimmed.bottom(), plain.bottom() - 3, 1);
    EXPECT_NEAR(rimmed.top(), plain.top() + 3, 1);
}

TEST_F(LabelTest, IsMirroredWithinItsBox) {
    auto label = Label::create("L.", "", 60);
    label->setAnchor({0, 0});
    scene->addChild(label);
    const Snapshot plain = Window::instance().snapshot();
    label->setFlipX(true);
    const Snapshot mirrored = Window::instance().snapshot();
    const Size size = label->contentSize();
    int inked = 0;
    for (int x = 0; x < size.width; ++x) {
        for (int y = 0; y < size.height; ++y) {
            if (plain.at({x + 0.5f, y + 0.5f}) != kWhite) continue;
            ++inked;
            ASSERT_NE(mirrored.at({size.width - x - 0.5f, y + 0.5f}), kBlack) << x << " " << y;
        }
    }
    EXPECT_GT(inked, 100);
}

TEST_F(LabelTest, SurvivesAnyNumberOfSizes) {
    auto label = Label::create("国", "", 20);
    label->setPosition(480, 320);
    scene->addChild(label);
    for (int size = 10; size <= 120; ++size) {  // more than are kept
        label->setFontSize(static_cast<float>(size));
        Window::instance().draw();
    }
    EXPECT_NEAR(inkBox().size.width, 100, 10);
}

TEST_F(LabelTest, DigitsComeFromTheirStrip) {
    save("digits.png", checkered({{kRed, kYellow}}));
    auto digits = DigitLabel::create("1x0é9", "digits.png", 10, 10);
    EXPECT_EQ(digits->contentSize(), (Size{50, 10}));
    digits->setAnchor({0, 0});
    scene->addChild(digits);
    const Snapshot picture = Window::instance().snapshot();
    const Color expected[] = {kYellow, kBlack, kRed, kBlack, kBlack};
    for (int i = 0; i < 5; ++i)
        EXPECT_EQ(picture.at({i * 10.f + 5, 5}), expected[i]) << i;
}
