/*
 * Plays music and effects through SDL_mixer. Commands are noted first and then carried out, so the
 * record fills even where nothing can be heard. Preloading and playing open the device through
 * opened; the other commands touch it only if it is open already. Device owns the mixer and the
 * caches of loaded files, while the volumes live in Sound and are applied whenever a device opens.
 * Thus they survive end, after which the next play starts with a new device.
 */
#include "engine/sound.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <functional>
#include <map>
#include <utility>

#include "engine/files.h"
#include "engine/log.h"

namespace ink {

namespace {

// Also the length of Device::playing, which is indexed by the mixer's channel number; the two must
// agree.
constexpr int kChannels = 32;
constexpr std::size_t kLongestRecord = 100;

using Effect = std::unique_ptr<Mix_Chunk, decltype(&Mix_FreeChunk)>;
using Track = std::unique_ptr<Mix_Music, decltype(&Mix_FreeMusic)>;
template <class Loaded>
using Cache = std::map<std::string, Loaded, std::less<>>;

bool openMixer() {
    return Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 1024) == 0;
}

// Where there is no sound card the mixer plays into the void, so that everything behaves alike.
bool openSilentMixer() {
    log("No sound device, playing silently: %s", Mix_GetError());
    // SDL counts the initialisations of a subsystem. It has to be shut down fully, or the next
    // opening would keep the driver that failed.
    while (SDL_WasInit(SDL_INIT_AUDIO) != 0) {
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    // Override priority also beats a driver named in the environment.
    SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
    return openMixer();
}

// A file that can't be loaded stays in the cache as null: it is reported once and silent after.
template <class Loaded, class Load, class Free>
auto loaded(Cache<Loaded>& cache, std::string_view file, Load load, Free free) {
    if (const auto found = cache.find(file); found != cache.end()) return found->second.get();
    const auto path = Files::instance().find(file);
    Loaded sound(path ? load(path->c_str()) : nullptr, free);
    if (!sound) {
        logError("sound", "can't load %s: %s", std::string(file).c_str(),
                 path ? Mix_GetError() : "no such file");
    }
    return cache.emplace(file, std::move(sound)).first->second.get();
}

float kept(float volume) {
    // clamp would let NaN through. Infinity counts as 0 as well, not as full volume.
    return std::isfinite(volume) ? std::clamp(volume, 0.0F, 1.0F) : 0;
}

int mixerVolume(float volume) {
    return static_cast<int>(std::lround(volume * MIX_MAX_VOLUME));
}

}  // namespace

// The open mixer with everything that was loaded for it.
struct Sound::Device {
    Device() = default;
    Device(const Device&) = delete;
    Device& operator=(const Device&) = delete;
    // Playback stops first, then the files are freed, then the mixer closes. The caches are
    // cleared by hand because members are destroyed after this body, when the mixer would be
    // closed already.
    ~Device() {
        Mix_HaltMusic();
        Mix_HaltChannel(-1);
        tracks.clear();
        effects.clear();
        Mix_CloseAudio();
        Mix_Quit();
    }

    Mix_Chunk* effect(std::string_view file) {
        // Mix_LoadWAV can be a macro, which can't be passed by name, hence the lambda.
        return loaded(
            effects, file, [](const char* path) { return Mix_LoadWAV(path); }, Mix_FreeChunk);
    }
    Mix_Music* track(std::string_view file) {
        return loaded(tracks, file, Mix_LoadMUS, Mix_FreeMusic);
    }
    // Calls the operation with the channel that plays the effect, if one still does.
    template <class Operation>
    void onChannel(unsigned id, Operation operation) {
        // The place in the array is the channel. If effect 1 played on channel 0 and effect 9 has
        // taken that channel since, id 1 is found no more and the operation is skipped. Id 0 marks
        // channels not used yet and must not match them.
        const auto found = std::ranges::find(playing, id);
        if (id != 0 && found != playing.end()) operation(static_cast<int>(found - playing.begin()));
    }

