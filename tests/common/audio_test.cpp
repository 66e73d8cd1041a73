#include <gtest/gtest.h>

#include "Classes/Common/CCSimpleAudioEngine.h"
#include "engine/sound.h"
#include "tests/kernel/running_core.h"

using namespace ZR;

TEST(CCSimpleAudioEngine, FollowsThePlayersSwitches) {
    const RunningCore core;
    CCSimpleAudioEngine& audio = *CCSimpleAudioEngine::GetInstance();
    const auto count = [](auto&& call) {
        ink::Sound::instance().clearRecord();
        call();
        return ink::Sound::instance().record().size();
    };
    const auto effect = [&] { audio.playEffect("sound/se_do.mp3"); };
    const auto music = [&] { audio.playBackgroundMusic("sound/bgm_home.mp3", true); };
    const auto resume = [&] { audio.resumeBackgroundMusic(); };
    EXPECT_EQ(count(effect), 0u);
    EXPECT_EQ(count(music), 0u);
    KGameRoot::s_pUserDefault->SetFloatForKey("soundProgress", 1);
    KGameRoot::s_pUserDefault->SetFloatForKey("musicProgress", 1);
    EXPECT_FALSE(audio.getIsMusicOn());  // as last read
    EXPECT_EQ(count(effect), 1u);
    EXPECT_TRUE(audio.getIsMusicOn());
    audio.setIsMusicOn(false);  // the settings have the last word
    EXPECT_EQ(count(music), 1u);
    EXPECT_EQ(count(resume), 1u);
    audio.stopBackgroundMusic();
    EXPECT_EQ(count(resume), 0u);
    music();
    EXPECT_EQ(count(resume), 1u);

    audio.stopEffect(1);
    EXPECT_EQ(count([&] { audio.resumeAllEffects(); }), 0u);
    effect();
    audio.stopAllEffects();
    EXPECT_EQ(count([&] { audio.resumeAllEffects(); }), 1u);
    CCSimpleAudioEngine::end();
}
