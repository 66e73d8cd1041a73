/*
 * Throws, moves and draws particles by the settings that a property list, explosion() or the
 * caller fills in. Entering the stage schedules advance(), which ages the living, drops the dead
 * and then throws new ones into the room that is left. A particle keeps its source apart from its
 * offset to that source: forces work on the offset, while the placing decides which space the
 * source counts in, both when it is thrown and when it is drawn. draw() blends start and end
 * values by age and relies on advance() having removed what outlived its life.
 */
#include "engine/particles.h"

#include <SDL_surface.h>

#include <algorithm>
#include <numbers>

#include "engine/log.h"
#include "engine/plist.h"
#include "engine/random.h"

namespace ink {

namespace {

using Varied = ParticleSystem::Varied;
using Tone = ParticleSystem::Tone;

constexpr float kDegree = std::numbers::pi_v<float> / 180;

// The variance reaches to both sides of the value: {70, 40} picks between 30 and 110.
float pick(Varied number) {
    return number.value + number.variance * randomFloat(-1, 1);
}

Tone pick(const Tone& tone, const Tone& variance) {
    const auto one = [](float value, float range) {
        // Tones stay within 0 to 1, whatever the variance adds, because draw() scales them to
        // bytes.
        return std::clamp(value + range * randomFloat(-1, 1), 0.f, 1.f);
    };
    return {one(tone.r, variance.r), one(tone.g, variance.g), one(tone.b, variance.b),
            one(tone.a, variance.a)};
}

ParticleSystem::Settings readSettings(const Plist& list) {
    using Placing = ParticleSystem::Placing;
    const auto number = [&](const char* key, float& value) { value = list[key].number(value); };
    const auto varied = [&](const char* key, Varied& value) {
        number(key, value.value);
        number((std::string(key) + "Variance").c_str(), value.variance);
    };
    const auto point = [&](const char* key, Point& value) {
        const Plist& entry = list[key];
        // A bare 0 is also a null pointer constant and could be taken for a text key, so the first
        // index is spelled as a size_t.
        value = {entry[std::size_t{0}].number(value.x), entry[1].number(value.y)};
    };
    const auto tone = [&](const char* key, Tone& value) {
        const Plist& entry = list[key];
        value = {entry[std::size_t{0}].number(value.r), entry[1].number(value.g),
                 entry[2].number(value.b), entry[3].number(value.a)};
    };
    ParticleSystem::Settings s;
    s.count = static_cast<int>(list["count"].number(100));
    number("duration", s.duration);
    number("emissionRate", s.emissionRate);
    varied("life", s.life);
    varied("angle", s.angle);
    varied("speed", s.speed);
    varied("startSize", s.startSize);
    varied("endSize", s.endSize);
    varied("startSpin", s.startSpin);
    varied("endSpin", s.endSpin);
    varied("radial", s.radial);
    varied("tangential", s.tangential);
    point("gravity", s.gravity);
    point("sourceVariance", s.sourceVariance);
    tone("startTone", s.startTone);
    tone("startToneVariance", s.startToneVariance);
    tone("endTone", s.endTone);
    tone("endToneVariance", s.endToneVariance);
    s.additive = list["additive"].flag();
    const std::string& placing = list["placing"].text();
    // Any other text counts as Free.
    s.placing = placing == "grouped"    ? Placing::Grouped
                : placing == "relative" ? Placing::Relative
                                        : Placing::Free;
    return s;
}

// What a system without a picture of its own throws.
const Ref<Texture>& softDot() {
    // Drawn once, at the first call, and shared by the systems that use it; the static reference
    // keeps it.
    static const Ref<Texture> dot = [] {
        constexpr int kSide = 32;
        SDL_Surface* surface =
            SDL_CreateRGBSurfaceWithFormat(0, kSide, kSide, 32, SDL_PIXELFORMAT_ARGB8888);
        for (int y = 0; y < kSide; ++y) {
            for (int x = 0; x < kSide; ++x) {
                const float far = Point{x - 15.5f, y - 15.5f}.length() / (kSide / 2.f);
                // Squaring the light makes the rim fade softly. A pixel next to the middle is 0.7
                // away, which gives 0.956 and an alpha of 233; the corners lie beyond the radius
                // and are cut to 0.
                const float light = std::max(0.f, 1 - far);
                const auto alpha = static_cast<Uint32>(light * light * 255);
                static_cast<Uint32*>(surface->pixels)[y * surface->pitch / 4 + x] =
                    alpha << 24 | 0xFFFFFF;
            }
        }
        return make<Texture>(surface);
    }();
    return dot;
}

}  // namespace

ParticleSystem::ParticleSystem() : texture_(softDot()) {
    setAnchor({0.5f, 0.5f});
}

ParticleSystem::ParticleSystem(std::string_view plistFile) : ParticleSystem() {
    load(plistFile);
}

Ref<ParticleSystem> ParticleSystem::explosion(int count) {
    auto system = make<ParticleSystem>();
    Settings& settings = system->settings;
    settings.count = count;
    settings.duration = 0.1f;
    // The whole count is spread over the short duration: 200 particles in 0.1 seconds make a rate
    // of 2000 a second.
    settings.emissionRate = static_cast<float>(count) / settings.duration;
    settings.life = {2, 1};
    settings.angle = {0, 180};
    settings.speed = {70, 40};
    settings.startSize = {14, 8};
    settings.endSize = {4, 3};
    settings.startTone = {1, 0.75f, 0.3f, 1};
    settings.startToneVariance = {0, 0.25f, 0.2f, 0};
    settings.endTone = {0.8f, 0.2f, 0.05f, 0};
    return system;
}

void ParticleSystem::load(std::string_view plistFile) {
    const auto list = Plist::load(plistFile);
    if (!list) {
        logError("particles", "There is no %s", std::string(plistFile).c_str());
        // With a count of 0 nothing is thrown and isFinished() holds as soon as no particle lives,
        // so a system that removes itself when finished doesn't linger.
        settings.count = 0;
        return;
    }
    settings = readSettings(*list);
    const std::string& picture = (*list)["textureFileName"].text();
    // A list that names no picture leaves the present texture in place, at first the soft dot.
    if (!picture.empty()) texture_ = TextureCache::instance().load(picture);
}

// --- Time ---------------------------------------------------------------------------------------

void ParticleSystem::restart() {
    particles_.clear();
    elapsed_ = owed_ = 0;
    throwing_ = true;
}

// Particles already in the air live out their time, unlike in restart(), which drops them at once.
void ParticleSystem::stop() {
    throwing_ = false;
}

bool ParticleSystem::isFinished() const {
    return particles_.empty() && (!throwing_ || settings.count <= 0);
}

void ParticleSystem::onEnter() {
    Node::onEnter();
    schedule(&ParticleSystem::advance);
}

// The dead go before new ones are thrown, so their places are free again in the same frame. New
// particles are not moved until the next call and first show at age 0. The removal comes last
// because it may drop the last reference to this system; nothing may touch a member after it.
void ParticleSystem::advance(float seconds) {
    for (Particle& particle : particles_)
        move(particle, seconds);
    std::erase_if(particles_,
                  [](const Particle& particle) { return particle.age >= particle.life; });
    if (throwing_) throwNew(seconds);
    if (removedWhenFinished_ && isFinished()) removeFromParent();
}

void ParticleSystem::throwNew(float seconds) {
    // A negative duration throws without end. Otherwise the last frame counts only up to the end:
    // at 0.09 of 0.1 seconds, a frame of 0.016 throws for 0.01.
    if (settings.duration >= 0) seconds = std::min(seconds, settings.duration - elapsed_);
    elapsed_ += seconds;
    const float life = std::max(settings.life.value, 0.01f);
    // Without a rate of its own the system throws as many as die on average: a count of 100 and a
    // life of 2 seconds make 50 a second. The lower limit on life avoids dividing by 0.
    const float rate = settings.emissionRate > 0 ? settings.emissionRate
                                                 : static_cast<float>(settings.count) / life;
    const float room = static_cast<float>(settings.count - liveCount());
    // Fractions of a particle carry over: at 50 a second, frames of 0.016 owe 0.8, then 1.6, which
    // throws one and keeps 0.6. The cap at the free room stops a full system from saving up a
    // burst for later.
    owed_ = std::min(owed_ + rate * seconds, std::max(room, 0.f));
    for (; owed_ >= 1; --owed_) {
        const Particle particle = newParticle();
        // A life picked at 0 or below uses up its share but is not kept, since draw() divides by
        // the life.
        if (particle.life > 0) particles_.push_back(particle);
    }
    if (settings.duration >= 0 && elapsed_ >= settings.duration) throwing_ = false;
}

ParticleSystem::Particle ParticleSystem::newParticle() const {
    const Settings& s = settings;
    const float angle = pick(s.angle) * kDegree;
    const float speed = pick(s.speed);
    Particle particle{};
    particle.source = source();
    particle.at = {pick({0, s.sourceVariance.x}), pick({0, s.sourceVariance.y})};
    particle.velocity = {std::cos(angle) * speed, std::sin(angle) * speed};
    particle.radial = pick(s.radial);
    particle.tangential = pick(s.tangential);
    particle.startSize = std::max(pick(s.startSize), 0.f);
    // A negative end size, judged before its variance, means that the particle keeps the size it
    // started with.
    particle.endSize = s.endSize.value < 0 ? particle.startSize : std::max(pick(s.endSize), 0.f);
    particle.startSpin = pick(s.startSpin);
    particle.endSpin = pick(s.endSpin);
    particle.startTone = pick(s.startTone, s.startToneVariance);
    particle.endTone = pick(s.endTone, s.endToneVariance);
    particle.life = pick(s.life);
    return particle;
}

// The radial force pulls along the line from the source and the tangential one a quarter turn from
// it: away (1, 0) gives around (0, 1). Right on the source there is no direction, so both are 0
// there and only gravity works. The position uses the velocity just updated.
void ParticleSystem::move(Particle& particle, float seconds) const {
    const float far = particle.at.length();
    const Point away = far > 0 ? particle.at * (1 / far) : Point{};
    const Point around{-away.y, away.x};
    particle.velocity +=
        (settings.gravity + away * particle.radial + around * particle.tangential) * seconds;
    particle.at += particle.velocity * seconds;
    particle.age += seconds;
}

// --- Drawing ------------------------------------------------------------------------------------

// Where the node stands, in the space that its particles stay in.
Point ParticleSystem::source() const {
    switch (settings.placing) {
        case Placing::Free:
            return toWindow({0, 0});
        case Placing::Relative:
            return toParent().apply(Point{});
        default:
            return {};
    }
}

void ParticleSystem::draw(Canvas& canvas, const Transform& toWindow, float opacity) {
    const Blend blend = settings.additive ? Blend::Additive : Blend::Normal;
    Transform sourceSpace;  // from the space that the sources are in to the window
    // Relative sources follow the parent as it is now; free ones are in the window's space
    // already.
    if (settings.placing == Placing::Relative && parent()) sourceSpace = parent()->toWindow();
    for (const Particle& particle : particles_) {
        const float t = particle.age / particle.life;
        const auto now = [t](float start, float end) { return start + (end - start) * t; };

        Transform placed = toWindow;
        // Only the origin is replaced by the particle's source. Rotation and scale still come from
        // the node as it is now, even for particles thrown earlier.
        if (settings.placing != Placing::Grouped) {
            const Point from = sourceSpace.apply(particle.source);
            placed.tx = from.x;
            placed.ty = from.y;
        }
        const float spin = -now(particle.startSpin, particle.endSpin) * kDegree;
        const float c = std::cos(spin);
        const float s = std::sin(spin);
        placed = placed * Transform{c, s, -s, c, particle.at.x, particle.at.y};

        const auto shade = [&](float start, float end) {
            // Adding a half rounds to the nearest byte: halfway from 1 to 0 gives 127.5 and so
            // 128. The clamped tones and an age below the life keep the result within 255.
            return static_cast<std::uint8_t>(now(start, end) * 255 + 0.5f);
        };
        const Tone& from = particle.startTone;
        const Tone& to = particle.endTone;
        const float size = now(particle.startSize, particle.endSize);
        // The square lies around the origin, so the particle spins about its middle. Its alpha
        // goes into the opacity, not into the colour.
        canvas.picture(*texture_, texture_->bounds(), Rect(-size / 2, -size / 2, size, size),
                       placed, {shade(from.r, to.r), shade(from.g, to.g), shade(from.b, to.b)},
                       opacity * now(from.a, to.a), blend);
    }
}

}  // namespace ink
