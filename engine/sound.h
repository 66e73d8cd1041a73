#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace ink {

// Sound plays one music track and many short effects at once. Without a device or a file it is
// silent, never an error. The device is opened by the first call that needs it. Every command is
// also noted in a short record that tests can read. For the main thread only.
class Sound {
  public:
    static Sound& instance();

    void preloadMusic(std::string_view file);
    void playMusic(std::string_view file, bool loop);
    void stopMusic(bool release = false);
    void pauseMusic();
    void resumeMusic();
    void rewindMusic();
    // The device is open, so music would be heard.
    bool willPlayMusic() const { return device_ != nullptr; }
    bool isMusicPlaying() const;
    float musicVolume() const { return musicVolume_; }
    void setMusicVolume(float volume);  // 0 to 1, kept inside

    void preloadEffect(std::string_view file);
    void unloadEffect(std::string_view file);
    unsigned playEffect(std::string_view file, bool loop = false);  // 0: not played
    void pauseEffect(unsigned id);
    void resumeEffect(unsigned id);
    void stopEffect(unsigned id);
    void pauseAllEffects();
    void resumeAllEffects();
    void stopAllEffects();
    float effectsVolume() const { return effectsVolume_; }
    void setEffectsVolume(float volume);

    void end();  // stops everything and gives the device back

    // The latest commands since the last clearing, a line a call: "playEffect sound/click.mp3",
    // "playMusic sound/theme.mp3 loop", "stopMusic", "pauseEffect 3".
    const std::vector<std::string>& record() const { return record_; }
    void clearRecord() { record_.clear(); }

  private:
    Sound();
    ~Sound();
    struct Device;
    Device* opened();
    void note(std::string command);

    std::unique_ptr<Device> device_;
    unsigned lastEffect_ = 0;
    float musicVolume_ = 1;
    float effectsVolume_ = 1;
    std::vector<std::string> record_;
};

}  // namespace ink