    Cache<Effect> effects;
    Cache<Track> tracks;
    std::string current;                           // the track played last
    std::array<unsigned, kChannels> playing = {};  // the effect started last on each channel
};

Sound& Sound::instance() {
    static Sound sound;
    return sound;
}

Sound::Sound() = default;
Sound::~Sound() = default;

Sound::Device* Sound::opened() {
    // The silent mixer is tried only after the real one fails. If both fail, device_ stays null
    // and the next call that needs it tries again.
    if (!device_ && (openMixer() || openSilentMixer())) {
        device_ = std::make_unique<Device>();
        Mix_AllocateChannels(kChannels);
        Mix_VolumeMusic(mixerVolume(musicVolume_));
        Mix_Volume(-1, mixerVolume(effectsVolume_));
    }
    return device_.get();
}

void Sound::note(std::string command) {
    // The oldest command makes room, so the record never grows beyond its limit.
    if (record_.size() == kLongestRecord) record_.erase(record_.begin());
    record_.push_back(std::move(command));
}

void Sound::preloadMusic(std::string_view file) {
    note("preloadMusic " + std::string(file));
    if (Device* device = opened()) device->track(file);
}

void Sound::playMusic(std::string_view file, bool loop) {
    note("playMusic " + std::string(file) + (loop ? " loop" : ""));
    if (Device* device = opened()) {
        Mix_HaltMusic();
        // Set even if the file can't be loaded. stopMusic with release then drops the null entry
        // from the cache, and the next play tries the file again.
        device->current = file;
        if (Mix_Music* track = device->track(file)) Mix_PlayMusic(track, loop ? -1 : 0);
    }
}

void Sound::stopMusic(bool release) {
    note("stopMusic");
    if (device_) {
        // Halted before the release frees it. A released track is loaded anew when it is next
        // played.
        Mix_HaltMusic();
        if (release) device_->tracks.erase(device_->current);
    }
}

void Sound::pauseMusic() {
    note("pauseMusic");
    if (device_) Mix_PauseMusic();
}

void Sound::resumeMusic() {
    note("resumeMusic");
    if (device_) Mix_ResumeMusic();
}

void Sound::rewindMusic() {
    note("rewindMusic");
    if (device_) Mix_RewindMusic();
}

bool Sound::isMusicPlaying() const {
    // The mixer counts paused music as playing, so the pause is asked for separately.
    return device_ && Mix_PlayingMusic() != 0 && Mix_PausedMusic() == 0;
}

void Sound::setMusicVolume(float volume) {
    musicVolume_ = kept(volume);
    if (device_) Mix_VolumeMusic(mixerVolume(musicVolume_));
}

void Sound::preloadEffect(std::string_view file) {
    note("preloadEffect " + std::string(file));
    if (Device* device = opened()) device->effect(file);
}

void Sound::unloadEffect(std::string_view file) {
    note("unloadEffect " + std::string(file));
    if (device_) {
        if (const auto found = device_->effects.find(file); found != device_->effects.end()) {
            // Freeing a chunk makes the mixer halt the channels that still play it. Erasing a null
            // entry lets a failed file be tried again.
            device_->effects.erase(found);
        }
    }
}

unsigned Sound::playEffect(std::string_view file, bool loop) {
    note("playEffect " + std::string(file) + (loop ? " loop" : ""));
    Device* device = opened();
    Mix_Chunk* effect = device ? device->effect(file) : nullptr;
    // Channel -1 asks for a free one. With all of them busy the mixer returns -1, and the effect
    // is dropped, not queued.
    const int channel = effect ? Mix_PlayChannel(-1, effect, loop ? -1 : 0) : -1;
    if (channel < 0) return 0;
    // Counted up before use, so the first id is 1 and 0 stays free for "not played".
    return device->playing.at(static_cast<std::size_t>(channel)) = ++lastEffect_;
}

void Sound::pauseEffect(unsigned id) {
    note("pauseEffect " + std::to_string(id));
    if (device_) device_->onChannel(id, Mix_Pause);
}

void Sound::resumeEffect(unsigned id) {
    note("resumeEffect " + std::to_string(id));
    if (device_) device_->onChannel(id, Mix_Resume);
}

void Sound::stopEffect(unsigned id) {
    note("stopEffect " + std::to_string(id));
    if (device_) device_->onChannel(id, Mix_HaltChannel);
}

void Sound::pauseAllEffects() {
    note("pauseAllEffects");
    if (device_) Mix_Pause(-1);
}

void Sound::resumeAllEffects() {
    note("resumeAllEffects");
    if (device_) Mix_Resume(-1);
}

void Sound::stopAllEffects() {
    note("stopAllEffects");
    if (device_) Mix_HaltChannel(-1);
}

void Sound::setEffectsVolume(float volume) {
    effectsVolume_ = kept(volume);
    if (device_) Mix_Volume(-1, mixerVolume(effectsVolume_));
}

void Sound::end() {
    note("end");
    // lastEffect_ goes on counting, so an id from before can't hit an effect of the next device.
    device_.reset();
}

}  // namespace ink
