#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/callback.h"
#include "engine/geometry.h"
#include "engine/object.h"
#include "engine/scheduler.h"

namespace ink {

class Action;
class Canvas;

inline constexpr int kNoTag = -1;

// Node is one thing on the stage: it has a place in its parent, children drawn before or behind it,
// timers and actions. Everything visible derives from it.
//
// A child's position counts from its parent's lower-left corner, whatever the parent's anchor.
// Plain nodes have size 0 and stand on their lower-left corner.
class Node : public Object {
  public:
    Node();
    ~Node() override;
    static Ref<Node> create() { return make<Node>(); }

    // --- Tree ---------------------------------------------------------------------------------
    // Adding null does nothing; a child that has another parent leaves it first.
    void addChild(Ref<Node> child);
    void addChild(Ref<Node> child, int z);
    void addChild(Ref<Node> child, int z, int tag);
    // Removing "with clean-up" stops the timers and actions of the whole subtree.
    void removeChild(Node* child, bool cleanUp = true);
    void removeChildByTag(int tag, bool cleanUp = true);
    void removeAllChildren(bool cleanUp = true);
    void removeFromParent(bool cleanUp = true);
    // Children are drawn by z, equals in the order they came. Re-ordering a child, even to the
    // same z, makes it the last of its equals. Those below 0 are drawn behind this node.
    void reorderChild(Node* child, int z);
    Node* childByTag(int tag) const;  // the first in drawing order, or null
    const std::vector<Ref<Node>>& children() const { return children_; }
    Node* parent() const { return parent_; }
    int z() const { return z_; }
    void setZ(int z);
    int tag() const { return tag_; }
    void setTag(int tag) { tag_ = tag; }

    // --- Place and shape ----------------------------------------------------------------------
    Point position() const { return position_; }
    virtual void setPosition(Point position);
    void setPosition(float x, float y) { setPosition(Point{x, y}); }
    Point anchor() const { return anchor_; }
    virtual void setAnchor(Point anchor);
    Size contentSize() const { return contentSize_; }
    virtual void setContentSize(Size size);
    float scaleX() const { return scaleX_; }
    float scaleY() const { return scaleY_; }
    float scale() const { return scaleX_; }
    void setScale(float scale) { setScale(scale, scale); }
    void setScale(float x, float y);
    void setScaleX(float x) { setScale(x, scaleY_); }
    void setScaleY(float y) { setScale(scaleX_, y); }
    float rotation() const { return rotation_; }  // degrees, clockwise
    void setRotation(float degrees);
    // Layers stand on their lower-left corner whatever their anchor.
    void setAnchorIgnoredForPosition(bool ignored);
    bool isAnchorIgnoredForPosition() const { return anchorIgnored_; }

    Rect boundingBox() const;  // in the parent's space
    const Transform& toParent() const;
    Transform toWindow() const;
    Point toWindow(Point inNode) const { return toWindow().apply(inNode); }
    Point fromWindow(Point inWindow) const { return toWindow().inverse().apply(inWindow); }

    // --- Look ---------------------------------------------------------------------------------
    bool isVisible() const { return visible_; }
    virtual void setVisible(bool visible) { visible_ = visible; }
    // Opacity and colour belong to this node alone, unless it is told to pass its opacity on.
    std::uint8_t opacity() const { return opacity_; }
    virtual void setOpacity(std::uint8_t opacity) { opacity_ = opacity; }
    Color color() const { return color_; }
    virtual void setColor(Color color) { color_ = color; }
    void setOpacityPassedOn(bool passedOn) { opacityPassedOn_ = passedOn; }

    // --- Touches ------------------------------------------------------------------------------
    // A node can refuse touches for its whole subtree, as a closing panel does.
    void setTouchesRefused(bool refused) { touchesRefused_ = refused; }
    bool refusesTouches() const { return touchesRefused_; }
    // This node and all above it are visible, take touches and show that place of the window.
    bool isReachableAt(Point inWindow) const;

    // --- Stage --------------------------------------------------------------------------------
    bool isRunning() const { return running_; }
    // Called when the node comes onto the running scene and leaves it. Overriders call the base.
    virtual void onEnter();
    virtual void onExit();
    // Holds this node's own timers and actions, not its children's.
    void pause();
    void resume();
    bool isPaused() const { return paused_; }
    // On the stage and not paused since before this frame: its timers and actions get this time.
    bool isAwake() const;

    // --- Actions and timers -------------------------------------------------------------------
    // Both rest while the node is off the stage and begin at time 0 when it enters.
    void runAction(Ref<Action> action);
    void stopAllActions();
    bool hasActions() const;

    // `interval` in seconds, 0 = every frame. Scheduling the same again only changes the interval.
    template <class T>
    void schedule(void (T::*function)(float), float interval = 0) {
        Scheduler::instance().schedule(static_cast<T*>(this), function, interval);
    }
    template <class T>
    void scheduleOnce(void (T::*function)(float), float delay) {
        Scheduler::instance().scheduleOnce(static_cast<T*>(this), function, delay);
    }
    template <class T>
    void unschedule(void (T::*function)(float)) {
        Scheduler::instance().unschedule(static_cast<T*>(this), function);
    }
    void schedule(const std::string& name, std::function<void(float)> function, float interval);
    void scheduleOnce(const std::string& name, std::function<void(float)> function, float delay);
    void unschedule(const std::string& name);
    void unscheduleAll();

    // --- Drawing ------------------------------------------------------------------------------
    // Draws children behind, this node, children before it. Clipping nodes override it.
    virtual void visit(Canvas& canvas, const Transform& parentToWindow, float passedOpacity);

  protected:
    // This node's own picture; `toWindow` maps its points to the window's. `opacity` is the node's
    // own times what its parents pass on, 0 to 1.
    virtual void draw(Canvas&, const Transform& /*toWindow*/, float /*opacity*/) {}
    // False for places that this node hides of its children, as a table does outside its frame.
    virtual bool showsChildrenAt(Point /*inWindow*/) const { return true; }
    void markMoved() { moved_ = true; }

  private:
    void insertSorted(Ref<Node> child);
    void detach(std::size_t index, bool cleanUp);
    void cleanUpSubtree();
    // For walks whose calls may change the children; keeps none of them alive.
    std::vector<Weak<Node>> childrenNow() const;

    std::vector<Ref<Node>> children_;
    Node* parent_ = nullptr;
    int z_ = 0;
    int tag_ = kNoTag;

    Point position_;
    Point anchor_;
    Size contentSize_;
    float scaleX_ = 1;
    float scaleY_ = 1;
    float rotation_ = 0;
    mutable Transform toParent_;
    mutable bool moved_ = true;

    Color color_;
    std::uint8_t opacity_ = 255;
    bool visible_ = true;
    bool anchorIgnored_ = false;
    bool opacityPassedOn_ = false;
    bool touchesRefused_ = false;
    bool running_ = false;
    bool paused_ = false;
    std::uint64_t wokeInFrame_ = 0;
};

// Scene is the root of what the director shows; as large as the window.
class Scene : public Node {
  public:
    Scene();
    static Ref<Scene> create() { return make<Scene>(); }
};

}  // namespace ink
