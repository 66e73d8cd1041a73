#pragma once

#include <vector>

#include "engine/callback.h"
#include "engine/geometry.h"
#include "engine/scheduler.h"
#include "engine/texture.h"

namespace ink {

class Node;

// Action changes a node over time. Actions are made by the functions below, put together with
// sequence, together and repeat, and run by Node::runAction. One action object runs on one node at
// a time.
//
// Time is exact: what is left of a frame carries into the next piece of a sequence. "To" actions
// take their start when they start; "by" actions add their change, so two of them add up.
class Action : public Object {
  public:
    // Never ends.
    static constexpr Ticks kForever = INT64_MAX / 4;

    Ticks duration() const { return duration_; }

    // Where an action runs. Once the node has been taken away or paused, or its actions stopped,
    // the run is halted: calls directly behind still happen, nothing after the next wait does.
    class Run {
      public:
        explicit Run(Node& target) : node(target) {}
        virtual ~Run() = default;
        virtual bool isHalted() const = 0;
        Node& node;
    };

    // The runner's. `start` begins a run anew. `seek` brings the node to the state at `time`, which
    // may go backwards or beyond the end under an ease; `ended` says that the true end is reached,
    // when the calls that stand there happen. Answers how far it came: short of `time` when halted.
    virtual void start(Run&) {}
    virtual Ticks seek(Run& run, Ticks time, bool ended) = 0;

  protected:
    explicit Action(Ticks duration) : duration_(duration) {}

    float progressAt(Ticks time) const;  // 0 at the start, 1 at the end

  private:
    Ticks duration_;
};

using ActionRef = Ref<Action>;

// --- Changes ------------------------------------------------------------------------------------
ActionRef moveTo(float seconds, Point target);
ActionRef moveBy(float seconds, Point way);
ActionRef scaleTo(float seconds, float scale);
ActionRef scaleTo(float seconds, float scaleX, float scaleY);
ActionRef scaleBy(float seconds, float factor);
ActionRef scaleBy(float seconds, float factorX, float factorY);
ActionRef rotateTo(float seconds, float degrees);  // the shorter way round
ActionRef rotateBy(float seconds, float degrees);
ActionRef fadeTo(float seconds, int opacity);
ActionRef fadeIn(float seconds);   // to 255, beginning at 0
ActionRef fadeOut(float seconds);  // to 0
ActionRef tintTo(float seconds, Color color);
ActionRef bezierTo(float seconds, Point control1, Point control2, Point end);
ActionRef jumpTo(float seconds, Point target, float height, int jumps);
ActionRef place(Point position);
ActionRef show();
ActionRef hide();
ActionRef removeSelf();
// Runs a progress bar's percentage; on other nodes nothing changes.
ActionRef progressTo(float seconds, float percentage);

// Shows pictures one after the other on a sprite. Missing frames (null) are left out; with none at
// all it takes no time.
ActionRef animate(std::vector<Ref<SpriteFrame>> frames, float secondsPerFrame,
                  bool restoreOriginalFrame = false);

// --- Calls --------------------------------------------------------------------------------------
ActionRef call(Callback<Node*> callback);

// --- Composition --------------------------------------------------------------------------------
ActionRef delay(float seconds);
// Null pieces are left out.
ActionRef sequence(std::vector<ActionRef> pieces);
ActionRef together(std::vector<ActionRef> pieces);
ActionRef repeat(ActionRef action, int times);
ActionRef repeatForever(ActionRef action);

ActionRef inSteps(ActionRef action, int steps);  // all equally long
ActionRef easeIn(ActionRef action, float rate);
ActionRef easeOut(ActionRef action, float rate);
ActionRef easeElasticOut(ActionRef action, float period = 0.3f);
ActionRef easeBounceIn(ActionRef action);
ActionRef easeBounceOut(ActionRef action);
ActionRef easeBounceInOut(ActionRef action);

// ActionRunner steps the actions of all nodes; Node's own functions are the way to reach it.
class ActionRunner {
  public:
    static ActionRunner& instance();

    void add(Node& node, ActionRef action);
    void stopAll(const Node& node);
    bool hasActions(const Node& node) const;

    void step(Ticks elapsed);  // the director's, once a frame

  private:
    struct Item;   // one running action
    struct Entry;  // a node with its actions

    Entry* find(const Node& node) const;

    std::vector<std::shared_ptr<Entry>> entries_;
};

}  // namespace ink
