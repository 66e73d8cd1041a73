#pragma once

#include <string_view>

#include "Classes/Common/Singleton.h"

namespace ZR {

// CCSimpleAudioEngine plays the game's music and effects while the player has them switched on. The
// switches are the settings "musicProgress" and "soundProgress", read anew by every call, so the
// settings screen needs to tell nobody. With its switch off, a call does nothing and answers 0 or
// false.
class CCSimpleAudioEngine : public Singleton<CCSimpleAudioEngine> {
  public:
    CCSimpleAudioEngine();

    void preloadBackgroundMusic(std::string_view file);  // whatever the switch says
    void playBackgroundMusic(std::string_view file, bool loop);
    void stopBackgroundMusic(bool releaseData = false);
    void pauseBackgroundMusic();
    void resumeBackgroundMusic();  // not after a stop
    void rewindBackgroundMusic();
    bool willPlayBackgroundMusic();
    bool isBackgroundMusicPlaying();
    float getBackgroundMusicVolume();
    void setBackgroundMusicVolume(float volume);

    void preloadEffect(std::string_view file);
    void unloadEffect(std::string_view file);
    unsigned playEffect(std::string_view file, bool loop = false);
    void pauseEffect(unsigned id);
    void resumeEffect(unsigned id);
    void stopEffect(unsigned id);
    void pauseAllEffects();
    void resumeAllEffects();  // not after a single effect was stopped, until the next one plays
    void stopAllEffects();
    float getEffectsVolume();
    void setEffectsVolume(float volume);

    // The switches as the last call found them. Setting one lasts only until the next call.
    bool getIsMusicOn() const { return m_IsMusicOn; }
    bool getIsSoundOn() const { return m_IsSoundOn; }
    void setIsMusicOn(bool on) { m_IsMusicOn = on; }
    void setIsSoundOn(bool on) { m_IsSoundOn = on; }
    void getMusicSoundValue();  // reads both from the settings

    static void end();  // stops everything and gives the device back

  private:
    bool MayPlayMusic();
    bool MayPlayEffects();

    bool m_IsMusicOn = true;
    bool m_IsSoundOn = true;
    bool m_IsMusicStopped = false;
    bool m_IsEffectStopped = false;
};

inline CCSimpleAudioEngine& Audio() {
    return *CCSimpleAudioEngine::GetInstance();
}

}  // namespace ZR
