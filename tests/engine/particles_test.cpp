#include "engine/particles.h"

#include "engine/log.h"
#include "engine/random.h"
#include "tests/engine/stage.h"
#include "tests/temp_folder.h"

using namespace ink;

using ParticleTest = Stage;

TEST_F(ParticleTest, EndsByTimeWithoutBeingDrawn) {
    TempFolder folder;
    Files::instance().setRoots({folder.path()});
    folder.put("puff.plist", R"(<plist><dict>
        <key>count</key><integer>20</integer>
        <key>duration</key><real>0.5</real>
        <key>life</key><real>0.4</real>
        <key>speed</key><real>100</real>
        <key>startTone</key><array><real>1</real><real>0</real><real>0</real><real>1</real></array>
        </dict></plist>)");
    auto puff = ParticleSystem::create("puff.plist");
    EXPECT_EQ(puff->settings.startTone.g, 0);
    const Weak<ParticleSystem> seen = puff;
    puff->setRemovedWhenFinished(true);
    scene->addChild(std::exchange(puff, nullptr));
    step(0.3);
    EXPECT_NEAR(seen->liveCount(), 15, 2);
    step(0.4);
    EXPECT_GT(seen->liveCount(), 0);
    step(0.3);
    EXPECT_FALSE(seen);
}

TEST_F(ParticleTest, RestartsAndEndsWithoutItsFile) {
    auto burst = ParticleSystem::explosion(50);
    scene->addChild(burst);
    for (int round = 0; round < 2; ++round) {
        step(0.2);
        EXPECT_NEAR(burst->liveCount(), 50, 2);
        step(4);
        EXPECT_TRUE(burst->isFinished());
        burst->restart();
        EXPECT_FALSE(burst->isFinished());
    }
    setLogListener([](std::string_view, bool) {});
    auto missing = ParticleSystem::create("missing.plist");
    missing->setRemovedWhenFinished(true);
    scene->addChild(missing);
    step(0.1);
    setLogListener({});
    EXPECT_FALSE(missing->parent());
}
