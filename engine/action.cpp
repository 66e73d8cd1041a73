#include "engine/action.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <numbers>
#include <optional>

#include "engine/node.h"
#include "engine/sprite.h"

namespace ink {

namespace {

float progressOf(Ticks time, Ticks duration) {
    if (duration == 0) return 1;
    return static_cast<float>(static_cast<double>(time) / static_cast<double>(duration));
}

// --- Changes of one quality of a node -----------------------------------------------------------

struct Tone {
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

    void start(Run& run) override { start_ = base_ = written_ = Quality::get(run.node); }

    Ticks seek(Run& run, Ticks time, bool) override {
        Value value = way_(start_, progressOf(time, duration()));
        if (relative_) {
            const Value now = Quality::get(run.node);
            if (!(now == written_)) base_ = base_ + (now - written_);
            value = base_ + value;
        }
        Quality::set(run.node, value);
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
        run.node.setOpacity(0);
        Change::start(run);
    }
};

Point bezier(Point start, Point control1, Point control2, Point end, float t) {
    const float u = 1 - t;
    return start * (u * u * u) + control1 * (3 * u * u * t) + control2 * (3 * u * t * t) +
           end * (t * t * t);
}

Point jump(Point way, float height, int jumps, float t) {
    const float hop = t >= 1 ? 0 : std::fmod(t * static_cast<float>(jumps), 1.0f);
    return way * t + Point{0, height * 4 * hop * (1 - hop)};
}

// --- Things that happen at once -----------------------------------------------------------------

// Once happens a single time in a run, also when an ease brings its moment round again.
class Once : public Action {
  public:
    explicit Once(std::function<void(Node&)> act) : Action(0), act_(std::move(act)) {}
    void start(Run&) override { done_ = false; }
    Ticks seek(Run& run, Ticks time, bool ended) override {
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
    Animate(std::vector<Ref<SpriteFrame>> frames, float secondsPerFrame, bool restore)
        : Action(toTicks(secondsPerFrame) * static_cast<Ticks>(frames.size())),
          frames_(std::move(frames)),
          restore_(restore) {}

    void start(Run& run) override {
        shown_ = -1;
        if (const auto* sprite = dynamic_cast<Sprite*>(&run.node)) original_ = sprite->frame();
    }

    Ticks seek(Run& run, Ticks time, bool ended) override {
        auto* sprite = dynamic_cast<Sprite*>(&run.node);
        if (!sprite || frames_.empty()) return time;
        const auto last = static_cast<Ticks>(frames_.size()) - 1;
        const Ticks each = duration() / (last + 1);
        const Ticks index = each > 0 ? std::clamp<Ticks>(time / each, 0, last) : last;
        if (index != shown_) sprite->setFrame(frames_[static_cast<std::size_t>(index)]);
        shown_ = index;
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
    Progress(float seconds, std::optional<float> from, float to)
        : Action(toTicks(seconds)), given_(from), to_(to) {}

    void start(Run& run) override {
        const auto* bar = dynamic_cast<ProgressBar*>(&run.node);
        from_ = given_ ? *given_ : bar ? bar->percentage() : 0;
    }

    Ticks seek(Run& run, Ticks time, bool) override {
        if (auto* bar = dynamic_cast<ProgressBar*>(&run.node)) {
            bar->setPercentage(from_ + (to_ - from_) * progressOf(time, duration()));
        }
        return time;
    }

  private:
    std::optional<float> given_;
    float from_ = 0;
    float to_;
};

// --- Composition --------------------------------------------------------------------------------

class Delay : public Action {
  public:
    explicit Delay(float seconds) : Action(toTicks(seconds)) {}
    Ticks seek(Run&, Ticks time, bool) override { return time; }
};

std::vector<ActionRef> withoutNulls(std::vector<ActionRef> pieces) {
    std::erase(pieces, nullptr);
    return pieces;
}

Ticks sumOf(const std::vector<ActionRef>& pieces) {
    Ticks sum = 0;
    for (const ActionRef& piece : pieces) {
        sum = std::min(sum + piece->duration(), Action::kForever);
    }
    return sum;
}

Ticks longestOf(const std::vector<ActionRef>& pieces) {
    Ticks longest = 0;
    for (const ActionRef& piece : pieces)
        longest = std::max(longest, piece->duration());
    return longest;
}

class Sequence : public Action {
  public:
    explicit Sequence(std::vector<ActionRef> pieces)
        : Action(sumOf(pieces)), pieces_(std::move(pieces)) {}

    void start(Run& run) override {
        current_ = 0;
        begin_ = 0;
        begun_ = 1;
        if (!pieces_.empty()) pieces_[0]->start(run);
    }

    Ticks seek(Run& run, Ticks time, bool ended) override {
        if (pieces_.empty()) return time;
        while (time < begin_ && current_ > 0)
            stepBack(run);
        for (;;) {
            Action& piece = *pieces_[current_];
            if (current_ == begun_) {
                ++begun_;
                piece.start(run);
            }
            const Ticks length = piece.duration();
            const Ticks end = begin_ + length;
            // What lies at the very end waits for the true end.
            const bool passed = end < duration() ? time >= end : ended;
            if (!passed) return begin_ + piece.seek(run, time - begin_, false);

            const Ticks reached = piece.seek(run, length, true);
            if (reached < length) return begin_ + reached;
            if (current_ + 1 == pieces_.size()) return end;
            ++current_;
            begin_ = end;
            if (run.isHalted() && pieces_[current_]->duration() > 0) return begin_;
        }
    }

  private:
    void stepBack(Run& run) {
        if (current_ < begun_) pieces_[current_]->seek(run, 0, false);
        --current_;
        begin_ -= pieces_[current_]->duration();
    }

    std::vector<ActionRef> pieces_;
    std::size_t current_ = 0;
    std::size_t begun_ = 0;  // pieces started so far: each takes its start but once
    Ticks begin_ = 0;        // of the current piece
};

class Together : public Action {
  public:
    explicit Together(std::vector<ActionRef> pieces)
        : Action(longestOf(pieces)), pieces_(std::move(pieces)) {}

    void start(Run& run) override {
        done_.assign(pieces_.size(), false);
        at_ = 0;
        for (const ActionRef& piece : pieces_)
            piece->start(run);
    }

    Ticks seek(Run& run, Ticks time, bool ended) override {
        Ticks reached = time;
        for (std::size_t i = 0; i < pieces_.size(); ++i) {
            Action& piece = *pieces_[i];
            const Ticks length = piece.duration();
            const bool over = length < duration() ? time >= length : ended;
            if (over && done_[i]) continue;
            if (run.isHalted() && length > 0) {
                reached = std::min(reached, at_);  // goes on from there if the node ever does
                continue;
            }
            done_[i] = over;
            const Ticks local = over ? length : time;
            const Ticks came = piece.seek(run, local, over);
            if (came < local) reached = std::min(reached, came);
        }
        at_ = reached;
        return reached;
    }

  private:
    std::vector<ActionRef> pieces_;
    std::vector<bool> done_;
    Ticks at_ = 0;
};

class Repeat : public Action {
  public:
    Repeat(ActionRef action, int times)
        : Action(std::min<Ticks>(kForever, action->duration() * times)),
          action_(std::move(action)),
          times_(times) {}

    void start(Run& run) override {
        round_ = 0;
        if (times_ > 0) action_->start(run);
    }

    Ticks seek(Run& run, Ticks time, bool ended) override {
        if (times_ == 0) return time;
        const Ticks length = action_->duration();
        for (;;) {
            const Ticks begin = round_ * length;
            const bool last = round_ + 1 == times_;
            const bool passed = last ? ended : time - begin >= length;
            if (!passed) return begin + action_->seek(run, time - begin, false);
            const Ticks reached = action_->seek(run, length, true);
            if (reached < length || last) return begin + reached;
            ++round_;
            action_->start(run);
            if (run.isHalted() && length > 0) return begin + length;
        }
    }

  private:
    ActionRef action_;
    int times_;
    int round_ = 0;
};

class RepeatForever : public Action {
  public:
    explicit RepeatForever(ActionRef action) : Action(kForever), action_(std::move(action)) {}

    void start(Run& run) override {
        begin_ = 0;
        action_->start(run);
    }

    Ticks seek(Run& run, Ticks time, bool) override {
        const Ticks length = action_->duration();
        if (length == 0) {  // a round without time happens once a frame, or it would never end
            action_->seek(run, 0, true);
            action_->start(run);
            return time;
        }
        while (time - begin_ >= length) {
            const Ticks reached = action_->seek(run, length, true);
            if (reached < length) return begin_ + reached;
            begin_ += length;
            action_->start(run);
            if (run.isHalted()) return begin_;
        }
        return begin_ + action_->seek(run, time - begin_, false);
    }

  private:
    ActionRef action_;
    Ticks begin_ = 0;  // of the present round
};

class Ease : public Action {
  public:
    using Curve = std::function<float(float)>;
    Ease(ActionRef action, Curve curve)
        : Action(action->duration()), action_(std::move(action)), curve_(std::move(curve)) {}

    void start(Run& run) override { action_->start(run); }

    Ticks seek(Run& run, Ticks time, bool ended) override {
        if (ended) return action_->seek(run, duration(), true);
        const double eased = curve_(progressOf(time, duration()));
        action_->seek(run, std::llround(eased * static_cast<double>(duration())), false);
        return time;
    }

  private:
    ActionRef action_;
    Curve curve_;
};

ActionRef ease(ActionRef action, Ease::Curve curve) {
    return action ? make<Ease>(std::move(action), std::move(curve)) : ActionRef();
}

float bounce(float t) {
    constexpr float steepness = 7.5625f;
    constexpr float span = 2.75f;
    if (t < 1 / span) return steepness * t * t;
    if (t < 2 / span) return steepness * (t - 1.5f / span) * (t - 1.5f / span) + 0.75f;
    if (t < 2.5f / span) return steepness * (t - 2.25f / span) * (t - 2.25f / span) + 0.9375f;
    return steepness * (t - 2.625f / span) * (t - 2.625f / span) + 0.984375f;
}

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

ActionRef tintBy(float seconds, int red, int green, int blue) {
    return changeBy<Tint>(
        seconds, {static_cast<float>(red), static_cast<float>(green), static_cast<float>(blue)});
}

ActionRef bezierTo(float seconds, Point control1, Point control2, Point end) {
    return make<Change<Position>>(
        seconds,
        [=](const Point& start, float t) { return bezier(start, control1, control2, end, t); },
        false);
}

ActionRef bezierBy(float seconds, Point control1, Point control2, Point end) {
    return make<Change<Position>>(
        seconds, [=](const Point&, float t) { return bezier({}, control1, control2, end, t); },
        true);
}

ActionRef jumpTo(float seconds, Point target, float height, int jumps) {
    return make<Change<Position>>(
        seconds,
        [=](const Point& start, float t) {
            return start * (1 - t) + jump(target, height, jumps, t);
        },
        false);
}

ActionRef jumpBy(float seconds, Point way, float height, int jumps) {
    return make<Change<Position>>(
        seconds, [=](const Point&, float t) { return jump(way, height, jumps, t); }, true);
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
    return make<Once>([](Node& node) { node.removeFromParent(); });
}

ActionRef progressTo(float seconds, float percentage) {
    return make<Progress>(seconds, std::nullopt, percentage);
}

ActionRef progressFromTo(float seconds, float from, float to) {
    return make<Progress>(seconds, from, to);
}

ActionRef animate(std::vector<Ref<SpriteFrame>> frames, float secondsPerFrame,
                  bool restoreOriginalFrame) {
    std::erase(frames, nullptr);
    return make<Animate>(std::move(frames), secondsPerFrame, restoreOriginalFrame);
}

ActionRef call(Callback<Node*> callback) {
    return make<Once>([callback = std::move(callback)](Node& node) { callback(&node); });
}

// --- Composition --------------------------------------------------------------------------------

ActionRef delay(float seconds) {
    return make<Delay>(seconds);
}

ActionRef sequence(std::vector<ActionRef> pieces) {
    return make<Sequence>(withoutNulls(std::move(pieces)));
}

ActionRef together(std::vector<ActionRef> pieces) {
    return make<Together>(withoutNulls(std::move(pieces)));
}

ActionRef repeat(ActionRef action, int times) {
    return action ? make<Repeat>(std::move(action), std::max(times, 0)) : ActionRef();
}

ActionRef repeatForever(ActionRef action) {
    return action ? make<RepeatForever>(std::move(action)) : ActionRef();
}

ActionRef easeIn(ActionRef action, float rate) {
    return ease(std::move(action), [rate](float t) { return std::pow(t, rate); });
}

ActionRef easeOut(ActionRef action, float rate) {
    return ease(std::move(action), [rate](float t) { return std::pow(t, 1 / rate); });
}

ActionRef easeElasticOut(ActionRef action, float period) {
    return ease(std::move(action), [period](float t) {
        if (t <= 0 || t >= 1) return t;
        const float turn = 2 * std::numbers::pi_v<float> / period;
        return std::pow(2.0f, -10 * t) * std::sin((t - period / 4) * turn) + 1;
    });
}

ActionRef easeBounceIn(ActionRef action) {
    return ease(std::move(action), [](float t) { return 1 - bounce(1 - t); });
}

ActionRef easeBounceOut(ActionRef action) {
    return ease(std::move(action), bounce);
}

ActionRef easeBounceInOut(ActionRef action) {
    return ease(std::move(action), [](float t) {
        return t < 0.5f ? (1 - bounce(1 - 2 * t)) / 2 : bounce(2 * t - 1) / 2 + 0.5f;
    });
}

}  // namespace ink
