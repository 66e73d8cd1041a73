#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace ink {

// Sound plays one music track and any number of short effects. Without a device or a file it is
// silent, never an error. Every call is also noted in a short record that tests can read.
class Sound {
  public:
    static Sound& instance();

    void preloadMusic(std::string_view file);
    void playMusic(std::string_view file, bool loop);
    void stopMusic(bool release = false);
    void pauseMusic();
    void resumeMusic();
    void rewindMusic();
    bool willPlayMusic() const;
    bool isMusicPlaying() const;
    float musicVolume() const;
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
    float effectsVolume() const;
    void setEffectsVolume(float volume);

    void end();  // stops everything and gives the device back

    // What was asked for since the last clearing, a line a call: "playEffect sound/se_do.mp3".
    const std::vector<std::string>& record() const;
    void clearRecord();

  private:
    Sound();
    ~Sound();
    struct Device;
    Device* device_;
};

}  // namespace ink
