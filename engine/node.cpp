/*
 * Keeps the tree of nodes: who lies in whom, where each stands, when it is on stage and when it is
 * drawn. A parent holds references to its children, while a child has only a plain pointer back,
 * which is cleared whenever the two part. children_ stays sorted by z, and drawing relies on that.
 * Entering and leaving the stage can run code that changes the tree, so those walks go over a copy
 * of the list and look at each child anew. Transforms are computed when asked for and kept until
 * the node is marked as moved.
 */
#include "engine/node.h"

#include <algorithm>
#include <numbers>

#include "engine/action.h"
#include "engine/director.h"

namespace ink {

Node::Node() = default;

// A child outlives its parent when somebody else holds a reference, so its pointer back must not
// stay. Actions and timers are ended so that none reaches a node that is gone.
Node::~Node() {
    for (const Ref<Node>& child : children_)
        child->parent_ = nullptr;
    ActionRunner::instance().stopAll(*this);
    Scheduler::instance().unscheduleAll(this);
}

// --- Tree ---------------------------------------------------------------------------------------

void Node::addChild(Ref<Node> child) {
    if (child) addChild(child, child->z_, child->tag_);
}

void Node::addChild(Ref<Node> child, int z) {
    if (child) addChild(child, z, child->tag_);
}

void Node::addChild(Ref<Node> child, int z, int tag) {
    if (!child) return;
    // The walk starts at this node, so it refuses the node itself as well as its ancestors. Either
    // would close a ring, and the walks up through parent_ would not end.
    for (const Node* above = this; above; above = above->parent_) {
        if (above == child.get()) return;  // nothing can lie in itself
    }
    const Ref<Node> self(this);  // the child may take this node away as it leaves or enters
    // Without clean-up, so a child that changes parents keeps its actions and timers.
    if (child->parent_) child->parent_->removeChild(child.get(), false);
    child->z_ = z;
    child->tag_ = tag;
    child->parent_ = this;
    insertSorted(child);
    if (running_) child->onEnter();
}

// The node goes behind those with the same z: a 0 put into 0, 0, 1 lands third. The search needs a
// sorted list, so the z_ of a child in the list mustn't be changed in place.
void Node::insertSorted(Ref<Node> child) {
    const auto place =
        std::upper_bound(children_.begin(), children_.end(), child->z_,
                         [](int z, const Ref<Node>& other) { return z < other->z_; });
    children_.insert(place, std::move(child));
}

void Node::removeChild(Node* child, bool cleanUp) {
    const auto found = std::find(children_.begin(), children_.end(), child);
    if (child && found != children_.end()) detach(found - children_.begin(), cleanUp);
}

// The reference keeps the child alive once the list lets go of it. When onExit runs, the child is
// already out of the list and has no parent; its actions and timers are stopped only after that.
void Node::detach(std::size_t index, bool cleanUp) {
    const Ref<Node> child = children_[index];
    children_.erase(children_.begin() + static_cast<std::ptrdiff_t>(index));
    child->parent_ = nullptr;
    if (child->running_) child->onExit();
    if (cleanUp) child->cleanUpSubtree();
}

void Node::removeChildByTag(int tag, bool cleanUp) {
    removeChild(childByTag(tag), cleanUp);
}

void Node::removeAllChildren(bool cleanUp) {
    // A leaving child may drop the last reference to this node. One that is gone or has moved
    // elsewhere by its turn is not found by removeChild and is passed over.
    const Ref<Node> self(this);
    for (const Weak<Node>& child : childrenNow())
        removeChild(child.get(), cleanUp);
}

// The copy is weak, so it keeps no child alive, and one that dies during a walk reads as null.
std::vector<Weak<Node>> Node::childrenNow() const {
    return {children_.begin(), children_.end()};
}

void Node::removeFromParent(bool cleanUp) {
    if (parent_) parent_->removeChild(this, cleanUp);
}

void Node::cleanUpSubtree() {
    stopAllActions();
    unscheduleAll();
    for (const Ref<Node>& child : children_)
        child->cleanUpSubtree();
}

// The child stays on stage throughout. Even with an unchanged z it moves behind its equals and is
// then drawn after them.
void Node::reorderChild(Node* child, int z) {
    const auto found = std::find(children_.begin(), children_.end(), child);
    if (!child || found == children_.end()) return;
    Ref<Node> held = *found;
    children_.erase(found);
    held->z_ = z;
    insertSorted(std::move(held));
}

void Node::setZ(int z) {
    if (parent_) {
        parent_->reorderChild(this, z);
    } else {
        z_ = z;
    }
}

// Looks at direct children only; of several with one tag, the first in z order is given.
Node* Node::childByTag(int tag) const {
    if (tag == kNoTag) return nullptr;
    for (const Ref<Node>& child : children_) {
        if (child->tag_ == tag) return child.get();
    }
    return nullptr;
}

// --- Place and shape ----------------------------------------------------------------------------

void Node::setPosition(Point position) {
    position_ = {finite(position.x), finite(position.y)};
    markMoved();
}

void Node::setAnchor(Point anchor) {
    anchor_ = {finite(anchor.x), finite(anchor.y)};
    markMoved();
}

void Node::setContentSize(Size size) {
    contentSize_ = {finite(size.width), finite(size.height)};
    markMoved();
}

void Node::setScale(float x, float y) {
    scaleX_ = finite(x);
    scaleY_ = finite(y);
    markMoved();
}

void Node::setRotation(float degrees) {
    rotation_ = finite(degrees);
    markMoved();
}

void Node::setAnchorIgnoredForPosition(bool ignored) {
    anchorIgnored_ = ignored;
    markMoved();
}

const Transform& Node::toParent() const {
    if (!moved_) return toParent_;
    moved_ = false;
    const float degrees = std::remainder(rotation_, 360.0f);  // full turns leave a node upright
    const float angle = -degrees * std::numbers::pi_v<float> / 180;
    // The remainder brings 450 degrees to 90 and 360 to 0, where exact values are used in place of
    // rounded ones.
    const float cosine = degrees == 0 ? 1 : std::cos(angle);
    const float sine = degrees == 0 ? 0 : std::sin(angle);
    const Point pivot = contentSize_.at(anchor_);
    Transform t{cosine * scaleX_, sine * scaleX_, -sine * scaleY_, cosine * scaleY_, 0, 0};
    const Point turned = t.apply(pivot);
    // Turned and scaled around the anchor; a layer's anchor lies at its place plus the pivot.
    const Point at = anchorIgnored_ ? position_ + pivot : position_;
    // Moves the turned pivot back to where it belongs. Size 100 by 40, anchor at the middle, scale
    // 2 and position (200, 100): the pivot (50, 20) becomes (100, 40), so the shift is (100, 60).
    t.tx = at.x - turned.x;
    t.ty = at.y - turned.y;
    toParent_ = t;
    return toParent_;
}

Transform Node::toWindow() const {
    Transform t = toParent();
    // Each ancestor is multiplied on from the left, so the node's own transform applies first and
    // the root's last.
    for (const Node* above = parent_; above; above = above->parent_)
        t = above->toParent() * t;
    return t;
}

Rect Node::boundingBox() const {
    return toParent().apply(Rect{{0, 0}, contentSize_});
}

bool Node::isReachableAt(Point inWindow) const {
    for (const Node* node = this; node; node = node->parent_) {
        if (!node->visible_ || node->touchesRefused_) return false;
        // Only ancestors are asked this, since the answer concerns what lies inside them and not
        // the node itself.
        if (node != this && !node->showsChildrenAt(inWindow)) return false;
    }
    return true;
}

// --- Stage --------------------------------------------------------------------------------------

void Node::onEnter() {
    running_ = true;
    wokeInFrame_ = Director::instance().frameNumber();
    for (const Weak<Node>& entering : childrenNow()) {
        const Ref<Node> child = entering.get();
        // The onEnter of an earlier child may have removed this one, moved it, already brought it
        // on stage, or taken this whole node off, so all of that is tested right before the call.
        if (child && child->parent_ == this && !child->running_ && running_) child->onEnter();
    }
}

void Node::onExit() {
    running_ = false;
    for (const Weak<Node>& leaving : childrenNow()) {
        const Ref<Node> child = leaving.get();
        if (child && child->running_) child->onExit();
    }
}

void Node::pause() {
    paused_ = true;
}

void Node::resume() {
    // Resuming a node that wasn't paused leaves the frame number alone, so it doesn't fall asleep
    // for the current frame.
    if (paused_) wokeInFrame_ = Director::instance().frameNumber();
    paused_ = false;
}

// A node that enters or resumes in frame 10 is awake from frame 11 on.
bool Node::isAwake() const {
    return running_ && !paused_ && wokeInFrame_ != Director::instance().frameNumber();
}

// --- Actions and timers -------------------------------------------------------------------------

void Node::runAction(Ref<Action> action) {
    ActionRunner::instance().add(*this, std::move(action));
}

void Node::stopAllActions() {
    ActionRunner::instance().stopAll(*this);
}

bool Node::hasActions() const {
    return ActionRunner::instance().hasActions(*this);
}

void Node::schedule(const std::string& name, std::function<void(float)> function, float interval) {
    Scheduler::instance().schedule(this, name, std::move(function), interval);
}

void Node::scheduleOnce(const std::string& name, std::function<void(float)> function, float delay) {
    Scheduler::instance().scheduleOnce(this, name, std::move(function), delay);
}

void Node::unschedule(const std::string& name) {
    Scheduler::instance().unschedule(this, name);
}

void Node::unscheduleAll() {
    Scheduler::instance().unscheduleAll(this);
}

// --- Drawing ------------------------------------------------------------------------------------

void Node::visit(Canvas& canvas, const Transform& parentToWindow, float passedOpacity) {
    if (!visible_) return;
    const Transform toWindow = parentToWindow * toParent();
    // With 0.5 passed in and opacity_ at 102, own is 0.2. A node that doesn't pass its opacity on
    // hands its children the 0.5, which is why they are visited even when own is 0 and the node
    // itself isn't drawn.
    const float own = passedOpacity * static_cast<float>(opacity_) / 255;
    const float passedOn = opacityPassedOn_ ? own : passedOpacity;

    std::size_t i = 0;
    // Children with a negative z are drawn beneath the node. As the list is sorted, the loop can
    // stop at the first other one, and the loop after draw goes on from the same i.
    for (; i < children_.size() && children_[i]->z_ < 0; ++i) {
        children_[i]->visit(canvas, toWindow, passedOn);
    }
    if (own > 0) draw(canvas, toWindow, own);
    for (; i < children_.size(); ++i)
        children_[i]->visit(canvas, toWindow, passedOn);
}

Scene::Scene() {
    setContentSize(Director::instance().winSize());
}

}  // namespace ink
