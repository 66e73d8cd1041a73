#include "engine/sprite.h"

#include "engine/layer.h"
#include "engine/log.h"
#include "tests/engine/picture.h"

using namespace ink;

namespace {

constexpr Color kGreen{0, 255, 0};
constexpr Color kBlue{0, 0, 255};

Ref<Texture> fourColors() {
    return make<Texture>(checkered({{kRed, kGreen}, {kBlue, kWhite}}));
}

// What lies around a place: upper left, upper right, lower left, lower right.
std::vector<Color> around(Point place, float far) {
    const Snapshot picture = Window::instance().snapshot();
    return {picture.at(place + Point{-far, far}), picture.at(place + Point{far, far}),
            picture.at(place + Point{-far, -far}), picture.at(place + Point{far, -far})};
}

using Colors = std::vector<Color>;

}  // namespace

namespace ink {
void PrintTo(const Color& color, std::ostream* out) {
    *out << '(' << int{color.r} << ", " << int{color.g} << ", " << int{color.b} << ')';
}
}  // namespace ink

using SpriteTest = PictureStage;

TEST_F(SpriteTest, StandsTurnedAndMirroredWhereItsNodeSays) {
    auto parent = Node::create();
    parent->setPosition(100, 50);
    parent->setScale(2);
    auto sprite = make<Sprite>(fourColors());
    sprite->setPosition(30, 20);
    parent->addChild(sprite);
    scene->addChild(parent);
    const Point centre{160, 90};
    EXPECT_EQ(around(centre, 18), (Colors{kRed, kGreen, kBlue, kWhite}));
    EXPECT_EQ(around(centre, 22), (Colors{kBlack, kBlack, kBlack, kBlack}));
    sprite->setRotation(90);
    EXPECT_EQ(around(centre, 18), (Colors{kBlue, kRed, kWhite, kGreen}));
    sprite->setRotation(0);
    sprite->setFlipX(true);
    EXPECT_EQ(around(centre, 18), (Colors{kGreen, kRed, kWhite, kBlue}));
    sprite->setFlipY(true);
    EXPECT_EQ(around(centre, 18), (Colors{kWhite, kBlue, kGreen, kRed}));

    Director::instance().setDesignSize({480, 320}, Fit::ShowAll);  // twice as large
    EXPECT_EQ(around(centre, 18), (Colors{kWhite, kBlue, kGreen, kRed}));
}

TEST_F(SpriteTest, BlendsByOpacityColorAndMode) {
    auto under = ColorLayer::create({100, 100, 100}, 255);
    auto sprite = make<Sprite>(make<Texture>(checkered({{kWhite}})));
    sprite->setPosition(100, 100);
    sprite->setColor({200, 100, 0});
    sprite->setOpacity(51);
    scene->addChild(under);
    scene->addChild(sprite);
    const auto colorOf = [&](Blend blend) {
        sprite->setBlend(blend);
        return Window::instance().snapshot().at({100, 100});
    };
    EXPECT_EQ(colorOf(Blend::Normal), (Color{120, 100, 80}));
    EXPECT_EQ(colorOf(Blend::Additive), (Color{140, 120, 100}));
}

// Without a graphics card only what changes is drawn.
TEST_F(SpriteTest, ChangesLeaveNoTrace) {
    auto ground = make<Sprite>(make<Texture>(checkered({{kBlue, kWhite}, {kGreen, kRed}}, 300)));
    auto clip = ClipNode::create();
    auto picture = fourColors();
    auto sprite = make<Sprite>(picture);
    ground->setPosition(400, 300);
    clip->setContentSize({500, 300});
    clip->addChild(sprite);
    scene->addChild(ground);
    scene->addChild(clip);
    Window& window = Window::instance();
    const std::vector<std::function<void()>> changes{
        [&] { sprite->setPosition(130, 200); },
        [&] { sprite->setRotation(30); },
        [&] { sprite->setScale(9); },
        [&] { sprite->setOpacity(90); },
        [&] { sprite->setBlend(Blend::Additive); },
        [&] {
            clip->setContentSize({140, 230});
        },
        [&] {
            SDL_Surface* patch = checkered({{kBlack}});
            picture->paste(patch, 5, 5);
            SDL_FreeSurface(patch);
        },
        [&] {
            sprite->setPicture(make<Texture>(checkered({{kRed, kBlue}, {kBlue, kRed}})));
        },
        [&] { window.pictureOf(*sprite); },
        [&] { clip->setPosition(5000, 5000); },
        [&] { ground->setVisible(false); },
    };
    for (std::size_t i = 0; i < changes.size(); ++i) {
        for (int frame = 0; frame < 3; ++frame)
            window.snapshot();
        EXPECT_EQ(window.drawnShare(), 0);
        changes[i]();
        const Snapshot changed = window.snapshot();
        EXPECT_LT(window.drawnShare(), 1);
        window.drawAllAnew();
        EXPECT_TRUE(changed.pixels == window.snapshot().pixels) << "change " << i;
        EXPECT_EQ(window.drawnShare(), 1);
    }
}

