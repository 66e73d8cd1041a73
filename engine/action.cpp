/*
 * Makes the actions that change a node over time or act on it at once. A run calls start, which
 * notes the node's present state, and then seek, which works out the state for a given time from
 * that start. Change does this for whichever quality it is given, through the quality's get and
 * set, while the functions at the end supply the way from start to target. What a run has noted
 * sits in the action object itself, so two runs at once would overwrite each other's start.
 */
#include "engine/action.h"

#include <algorithm>
#include <cmath>
#include <functional>

#include "engine/node.h"
#include "engine/sprite.h"

namespace ink {

float Action::progressAt(Ticks time) const {
    // An action without length is at its end from the first seek, and nothing is divided by zero.
    if (duration_ == 0) return 1;
    // Not clamped: under an ease the time may lie before the start or beyond the end, and so may
    // the progress.
    return static_cast<float>(static_cast<double>(time) / static_cast<double>(duration_));
}

namespace {

// --- Changes of one quality of a node -----------------------------------------------------------

struct Tone {
    // Floats, because a blend has fractions and a difference can be negative: 10 - 200 fits no
    // byte.
    float r, g, b;
    Tone operator+(Tone o) const { return {r + o.r, g + o.g, b + o.b}; }
    Tone operator-(Tone o) const { return {r - o.r, g - o.g, b - o.b}; }
    Tone operator*(float f) const { return {r * f, g * f, b * f}; }
    bool operator==(const Tone&) const = default;
};

Tone toneOf(Color c) {
    return {static_cast<float>(c.r), static_cast<float>(c.g), static_cast<float>(c.b)};
}

std::uint8_t toByte(float value) {
    // Clamped before the cast, since an ease can overshoot: 260 would otherwise wrap round to 4.
    return static_cast<std::uint8_t>(std::lround(std::clamp(value, 0.0f, 255.0f)));
}

struct Position {
    using Value = Point;
    static Value get(const Node& node) { return node.position(); }
    static void set(Node& node, Value value) { node.setPosition(value); }
};

struct Scaling {
    using Value = Point;
    static Value get(const Node& node) { return {node.scaleX(), node.scaleY()}; }
    static void set(Node& node, Value value) { node.setScale(value.x, value.y); }
};

struct Rotation {
    using Value = float;
    static Value get(const Node& node) { return node.rotation(); }
    static void set(Node& node, Value value) { node.setRotation(value); }
};

struct Opacity {
    using Value = float;
    static Value get(const Node& node) { return node.opacity(); }
    static void set(Node& node, Value value) { node.setOpacity(toByte(value)); }
};

struct Tint {
    using Value = Tone;
    static Value get(const Node& node) { return toneOf(node.color()); }
    static void set(Node& node, Value value) {
        node.setColor({toByte(value.r), toByte(value.g), toByte(value.b)});
    }
};

// Change moves one quality along a way. An absolute one writes the way's values as they are; a
// relative one adds them to whatever else changes the node meanwhile.
template <class Quality>
class Change : public Action {
  public:
    using Value = typename Quality::Value;
    // The value at a progress of 0 to 1, or how far it then lies from the start.
    using Way = std::function<Value(const Value& start, float progress)>;

    Change(float seconds, Way way, bool relative)
        : Action(toTicks(seconds)), way_(std::move(way)), relative_(relative) {}

    // All three begin as the node's present value. base_ is what a relative change adds to, and
    // written_ is what this action last left on the node.
    void start(Run& run) override { start_ = base_ = written_ = Quality::get(run.node); }

    Ticks seek(Run& run, Ticks time, bool) override {
        Value value = way_(start_, progressAt(time));
        if (relative_) {
            const Value now = Quality::get(run.node);
            // A value other than the one written last means that something else moved the node,
            // and the difference goes into the base. A moveBy of 10 from 5 writes 10 at half way;
            // if another action makes that 12, the base becomes 7, and at 0.6 this one writes 13.
            if (!(now == written_)) base_ = base_ + (now - written_);
            value = base_ + value;
        }
        Quality::set(run.node, value);
        // Read back instead of copied from value: if the setter rounds or alters it, the next seek
        // must not take that for somebody else's change.
        written_ = Quality::get(run.node);
        return time;
    }

