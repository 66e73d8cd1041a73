/*
 * Puts the player's two settings in front of the shared ink::Sound. Nearly every call first goes
 * through MayPlayMusic or MayPlayEffects, which read the settings again, and reaches the engine if
 * its switch is on. Two further flags remember a stop, so that a later resume doesn't bring back
 * what was ended on purpose; playing something clears them. KGameRoot::s_pUserDefault must be set
 * before the first use, as the constructor already reads it.
 */
#include "Classes/Common/CCSimpleAudioEngine.h"

#include "Classes/kernel/KGameRoot.h"
#include "engine/sound.h"

namespace ZR {

namespace {

ink::Sound& Engine() {
    return ink::Sound::instance();
}

}  // namespace

// Switching sound off never lowers a volume: both stay at full for the whole run.
CCSimpleAudioEngine::CCSimpleAudioEngine() {
    getMusicSoundValue();
    Engine().setMusicVolume(1);
    Engine().setEffectsVolume(1);
}

void CCSimpleAudioEngine::end() {
    Engine().end();
}

void CCSimpleAudioEngine::getMusicSoundValue() {
    // Only zero counts as off. A stored 0.3 switches the music on just as 1 does and isn't passed
    // on as a volume.
    m_IsMusicOn = KGameRoot::s_pUserDefault->GetFloatForKey("musicProgress") != 0;
    m_IsSoundOn = KGameRoot::s_pUserDefault->GetFloatForKey("soundProgress") != 0;
}

bool CCSimpleAudioEngine::MayPlayMusic() {
    getMusicSoundValue();
    return m_IsMusicOn;
}

bool CCSimpleAudioEngine::MayPlayEffects() {
    getMusicSoundValue();
    return m_IsSoundOn;
}

void CCSimpleAudioEngine::preloadBackgroundMusic(std::string_view file) {
    Engine().preloadMusic(file);
}

// The stop flag is cleared after the check, so a play refused by the switch leaves it as it was.
void CCSimpleAudioEngine::playBackgroundMusic(std::string_view file, bool loop) {
    if (!MayPlayMusic()) return;
    m_IsMusicStopped = false;
    Engine().playMusic(file, loop);
}

// With the switch off neither the flag nor the engine changes, so a stop has to come while the
// setting is still on.
void CCSimpleAudioEngine::stopBackgroundMusic(bool releaseData) {
    if (!MayPlayMusic()) return;
    m_IsMusicStopped = true;
    Engine().stopMusic(releaseData);
}

// A pause leaves the stop flag alone, which is what lets resumeBackgroundMusic go on afterwards.
void CCSimpleAudioEngine::pauseBackgroundMusic() {
    if (MayPlayMusic()) Engine().pauseMusic();
}

void CCSimpleAudioEngine::resumeBackgroundMusic() {
    if (MayPlayMusic() && !m_IsMusicStopped) Engine().resumeMusic();
}

void CCSimpleAudioEngine::rewindBackgroundMusic() {
    if (MayPlayMusic() && !m_IsMusicStopped) Engine().rewindMusic();
}

bool CCSimpleAudioEngine::willPlayBackgroundMusic() {
    return MayPlayMusic() && !m_IsMusicStopped && Engine().willPlayMusic();
}

bool CCSimpleAudioEngine::isBackgroundMusicPlaying() {
    return MayPlayMusic() && !m_IsMusicStopped && Engine().isMusicPlaying();
}

// The 0 stands for the switch; the engine keeps its own volume meanwhile.
float CCSimpleAudioEngine::getBackgroundMusicVolume() {
    return MayPlayMusic() ? Engine().musicVolume() : 0;
}

void CCSimpleAudioEngine::setBackgroundMusicVolume(float volume) {
    if (MayPlayMusic()) Engine().setMusicVolume(volume);
}

void CCSimpleAudioEngine::preloadEffect(std::string_view file) {
    if (MayPlayEffects()) Engine().preloadEffect(file);
}

void CCSimpleAudioEngine::unloadEffect(std::string_view file) {
    if (MayPlayEffects()) Engine().unloadEffect(file);
}

// The number returned is what pauseEffect, resumeEffect and stopEffect take.
unsigned CCSimpleAudioEngine::playEffect(std::string_view file, bool loop) {
    if (!MayPlayEffects()) return 0;
    m_IsEffectStopped = false;
    return Engine().playEffect(file, loop);
}

void CCSimpleAudioEngine::pauseEffect(unsigned id) {
    if (MayPlayEffects()) Engine().pauseEffect(id);
}

void CCSimpleAudioEngine::resumeEffect(unsigned id) {
    if (MayPlayEffects() && !m_IsEffectStopped) Engine().resumeEffect(id);
}

void CCSimpleAudioEngine::stopEffect(unsigned id) {
    if (!MayPlayEffects()) return;
    // One flag serves all effects: after stopEffect(3), resumeEffect(5) does nothing either until
    // playEffect clears it.
    m_IsEffectStopped = true;
    Engine().stopEffect(id);
}

void CCSimpleAudioEngine::pauseAllEffects() {
    if (MayPlayEffects()) Engine().pauseAllEffects();
}

void CCSimpleAudioEngine::resumeAllEffects() {
    if (MayPlayEffects() && !m_IsEffectStopped) Engine().resumeAllEffects();
}

void CCSimpleAudioEngine::stopAllEffects() {
    if (MayPlayEffects()) Engine().stopAllEffects();
}

float CCSimpleAudioEngine::getEffectsVolume() {
    return MayPlayEffects() ? Engine().effectsVolume() : 0;
}

void CCSimpleAudioEngine::setEffectsVolume(float volume) {
    if (MayPlayEffects()) Engine().setEffectsVolume(volume);
}

}  // namespace ZR