TEST_F(SpriteTest, ClipsNestInDesignPoints) {
    Director::instance().setDesignSize({480, 320}, Fit::ShowAll);
    auto outer = ClipNode::create();
    outer->setPosition(10, 10);
    outer->setContentSize({100, 100});
    auto inner = ClipNode::create();
    inner->setPosition(50, 50);
    inner->setContentSize({100, 100});
    inner->addChild(ColorLayer::create(kRed, 255));
    outer->addChild(inner);
    scene->addChild(outer);
    auto after = ColorLayer::create(kBlue, 255);
    after->setContentSize({20, 20});
    scene->addChild(after);
    const Snapshot picture = Window::instance().snapshot();
    EXPECT_EQ(picture.at({61, 61}), kRed);
    EXPECT_EQ(picture.at({109, 109}), kRed);
    EXPECT_EQ(picture.at({59, 59}), kBlack);
    EXPECT_EQ(picture.at({111, 111}), kBlack);
    EXPECT_EQ(picture.at({5, 5}), kBlue);
}

TEST_F(SpriteTest, NothingIsDrawnOnTheBars) {
    Director::instance().setDesignSize({480, 480}, Fit::ShowAll);  // 160 pixels on both sides
    auto wide = ColorLayer::create(kRed, 255);
    wide->setPosition({-200, 0});
    wide->setContentSize({1000, 480});
    scene->addChild(wide);
    const Snapshot picture = Window::instance().snapshot();
    EXPECT_EQ(picture.at({1, 240}), kRed);
    EXPECT_EQ(picture.at({-2, 240}), kBlack);
    EXPECT_EQ(picture.at({482, 240}), kBlack);
}

TEST_F(SpriteTest, KeepsItsRectangleWhenOnlyTheTextureChanges) {
    auto sprite = Sprite::create();
    sprite->setTexture(fourColors());
    EXPECT_EQ(sprite->contentSize(), (Size{20, 20}));
    sprite->setTextureRect({10, 0, 10, 5});
    sprite->setTexture(make<Texture>(checkered({{kRed}}, 50)));
    EXPECT_EQ(sprite->textureRect(), Rect(10, 0, 10, 5));
    EXPECT_EQ(sprite->contentSize(), (Size{10, 5}));
    sprite->setPicture(fourColors());
    EXPECT_EQ(sprite->contentSize(), (Size{20, 20}));
}

TEST_F(SpriteTest, AMissingPictureIsSeenAndLoggedOnce) {
    int lines = 0;
    setLogListener([&](std::string_view, bool error) { lines += error; });
    auto sprite = Sprite::create("nowhere.png");
    TextureCache::instance().purge();
    EXPECT_GT(Sprite::create("nowhere.png")->contentSize().width, 10);
    setLogListener({});
    EXPECT_EQ(lines, 1);
    EXPECT_FALSE(TextureCache::instance().exists("nowhere.png"));
}

