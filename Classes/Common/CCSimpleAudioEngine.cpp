#include "Classes/Common/CCSimpleAudioEngine.h"

#include "Classes/kernel/KGameRoot.h"
#include "engine/sound.h"

namespace ZR {

namespace {

ink::Sound& Engine() {
    return ink::Sound::instance();
}

bool IsMusicOn() {
    return KGameRoot::s_pUserDefault->GetFloatForKey("musicProgress") != 0;
}

bool IsSoundOn() {
    return KGameRoot::s_pUserDefault->GetFloatForKey("soundProgress") != 0;
}

}  // namespace

// Switching sound off never lowers a volume: both stay at full for the whole run.
CCSimpleAudioEngine::CCSimpleAudioEngine() {
    Engine().setMusicVolume(1);
    Engine().setEffectsVolume(1);
}

void CCSimpleAudioEngine::preloadBackgroundMusic(std::string_view file) {
    Engine().preloadMusic(file);
}

void CCSimpleAudioEngine::playBackgroundMusic(std::string_view file, bool loop) {
    if (!IsMusicOn()) return;
    m_IsMusicStopped = false;
    Engine().playMusic(file, loop);
}

void CCSimpleAudioEngine::stopBackgroundMusic(bool releaseData) {
    if (!IsMusicOn()) return;
    m_IsMusicStopped = true;
    Engine().stopMusic(releaseData);
}

void CCSimpleAudioEngine::pauseBackgroundMusic() {
    if (IsMusicOn()) Engine().pauseMusic();
}

void CCSimpleAudioEngine::resumeBackgroundMusic() {
    if (IsMusicOn() && !m_IsMusicStopped) Engine().resumeMusic();
}

void CCSimpleAudioEngine::rewindBackgroundMusic() {
    if (IsMusicOn() && !m_IsMusicStopped) Engine().rewindMusic();
}

bool CCSimpleAudioEngine::willPlayBackgroundMusic() {
    return IsMusicOn() && !m_IsMusicStopped && Engine().willPlayMusic();
}

bool CCSimpleAudioEngine::isBackgroundMusicPlaying() {
    return IsMusicOn() && !m_IsMusicStopped && Engine().isMusicPlaying();
}

float CCSimpleAudioEngine::getBackgroundMusicVolume() {
    return IsMusicOn() ? Engine().musicVolume() : 0;
}

void CCSimpleAudioEngine::setBackgroundMusicVolume(float volume) {
    if (IsMusicOn()) Engine().setMusicVolume(volume);
}

void CCSimpleAudioEngine::preloadEffect(std::string_view file) {
    if (IsSoundOn()) Engine().preloadEffect(file);
}

void CCSimpleAudioEngine::unloadEffect(std::string_view file) {
    if (IsSoundOn()) Engine().unloadEffect(file);
}

unsigned CCSimpleAudioEngine::playEffect(std::string_view file, bool loop) {
    if (!IsSoundOn()) return 0;
    m_IsEffectStopped = false;
    return Engine().playEffect(file, loop);
}

void CCSimpleAudioEngine::pauseEffect(unsigned id) {
    if (IsSoundOn()) Engine().pauseEffect(id);
}

void CCSimpleAudioEngine::resumeEffect(unsigned id) {
    if (IsSoundOn() && !m_IsEffectStopped) Engine().resumeEffect(id);
}

void CCSimpleAudioEngine::stopEffect(unsigned id) {
    if (!IsSoundOn()) return;
    m_IsEffectStopped = true;
    Engine().stopEffect(id);
}

void CCSimpleAudioEngine::pauseAllEffects() {
    if (IsSoundOn()) Engine().pauseAllEffects();
}

void CCSimpleAudioEngine::resumeAllEffects() {
    if (IsSoundOn() && !m_IsEffectStopped) Engine().resumeAllEffects();
}

void CCSimpleAudioEngine::stopAllEffects() {
    if (IsSoundOn()) Engine().stopAllEffects();
}

float CCSimpleAudioEngine::getEffectsVolume() {
    return IsSoundOn() ? Engine().effectsVolume() : 0;
}

void CCSimpleAudioEngine::setEffectsVolume(float volume) {
    if (IsSoundOn()) Engine().setEffectsVolume(volume);
}

}  // namespace ZR