  private:
    Way way_;
    bool relative_;
    Value start_{};
    Value base_{};
    Value written_{};
};

template <class Quality>
ActionRef changeTo(float seconds, typename Quality::Value target) {
    using Value = typename Quality::Value;
    // Blends from the start to the target. The start is read when the action starts, not when it
    // is made, so in a sequence it is where the piece before left the node.
    return make<Change<Quality>>(
        seconds,
        [target](const Value& start, float progress) {
            return start * (1 - progress) + target * progress;  // ends exactly on the target
        },
        false);
}

template <class Quality>
ActionRef changeBy(float seconds, typename Quality::Value way) {
    using Value = typename Quality::Value;
    // The way leaves the start out, because a relative Change adds its result to the base, which
    // already holds it.
    return make<Change<Quality>>(
        seconds, [way](const Value&, float progress) { return way * progress; }, true);
}

// Hides the node as soon as it starts, or one frame would show it in full.
class FadeIn : public Change<Opacity> {
  public:
    explicit FadeIn(float seconds)
        : Change(
              seconds, [](const float&, float progress) { return 255 * progress; }, false) {}

    void start(Run& run) override {
        // Comes before Change::start, so that the start it notes is the hidden state.
        run.node.setOpacity(0);
        Change::start(run);
    }
};

Point bezier(Point start, Point control1, Point control2, Point end, float t) {
    // The four weights add up to 1 at each t: at 0.5 they are 1/8, 3/8, 3/8 and 1/8. The curve
    // begins at start and finishes at end, and is only drawn towards the two control points.
    const float u = 1 - t;
    return start * (u * u * u) + control1 * (3 * u * u * t) + control2 * (3 * u * t * t) +
           end * (t * t * t);
}

Point jump(Point way, float height, int jumps, float t) {
    // The part of the present hop that is done, 0 to 1. From the end on it is 0, so the node lands
    // on the way's end and an overshooting ease adds no further hop.
    const float hop = t >= 1 ? 0 : std::fmod(t * static_cast<float>(jumps), 1.0f);
    // 4 * hop * (1 - hop) is a parabola that is 0 at both ends of a hop and 1 in its middle. With
    // 2 jumps, t = 0.25 gives a hop of 0.5 and so the full height.
    return way * t + Point{0, height * 4 * hop * (1 - hop)};
}

// --- Things that happen at once -----------------------------------------------------------------

// Once happens a single time in a run, also when an ease brings its moment round again.
class Once : public Action {
  public:
    explicit Once(std::function<void(Node&)> act) : Action(0), act_(std::move(act)) {}
    void start(Run&) override { done_ = false; }
    Ticks seek(Run& run, Ticks time, bool ended) override {
        // Waits for the true end, so a time that an ease merely touches doesn't set it off. done_
        // is set before the call is made, and a new start clears it, so each round of a repeat
        // makes the call again.
        if (ended && !std::exchange(done_, true)) act_(run.node);
        return time;
    }

  private:
    std::function<void(Node&)> act_;
    bool done_ = false;
};

// --- Pictures and bars --------------------------------------------------------------------------

class Animate : public Action {
  public:
    // The time of one picture is turned into ticks before it is multiplied, so all pictures last
    // the same whole number of ticks.
    Animate(std::vector<Ref<SpriteFrame>> frames, float secondsPerFrame, bool restore)
        : Action(toTicks(secondsPerFrame) * static_cast<Ticks>(frames.size())),
          frames_(std::move(frames)),
          restore_(restore) {}

    void start(Run& run) override {
        // No picture counts as shown yet, so the first seek of a run sets one even if the last run
        // ended on the same.
        shown_ = -1;
        if (const auto* sprite = dynamic_cast<Sprite*>(&run.node)) original_ = sprite->frame();
    }

    Ticks seek(Run& run, Ticks time, bool ended) override {
        auto* sprite = dynamic_cast<Sprite*>(&run.node);
        // On a node that isn't a sprite the time still passes, so a sequence around it keeps its
        // pace.
        if (!sprite || frames_.empty()) return time;
        const auto last = static_cast<Ticks>(frames_.size()) - 1;
        const Ticks each = duration() / (last + 1);
        // With three pictures of 10 ticks, time 25 gives index 2, and time 30 would give 3, hence
        // the clamp. It also catches times below 0 from an ease. Pictures without length go
        // straight to the last.
        const Ticks index = each > 0 ? std::clamp<Ticks>(time / each, 0, last) : last;
        if (index != shown_) sprite->setFrame(frames_[static_cast<std::size_t>(index)]);
        shown_ = index;
        // Comes after the last picture has been set, so that the original is what stays.
        if (ended && restore_) sprite->setFrame(original_);
        return time;
    }

