#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/callback.h"
#include "engine/node.h"

namespace ink {

class MenuItem;
class ControlButton;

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
};

// Bindings is the table by which a screen finds its layout's nodes and handlers: name to member,
// name to function.
//
//   bindings.member("m_pMenuClose", m_pMenuClose);              // Ref<Menu> CCVipLayer::*
//   bindings.menuItem("OnMenuItemCloseClicked", {this, &CCVipLayer::OnMenuItemCloseClicked});
class Bindings {
  public:
    template <class T>
    void member(std::string name, Ref<T>& slot) {
        members_[std::move(name)] = [&slot](Node* node) {
            slot = dynamic_cast<T*>(node);
            return slot != nullptr;
        };
    }
    void menuItem(std::string name, Callback<Node*> handler) {
        menuItems_[std::move(name)] = std::move(handler);
    }
    void control(std::string name, Callback<Node*, unsigned> handler) {
        controls_[std::move(name)] = std::move(handler);
    }

    enum class Outcome { Bound, WrongKind, Unknown };
    Outcome assign(std::string_view name, Node* node) const;
    Callback<Node*> menuItemHandler(std::string_view name) const;
    Callback<Node*, unsigned> controlHandler(std::string_view name) const;
    // Names that no node of the layout has answered to yet.
    std::vector<std::string> unboundMembers() const;

  private:
    std::unordered_map<std::string, std::function<bool(Node*)>> members_;
    std::unordered_map<std::string, Callback<Node*>> menuItems_;
    std::unordered_map<std::string, Callback<Node*, unsigned>> controls_;
};

// Reads a ".ccbi" layout: text that people write, see docs/layouts.md. `makeRoot` creates the
// screen; what it binds through is its LayoutOwner side. For every node: create, properties,
// children, then its names are offered to the root; after the whole tree one onNodeLoaded.
// Null, with a log line, when the file is missing, no layout, or of another version.
Ref<Node> loadLayout(std::string_view file, const std::function<Ref<Node>()>& makeRoot);

// Layouts that were read stay parsed in memory until this is called.
void forgetLayouts();

}  // namespace ink
