#include "engine/sound.h"

#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/log.h"
#include "tests/temp_folder.h"

using namespace ink;

namespace {

// Ten seconds of silence: 8000 samples a second, one byte each.
std::string silence() {
    constexpr int kSamples = 80000;
    const auto number = [](unsigned value, int bytes) {
        std::string text;
        for (; bytes > 0; --bytes, value >>= 8) {
            text += static_cast<char>(value & 0xFF);
        }
        return text;
    };
    return "RIFF" + number(36 + kSamples, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) +
           number(1, 2) + number(8000, 4) + number(8000, 4) + number(1, 2) + number(8, 2) + "data" +
           number(kSamples, 4) + std::string(kSamples, '\x80');
}

// Every test runs as on a machine without a sound card.
struct SoundTest : testing::Test {
    SoundTest() {
        sound.end();
        sound.clearRecord();
        setenv("SDL_AUDIODRIVER", "none there", 1);
        temp.put("sound/a.wav", silence());
        temp.put("sound/broken.mp3", "no sound, whatever its name says");
        Files::instance().setRoots({temp.path()});
    }
    ~SoundTest() override {
        sound.end();
        setLogListener({});
        unsetenv("SDL_AUDIODRIVER");
    }

    TempFolder temp;
    Sound& sound = Sound::instance();
};

}  // namespace

TEST_F(SoundTest, MusicFollowsItsSwitches) {
    EXPECT_FALSE(sound.isMusicPlaying());
    sound.playMusic("sound/a.wav", true);
    EXPECT_TRUE(sound.isMusicPlaying());
    sound.pauseMusic();
    EXPECT_FALSE(sound.isMusicPlaying());
    sound.resumeMusic();
    EXPECT_TRUE(sound.isMusicPlaying());
    sound.pauseMusic();
    sound.stopMusic(true);
    sound.resumeMusic();
    EXPECT_FALSE(sound.isMusicPlaying());
    sound.playMusic("sound/a.wav", false);
    EXPECT_TRUE(sound.isMusicPlaying()) << "a pause ends with its track";
    sound.playMusic("sound/missing.mp3", true);
    EXPECT_FALSE(sound.isMusicPlaying()) << "a missing track is silence, not the old one";
    EXPECT_EQ(sound.record().front(), "playMusic sound/a.wav loop");
}

TEST_F(SoundTest, EffectsHaveIdsAndBadFilesAreSilent) {
    int errors = 0;
    setLogListener([&](std::string_view, bool error) { errors += error; });
    const unsigned first = sound.playEffect("sound/a.wav");
    const unsigned second = sound.playEffect("sound/a.wav", true);
    EXPECT_NE(first, 0U);
    EXPECT_NE(second, first);
    for (int i = 0; i < 3; ++i) {
        EXPECT_EQ(sound.playEffect("sound/missing.mp3"), 0U);
        EXPECT_EQ(sound.playEffect("sound/broken.mp3"), 0U);
    }
    EXPECT_EQ(errors, 2) << "each is reported once";
    sound.unloadEffect("sound/a.wav");
    sound.stopEffect(first);
    sound.stopEffect(0);
    sound.end();
    sound.pauseEffect(second);
    EXPECT_GT(sound.playEffect("sound/a.wav"), second) << "the device opens anew, ids go on";
}
