// The actions that are made of others: one after the other, side by side, repeated and eased.

#include <algorithm>
#include <cmath>
#include <functional>
#include <numbers>

#include "engine/action.h"

namespace ink {

namespace {

class Delay : public Action {
  public:
    explicit Delay(float seconds) : Action(toTicks(seconds)) {}
    Ticks seek(Run&, Ticks time, bool) override { return time; }
};

std::vector<ActionRef> withoutNulls(std::vector<ActionRef> pieces) {
    // Done before the composite is made, because its constructor and its seek use the pieces
    // without a check.
    std::erase(pieces, nullptr);
    return pieces;
}

Ticks sumOf(const std::vector<ActionRef>& pieces) {
    Ticks sum = 0;
    for (const ActionRef& piece : pieces) {
        // Capped after each addition. kForever is a quarter of the range, so two of them can be
        // added without overflow.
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

// Plays its pieces one after the other and hands each the time since its own beginning. With a
// move of 10 ticks, a call and a delay of 5, a seek to 12 ends the move, makes the call and brings
// the delay to 2, all in one pass.
class Sequence : public Action {
  public:
    explicit Sequence(std::vector<ActionRef> pieces)
        : Action(sumOf(pieces)), pieces_(std::move(pieces)) {}

    void start(Run& run) override {
        current_ = 0;
        begin_ = 0;
        begun_ = 1;
        // The first piece starts together with the sequence and not at the first seek, so a
        // leading fadeIn hides its node at once.
        if (!pieces_.empty()) pieces_[0]->start(run);
    }

    Ticks seek(Run& run, Ticks time, bool ended) override {
        if (pieces_.empty()) return time;
        // An ease can ask for a time before the current piece, which is then wound back piece by
        // piece.
        while (time < begin_ && current_ > 0)
            stepBack(run);
        for (;;) {
            Action& piece = *pieces_[current_];
            // True only when a piece is reached for the first time in a run. One that is entered
            // again after going back keeps its old start, or it would set out from a half-changed
            // node.
            if (current_ == begun_) {
                ++begun_;
                piece.start(run);
            }
            const Ticks length = piece.duration();
            const Ticks end = begin_ + length;
            // What lies at the very end waits for the true end.
            const bool passed = end < duration() ? time >= end : ended;
            // With a move of 10 ticks and a call behind it, an eased time of 10 stops here: the
            // move is brought to 10 without being ended, and the call is left for the true end.
            if (!passed) return begin_ + piece.seek(run, time - begin_, false);

            const Ticks reached = piece.seek(run, length, true);
            // A halted piece came less far than its length, so the sequence stays on it and
            // answers with that time.
            if (reached < length) return begin_ + reached;
            if (current_ + 1 == pieces_.size()) return end;
            ++current_;
            begin_ = end;
            // Pieces without length still happen after a halt. One with length waits, not yet
            // started, and takes its start when the node goes on.
            if (run.isHalted() && pieces_[current_]->duration() > 0) return begin_;
        }
    }

  private:
    void stepBack(Run& run) {
        // Brings the piece back to its beginning before the one in front takes over. One that
        // never started has no start to go back to.
        if (current_ < begun_) pieces_[current_]->seek(run, 0, false);
        --current_;
        begin_ -= pieces_[current_]->duration();
    }

    std::vector<ActionRef> pieces_;
    std::size_t current_ = 0;
    std::size_t begun_ = 0;  // pieces started so far: each takes its start but once
    Ticks begin_ = 0;        // of the current piece
};

// Runs its pieces side by side from a common start and lasts as long as the longest. With pieces
// of 5 and 10 ticks, a seek to 7 ends the first at 5 and brings the second to 7.
class Together : public Action {
  public:
    explicit Together(std::vector<ActionRef> pieces)
        : Action(longestOf(pieces)), pieces_(std::move(pieces)) {}

    void start(Run& run) override {
        done_.assign(pieces_.size(), false);
        at_ = 0;
        // All start before any is sought, so each takes its start from the same untouched node.
        for (const ActionRef& piece : pieces_)
            piece->start(run);
    }

    Ticks seek(Run& run, Ticks time, bool ended) override {
        Ticks reached = time;
        for (std::size_t i = 0; i < pieces_.size(); ++i) {
            Action& piece = *pieces_[i];
            const Ticks length = piece.duration();
            // A shorter piece is over when its own length is reached; the longest ones wait for
            // the true end, as in Sequence.
            const bool over = length < duration() ? time >= length : ended;
            // A finished piece is left alone, so it doesn't write over later changes to the node.
            // If an ease goes back before its end, it is over no more and runs again.
            if (over && done_[i]) continue;
            if (run.isHalted() && length > 0) {
                reached = std::min(reached, at_);  // goes on from there if the node ever does
                continue;
            }
            done_[i] = over;
            const Ticks local = over ? length : time;
            const Ticks came = piece.seek(run, local, over);
            // The piece that came least far decides the answer.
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
        // With no rounds the action is never started, so it mustn't be sought either.
        if (times_ == 0) return time;
        const Ticks length = action_->duration();
        for (;;) {
            const Ticks begin = round_ * length;
            const bool last = round_ + 1 == times_;
            // The last round waits for the true end. With 3 rounds of 4 ticks, a seek to 9 ends
            // two rounds and brings the third to 1.
            const bool passed = last ? ended : time - begin >= length;
            if (!passed) return begin + action_->seek(run, time - begin, false);
            const Ticks reached = action_->seek(run, length, true);
            if (reached < length || last) return begin + reached;
            ++round_;
            // Started anew, so the round sets out from where the last one left the node: a
            // repeated moveBy goes on and on.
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
            // Started again so that what happens once in a run, such as a call, can happen again
            // in the next frame.
            action_->start(run);
            return time;
        }
        // A long frame can hold several rounds: with a length of 5, a seek to 12 finishes two, and
        // the third goes to 2.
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
    // The base is built before the members, so the duration is read before action is moved away.
    Ease(ActionRef action, Curve curve)
        : Action(action->duration()), action_(std::move(action)), curve_(std::move(curve)) {}

    void start(Run& run) override { action_->start(run); }

    Ticks seek(Run& run, Ticks time, bool ended) override {
        // The true end goes past the curve, so the action finishes exactly on its end and the
        // calls there happen.
        if (ended) return action_->seek(run, duration(), true);
        const double eased = curve_(progressAt(time));
        // The bent time may run backwards, below 0 or past the duration, and is never called the
        // end.
        action_->seek(run, std::llround(eased * static_cast<double>(duration())), false);
        // Answers in the unbent time, which is what the caller counts on from frame to frame.
        return time;
    }

  private:
    ActionRef action_;
    Curve curve_;
};

ActionRef ease(ActionRef action, Ease::Curve curve) {
    // Null stays null, which sequence and together leave out and the runner ignores.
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

ActionRef inSteps(ActionRef action, int steps) {
    const auto count = static_cast<float>(steps);
    // Rounds down to the last whole step: with 4 steps, 0.6 becomes 0.5, and the full value comes
    // only at the end. steps must not be 0, by which the curve divides.
    return ease(std::move(action), [count](float t) { return std::floor(t * count) / count; });
}

ActionRef easeIn(ActionRef action, float rate) {
    return ease(std::move(action), [rate](float t) { return std::pow(t, rate); });
}

ActionRef easeOut(ActionRef action, float rate) {
    // The inverse of easeIn's curve: at a rate of 2, 0.25 is already 0.5 here, while easeIn turns
    // 0.5 into 0.25.
    return ease(std::move(action), [rate](float t) { return std::pow(t, 1 / rate); });
}

ActionRef easeElasticOut(ActionRef action, float period) {
    return ease(std::move(action), [period](float t) {
        // Kept exact at the ends, since at 1 the swing has become small but not quite nothing.
        if (t <= 0 || t >= 1) return t;
        const float turn = 2 * std::numbers::pi_v<float> / period;
        // A sine that dies away around 1. With a period of 0.3 it is at about 1.35 when t is 0.15,
        // so the action runs beyond its end and comes back.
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
        // Two half-sized curves, the first one mirrored; both give 0.5 at the middle, so there is
        // no leap.
        return t < 0.5f ? (1 - bounce(1 - 2 * t)) / 2 : bounce(2 * t - 1) / 2 + 0.5f;
    });
}

}  // namespace ink
