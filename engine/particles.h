#pragma once

#include <string_view>
#include <vector>

#include "engine/canvas.h"
#include "engine/node.h"
#include "engine/texture.h"

namespace ink {

// ParticleSystem throws many small pictures about, as a file describes it: fire, smoke, sparks.
// Its settings may be changed while it runs. Time moves it, not drawing.
//
// The file is a property list. Its keys are called like the settings; "lifeVariance" and so on hold
// the ranges, points and tones are arrays ([x, y], [r, g, b, a] from 0 to 1), "placing" is "free",
// "relative" or "grouped", and "textureFileName" names the picture (a soft dot without it).
class ParticleSystem : public Node {
  public:
    // A number with the range by which single particles differ from it.
    struct Varied {
        float value = 0;
        float variance = 0;
    };
    struct Tone {
        float r = 1, g = 1, b = 1, a = 1;
    };
    enum class Placing {
        Free,      // thrown particles stay where they are in the window when the node moves
        Relative,  // they follow the node's parent's moves, not its own
        Grouped,   // they move with the node
    };

    struct Settings {
        int count = 100;         // the most that fly at a time
        float duration = -1;     // seconds of throwing; -1: for ever
        float emissionRate = 0;  // a second; 0: count / life
        Varied life{1, 0};       // seconds
        Varied angle, speed;     // where to, counter-clockwise from the right; points a second
        Varied startSize{16, 0}, endSize{-1, 0};  // an end below 0 keeps the start
        Varied startSpin, endSpin;                // degrees, clockwise
        Varied radial, tangential;                // pulls away from and around the source
        Point gravity, sourceVariance;
        Tone startTone, startToneVariance{0, 0, 0, 0}, endTone, endToneVariance{0, 0, 0, 0};
        bool additive = false;
        Placing placing = Placing::Free;
    };

    ParticleSystem();
    // A missing or broken file gives a system that throws nothing and ends at once.
    explicit ParticleSystem(std::string_view plistFile);
    static Ref<ParticleSystem> create(std::string_view plistFile) {
        return make<ParticleSystem>(plistFile);
    }
    // A stock explosion, thrown once.
    static Ref<ParticleSystem> explosion(int count = 200);

    Settings settings;
    void setTexture(Ref<Texture> texture) { texture_ = std::move(texture); }

    void restart();
    void stop();  // throws no more; what flies ends its life
    bool isFinished() const;
    void setRemovedWhenFinished(bool removed) { removedWhenFinished_ = removed; }
    int liveCount() const { return static_cast<int>(particles_.size()); }

    void onEnter() override;

  protected:
    void draw(Canvas& canvas, const Transform& toWindow, float opacity) override;

  private:
    struct Particle {
        Point source;  // where the node was, in the space that the placing names
        Point at;      // from there, in the node's points
        Point velocity;
        float radial, tangential;
        float startSize, endSize;
        float startSpin, endSpin;
        Tone startTone, endTone;
        float life;
        float age;
    };

    void load(std::string_view plistFile);
    void advance(float seconds);
    void throwNew(float seconds);
    Particle newParticle() const;
    void move(Particle& particle, float seconds) const;
    Point source() const;

    Ref<Texture> texture_;
    std::vector<Particle> particles_;
    float elapsed_ = 0;
    float owed_ = 0;  // the part of a particle that is due
    bool throwing_ = true;
    bool removedWhenFinished_ = false;
};

}  // namespace ink