TEST_F(SpriteTest, CachesLetGoOfWhatNobodyShows) {
    save("used.png", checkered({{kRed}}));
    save("idle.png", checkered({{kRed}}));
    auto sprite = Sprite::create("used.pvr.ccz");  // packed pictures stand for the PNG
    TextureCache& cache = TextureCache::instance();
    auto dying = Sprite::create("idle.png");
    const Weak<Texture> idle = dying->texture();
    cache.removeUnused();
    dying = nullptr;
    step(0.02);
    EXPECT_FALSE(idle);
    EXPECT_EQ(cache.load("used.pvr.ccz"), sprite->texture());
    cache.purge();
    sprite->setPosition(50, 50);
    scene->addChild(sprite);
    EXPECT_EQ(Window::instance().snapshot().at({50, 50}), kRed);
}

TEST_F(SpriteTest, PicturesThatNobodyShowsAreKeptOnlyUpToABound) {
    constexpr int kPanels = 8;  // of four megabytes each
    const auto name = [](int panel) { return "panel" + std::to_string(panel) + ".png"; };
    for (int panel = 0; panel < kPanels; ++panel)
        save(name(panel).c_str(), checkered({{kRed}}, 1024));
    TextureCache& cache = TextureCache::instance();
    cache.purge();
    const Ref<Texture> shown = cache.load(name(0));
    const Weak<Texture> closed = cache.load(name(1)).get();
    cache.load(name(2));
    EXPECT_TRUE(closed);

    for (int panel = 3; panel < kPanels; ++panel)
        cache.load(name(panel));
    EXPECT_FALSE(closed);
    EXPECT_EQ(cache.load(name(0)), shown);
}

TEST_F(SpriteTest, APictureThatWasDrawnCanStillBeCutAndShownInAnotherWindow) {
    save("red.png", checkered({{kRed}}));
    save("gone.png", checkered({{kGreen}}));
    const auto show = [&](const Ref<Sprite>& sprite, float x) {
        sprite->setPosition(x, 50);
        scene->addChild(sprite);
        return sprite->texture();
    };
    const Ref<Texture> red = show(Sprite::create("red.png"), 50);
    show(Sprite::create("gone.png"), 100);
    Window::instance().draw();
    std::filesystem::remove(folder.path() / "gone.png");

    show(make<Sprite>(red->cutTo(*red)), 150);
    ASSERT_TRUE(Window::instance().open({"", 960, 640, true}));
    const Snapshot picture = Window::instance().snapshot();
    EXPECT_EQ(picture.at({50, 50}), kRed);
    EXPECT_EQ(picture.at({100, 50}), kBlack);
    EXPECT_EQ(picture.at({150, 50}), kRed);
}

TEST_F(SpriteTest, FramesOfASheetLoadAgainAfterTheyWereRemoved) {
    save("glow.png", checkered({{kRed, kGreen}}));
    folder.put("glow.plist", R"(<plist><dict><key>frames</key><dict><key>glow-1.png</key><dict>
        <key>frame</key><string>{{10,0},{10,10}}</string>
        <key>offset</key><string>{5,-5}</string>
        <key>sourceSize</key><string>{40,40}</string></dict></dict></dict></plist>)");
    SpriteFrames& frames = SpriteFrames::instance();
    EXPECT_FALSE(frames.addSheet("missing.plist"));
    for (int round = 0; round < 2; ++round) {
        ASSERT_TRUE(frames.addSheet("glow.plist", "glow.pvr.ccz"));
        ASSERT_TRUE(frames.frame("glow-1.png"));
        frames.removeSheet("glow.plist");
        EXPECT_FALSE(frames.frame("glow-1.png"));
    }
    frames.addSheet("glow.plist");
    auto sprite = Sprite::createWithFrame("glow-1.png");
    EXPECT_EQ(sprite->contentSize(), (Size{40, 40}));
    sprite->setPosition(100, 100);
    scene->addChild(sprite);
    EXPECT_EQ(Window::instance().snapshot().at({105, 95}), kGreen);  // moved as the sheet says
    EXPECT_EQ(Window::instance().snapshot().at({96, 95}), kBlack);
}

TEST_F(SpriteTest, ASheetMayShareItsNameWithASinglePicture) {
    save("glow.png", checkered({{kRed}}));
    save("glow-texture.png", checkered({{kGreen}}));
    folder.put("glow.plist", R"(<plist><dict><key>frames</key><dict><key>glow-1.png</key><dict>
        <key>frame</key><string>{{0,0},{10,10}}</string></dict></dict><key>metadata</key><dict>
        <key>textureFileName</key><string>glow-texture.png</string></dict></dict></plist>)");
    SpriteFrames::instance().addSheet("glow.plist", "glow.pvr.ccz");
    auto sprite = Sprite::createWithFrame("glow-1.png");
    sprite->setPosition(100, 100);
    scene->addChild(sprite);
    EXPECT_EQ(Window::instance().snapshot().at({100, 100}), kGreen);
}