  private:
    std::vector<Ref<SpriteFrame>> frames_;
    Ref<SpriteFrame> original_;
    Ticks shown_ = -1;
    bool restore_;
};

class Progress : public Action {
  public:
    Progress(float seconds, float to) : Action(toTicks(seconds)), to_(to) {}

    void start(Run& run) override {
        const auto* bar = dynamic_cast<ProgressBar*>(&run.node);
        // Read at the start, so the bar runs on from wherever it stands then.
        from_ = bar ? bar->percentage() : 0;
    }

    Ticks seek(Run& run, Ticks time, bool) override {
        if (auto* bar = dynamic_cast<ProgressBar*>(&run.node)) {
            bar->setPercentage(from_ + (to_ - from_) * progressAt(time));
        }
        return time;
    }

  private:
    float from_ = 0;
    float to_;
};

}  // namespace

// --- Changes ------------------------------------------------------------------------------------

ActionRef moveTo(float seconds, Point target) {
    return changeTo<Position>(seconds, target);
}

ActionRef moveBy(float seconds, Point way) {
    return changeBy<Position>(seconds, way);
}

ActionRef scaleTo(float seconds, float scale) {
    return scaleTo(seconds, scale, scale);
}

ActionRef scaleTo(float seconds, float scaleX, float scaleY) {
    return changeTo<Scaling>(seconds, {scaleX, scaleY});
}

ActionRef scaleBy(float seconds, float factor) {
    return scaleBy(seconds, factor, factor);
}

ActionRef scaleBy(float seconds, float factorX, float factorY) {
    // The factor becomes an amount to add: a factor of 2 on a scale of 1.5 adds 1.5 and ends at 3.
    // Two such actions that start together at a scale of 1 each add 1, and end at 3, not 4.
    return make<Change<Scaling>>(
        seconds,
        [=](const Point& start, float progress) {
            return Point{start.x * (factorX - 1), start.y * (factorY - 1)} * progress;
        },
        true);
}

ActionRef rotateTo(float seconds, float degrees) {
    return make<Change<Rotation>>(
        seconds,
        [degrees](const float& start, float progress) {
            // The remainder lies between -180 and 180. From 350 to 10 degrees it is 20, so the
            // node turns on to 370 instead of back by 340; the rotation that is left can differ
            // from the asked one by whole turns.
            return start + std::remainder(degrees - start, 360.0f) * progress;
        },
        false);
}

ActionRef rotateBy(float seconds, float degrees) {
    return changeBy<Rotation>(seconds, degrees);
}

ActionRef fadeTo(float seconds, int opacity) {
    return changeTo<Opacity>(seconds, static_cast<float>(opacity));
}

ActionRef fadeIn(float seconds) {
    return make<FadeIn>(seconds);
}

ActionRef fadeOut(float seconds) {
    return fadeTo(seconds, 0);
}

ActionRef tintTo(float seconds, Color color) {
    return changeTo<Tint>(seconds, toneOf(color));
}

ActionRef bezierTo(float seconds, Point control1, Point control2, Point end) {
    return make<Change<Position>>(
        seconds,
        [=](const Point& start, float t) { return bezier(start, control1, control2, end, t); },
        false);
}

ActionRef jumpTo(float seconds, Point target, float height, int jumps) {
    return make<Change<Position>>(
        seconds,
        [=](const Point& start, float t) {
            // Given the target as its way, jump supplies target * t and the arc, which with the
            // fading start makes a straight blend with hops on top.
            return start * (1 - t) + jump(target, height, jumps, t);
        },
        false);
}

ActionRef place(Point position) {
    return make<Once>([position](Node& node) { node.setPosition(position); });
}

ActionRef show() {
    return make<Once>([](Node& node) { node.setVisible(true); });
}

ActionRef hide() {
    return make<Once>([](Node& node) { node.setVisible(false); });
}

ActionRef removeSelf() {
    // This can drop the last hold on the node from its parent; ActionRunner::step keeps a
    // reference of its own until the node's actions have had their turn.
    return make<Once>([](Node& node) { node.removeFromParent(); });
}

ActionRef progressTo(float seconds, float percentage) {
    return make<Progress>(seconds, percentage);
}

ActionRef animate(std::vector<Ref<SpriteFrame>> frames, float secondsPerFrame,
                  bool restoreOriginalFrame) {
    // Done before Animate is made, which works out its duration from the number of pictures.
    std::erase(frames, nullptr);
    return make<Animate>(std::move(frames), secondsPerFrame, restoreOriginalFrame);
}

ActionRef call(Callback<Node*> callback) {
    return make<Once>([callback = std::move(callback)](Node& node) { callback(&node); });
}

}  // namespace ink
