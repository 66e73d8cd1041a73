#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/callback.h"
#include "engine/node.h"

namespace ink {

// LayoutOwner is the root of a layout, a screen. While its file is read it is offered every named
// node and every named handler, and told when the whole tree stands. Most screens leave all this to
// a Bindings table.
class LayoutOwner {
  public:
    virtual ~LayoutOwner() = default;
    // False when the name is unknown here.
    virtual bool onAssignCCBMemberVariable(std::string_view name, Node* node) = 0;
    virtual Callback<Node*> onResolveCCBCCMenuItemSelector(std::string_view name) = 0;
    virtual Callback<Node*, unsigned> onResolveCCBCCControlSelector(std::string_view name) = 0;
    virtual void onNodeLoaded(Node* root) = 0;
    // Members that wait for a node which the layout didn't have.
    virtual std::vector<std::string> unboundMembers() const { return {}; }
};

// Bindings is the table by which a screen finds its layout's nodes and handlers: name to member,
// name to function. Most members enter themselves, see Bound.
//
//   bindings.member("star" + std::to_string(i), stars_[i]);  // a Ref<Sprite> of the screen
//   bindings.menuItem("onClose", {this, &Dialog::close});
class Bindings {
  public:
    template <class T>
    void member(std::string name, Ref<T>& slot) {
        members_[std::move(name)] = {[&slot](Node* node) {
                                         slot = dynamic_cast<T*>(node);
                                         return slot.get() != nullptr;
                                     },
                                     false};
    }
    void menuItem(std::string name, Callback<Node*> handler) {
        menuItems_[std::move(name)] = std::move(handler);
    }
    void control(std::string name, Callback<Node*, unsigned> handler) {
        controls_[std::move(name)] = std::move(handler);
    }

    // A node of the wrong kind leaves the member null. Of two nodes with one name the last stays.
    enum class Outcome { Bound, WrongKind, Unknown };
    Outcome assign(std::string_view name, Node* node);
    // Empty when the name is unknown.
    Callback<Node*> menuItemHandler(std::string_view name) const;
    Callback<Node*, unsigned> controlHandler(std::string_view name) const;
    // Names that no node of the right kind has answered to yet.
    std::vector<std::string> unboundMembers() const;
    // The node behind a member's name, while it lives.
    Node* node(std::string_view name) const;

  private:
    struct Member {
        std::function<bool(Node*)> assign;
        bool bound = false;
        Weak<Node> node = {};
    };
    std::unordered_map<std::string, Member> members_;
    std::unordered_map<std::string, Callback<Node*>> menuItems_;
    std::unordered_map<std::string, Callback<Node*, unsigned>> controls_;
};

// Bound is a Ref that the layout fills with the node of that name:
//
//   Bound<Menu> closeMenu_{bindings_, "closeMenu"};
template <class T>
class Bound : public Ref<T> {
  public:
    Bound(Bindings& names, std::string name) { names.member(std::move(name), *this); }
    using Ref<T>::operator=;
};

using RootMaker = std::function<Ref<Node>()>;

// Reads a ".ccbi" layout: text that people write, see docs/layouts.md. `makeRoot` creates the
// screen; a file that names another class than `rootClass`, when one is given, is refused. What the
// screen binds through is its LayoutOwner side. For every node: create, properties, children, then
// its names are offered to the root; after the whole tree one onNodeLoaded. Names that don't fit
// are logged and passed over. Null, with a log line, when the file is missing, no layout, faulty or
// of another version.
Ref<Node> loadLayout(std::string_view file, const RootMaker& makeRoot,
                     std::string_view rootClass = {});

// For tests: everything that doesn't fit between a layout, its screen and the pictures, one line
// each ("Dialog.ccbi:12: there is no \"title.png\""). The screen is built and bound, but not
// told that it is loaded.
std::vector<std::string> checkLayout(std::string_view file, const RootMaker& makeRoot,
                                     std::string_view rootClass = {});

// Layouts that were read stay parsed in memory until this is called.
void forgetLayouts();

}  // namespace ink