TEST_F(SpriteTest, Scale9KeepsItsCorners) {
    save("frame.png",
         checkered({{kRed, kGreen, kRed}, {kGreen, kWhite, kGreen}, {kRed, kGreen, kRed}}));
    auto frame = Scale9Sprite::create("frame.png");
    EXPECT_EQ(frame->contentSize(), (Size{30, 30}));
    frame->setPreferredSize({200, 100});
    frame->setPosition(200, 200);
    scene->addChild(frame);
    const Snapshot picture = Window::instance().snapshot();
    EXPECT_EQ(picture.at({104, 246}), kRed);
    EXPECT_EQ(picture.at({130, 246}), kGreen);
    EXPECT_EQ(picture.at({130, 220}), kWhite);
    EXPECT_EQ(frame->originalSize(), (Size{30, 30}));
}

TEST_F(SpriteTest, Scale9ShowsNoStepsBetweenTwoPixels) {
    save("bands.png",
         checkered({{kRed, kRed, kRed}, {kWhite, kWhite, kWhite}, {kRed, kRed, kRed}}));
    auto frame = Scale9Sprite::create("bands.png");
    frame->setPreferredSize({200, 30});
    scene->addChild(frame);
    for (const float y : {200.3f, 200.5f, 200.7f}) {
        frame->setPosition(200, y);
        const Snapshot picture = Window::instance().snapshot();
        for (float row = 182; row < 218; ++row)
            EXPECT_EQ(picture.at({104, row}), picture.at({200, row})) << y << ", row " << row;
    }
}

TEST_F(SpriteTest, ProgressShowsTheLeftPart) {
    auto bar = ProgressBar::create(*make<Sprite>(fourColors()));
    bar->setPosition(100, 100);
    scene->addChild(bar);
    bar->setPercentage(75);
    EXPECT_EQ(around({100, 100}, 4), (Colors{kRed, kGreen, kBlue, kWhite}));
    EXPECT_EQ(around({100, 100}, 7), (Colors{kRed, kBlack, kBlue, kBlack}));
    bar->setPercentage(NAN);
    EXPECT_EQ(bar->percentage(), 0);
    bar->setPercentage(1000);
    EXPECT_EQ(bar->percentage(), 100);
}

TEST_F(SpriteTest, RadialProgressIsWipedAwayWithTheClock) {
    auto dial = RadialProgress::create(*make<Sprite>(fourColors()));
    dial->setPosition(100, 100);
    scene->addChild(dial);
    for (const auto& [percentage, seen] : {std::pair{100, Colors{kRed, kGreen, kBlue, kWhite}},
                                           {75, {kRed, kBlack, kBlue, kWhite}},
                                           {45, {kRed, kBlack, kBlue, kBlack}},
                                           {20, {kRed, kBlack, kBlack, kBlack}}}) {
        dial->setPercentage(static_cast<float>(percentage));
        EXPECT_EQ(around({100, 100}, 7), seen) << percentage;
    }
}

TEST_F(SpriteTest, ThePictureOfANodeLooksLikeIt) {
    scene->addChild(ColorLayer::create(kBlue, 255));
    auto veil = ColorLayer::create(kRed, 128);
    auto sprite = make<Sprite>(fourColors());
    sprite->setPosition(100, 100);
    veil->addChild(sprite);
    scene->addChild(veil);
    const Color veiled = Window::instance().snapshot().at({300, 300});

    auto copy = make<Sprite>(Window::instance().pictureOf(*veil));
    copy->setAnchor({0, 0});
    veil->removeFromParent();
    scene->addChild(copy);
    EXPECT_EQ(around({100, 100}, 5), (Colors{kRed, kGreen, kBlue, kWhite}));
    EXPECT_EQ(Window::instance().snapshot().at({300, 300}), veiled);
}
