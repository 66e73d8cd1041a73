#pragma once

#include <random>
#include <string_view>
#include <vector>

#include "engine/canvas.h"
#include "engine/node.h"
#include "engine/texture.h"

namespace ink {

// ParticleSystem throws many small pictures about, as a file describes it: fire, smoke, sparks.
// Its settings may be changed while it runs.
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
        int count = 100;
        float duration = -1;     // seconds of throwing; -1: for ever
        float emissionRate = 0;  // a second; 0: count / life
        Varied life, angle, speed, startSize, endSize, startSpin, endSpin, radial, tangential;
        Point gravity, sourceVariance;
        Tone startTone, startToneVariance, endTone, endToneVariance;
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
    struct Particle;

    void load(std::string_view plistFile);
    void advance(float seconds);
    void emit();

    Ref<Texture> texture_;
    std::vector<Particle> particles_;
    float elapsed_ = 0;
    float owed_ = 0;
    bool throwing_ = true;
    bool removedWhenFinished_ = false;
};

}  // namespace ink
