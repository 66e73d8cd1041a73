/*
 * Turns layout files into trees of nodes and ties them to the members and handlers of the screen
 * at their root. parsedLayout parses and checks a file and keeps the result in a shared table,
 * from which fresh nodes are built at each load. buildLayout makes the root and fits it to the
 * window; Builder then goes down the tree and measures children against their parent's content
 * size, so a parent needs its size first. loadLayout logs faults and tells the owner when the tree
 * stands, while checkLayout returns the faults instead.
 */
#include "engine/layout.h"

#include <algorithm>
#include <memory>

#include "engine/control_button.h"
#include "engine/director.h"
#include "engine/files.h"
#include "engine/label.h"
#include "engine/layout_text.h"
#include "engine/log.h"
#include "engine/menu.h"
#include "engine/particles.h"
#include "engine/sprite.h"
#include "engine/texture.h"

namespace ink {

// --- Bindings -----------------------------------------------------------------------------------

Bindings::Outcome Bindings::assign(std::string_view name, Node* node) {
    const auto found = members_.find(std::string(name));
    if (found == members_.end()) return Outcome::Unknown;
    Member& member = found->second;
    // The member itself decides whether the node is of its kind. A second node of the same name
    // takes the place of the first, in the outcome too.
    member.bound = member.assign(node);
    member.node = node;
    return member.bound ? Outcome::Bound : Outcome::WrongKind;
}

Node* Bindings::node(std::string_view name) const {
    const auto found = members_.find(std::string(name));
    return found == members_.end() ? nullptr : found->second.node.get();
}

Callback<Node*> Bindings::menuItemHandler(std::string_view name) const {
    // An unknown name gives an empty callback, which tests as false.
    const auto found = menuItems_.find(std::string(name));
    return found == menuItems_.end() ? nullptr : found->second;
}

Callback<Node*, unsigned> Bindings::controlHandler(std::string_view name) const {
    const auto found = controls_.find(std::string(name));
    return found == controls_.end() ? nullptr : found->second;
}

std::vector<std::string> Bindings::unboundMembers() const {
    std::vector<std::string> names;
    for (const auto& [name, member] : members_) {
        if (!member.bound) names.push_back(name);
    }
    // Sorted so that the faults made from these names come in the same order each time.
    std::sort(names.begin(), names.end());
    return names;
}

// --- Parsed files -------------------------------------------------------------------------------

namespace {

struct Kind;
using Parsed = std::shared_ptr<const LayoutNode>;

// Entries stay until forgetLayouts. They are shared pointers, so a layout in use outlives the
// clearing of the table.
std::unordered_map<std::string, Parsed>& parsedLayouts() {
    static std::unordered_map<std::string, Parsed> layouts;
    return layouts;
}

// A button named by its normal picture alone takes the pressed and the disabled one of the same
// name, where they exist.
void completeFaces(std::vector<std::string>& files) {
    constexpr std::string_view kNormal = "_normal.";
    const std::string normal = files.size() == 1 ? files[0] : "";
    const std::size_t at = normal.rfind(kNormal);
    // From here on there are exactly three names, the absent ones empty. makeItem and makeControl
    // rely on this and read 0 to 2 without asking.
    files.resize(3);
    if (at == normal.npos) return;
    const auto face = [&](std::string_view ending) {
        std::string name = normal;
        // Replaces just the marked piece and keeps the file ending: "play_normal.png" becomes
        // "play_selected.png".
        name.replace(at, kNormal.size(), ending);
        return TextureCache::instance().exists(name) ? name : "";
    };
    files[1] = face("_selected.");
    files[2] = face("_disabled.");
}

const Kind* kindNamed(std::string_view name);

// What a kind needs, checked once for all times the layout is built. False with a fault.
bool prepare(LayoutNode& node, std::string& fault) {
    const std::string& kind = node.kind;
    const auto refuse = [&](const std::string& reason) {
        fault = std::to_string(node.line) + ": " + reason;
        return false;
    };
    // "button" and "part" have no row in kKinds, so they must be dealt with before the lookup
    // refuses them.
    if (kind == "item" || kind == "button" || kind == "control") {
        completeFaces(node.files);
    } else if (kind == "part") {
        if (node.files.size() != 1) return refuse("a part names one layout");
    } else if (!kindNamed(kind)) {
        return refuse("no kind of node is called \"" + kind + "\"");
    }
    if (kind == "sprite" && node.width && !node.files.empty()) {
        return refuse("a sprite is as large as its picture; use scale, cover or scale9");
    }
    if (kind == "digits" && (node.files.empty() || node.cell.width < 1 || node.cell.height < 1)) {
        return refuse("digits need a picture and the size of a cell");
    }
    // Stops at the first fault, so fault holds a single message however many nodes are wrong.
    return std::all_of(node.children.begin(), node.children.end(),
                       [&](LayoutNode& child) { return prepare(child, fault); });
}

// Null, with a fault, when the file is absent or unsound. Failures aren't kept, so the next call
// reads the file again.
Parsed parsedLayout(std::string_view file, std::string& fault) {
    const std::string name(file);
    if (const auto found = parsedLayouts().find(name); found != parsedLayouts().end()) {
        return found->second;
    }
    const std::optional<std::string> text = Files::instance().read(file);
    if (!text) {
        fault = name + ": there is no such layout";
        return nullptr;
    }
    std::optional<LayoutNode> root = parseLayout(*text, fault);
    // Only the children are prepared: the root's kind is not looked up in kKinds but compared with
    // the expected root class in buildLayout.
    const bool isSound = root && std::all_of(root->children.begin(), root->children.end(),
                                             [&](LayoutNode& n) { return prepare(n, fault); });
    if (!isSound) {
        fault = name + ":" + fault;
        return nullptr;
    }
    return parsedLayouts()[name] = std::make_shared<const LayoutNode>(std::move(*root));
}

// --- Kinds --------------------------------------------------------------------------------------

Color colorOf(const LayoutNode& from, std::size_t index, Color otherwise) {
    return index < from.colors.size() ? from.colors[index] : otherwise;
}

std::string_view fileOf(const LayoutNode& from) {
    // The view points into the parsed layout and is good only as long as that lives.
    return from.files.empty() ? std::string_view() : from.files[0];
}

Ref<Node> makeSprite(const LayoutNode& from) {
    const Ref<Sprite> sprite = from.files.empty() ? Sprite::create() : Sprite::create(fileOf(from));
    sprite->setFlipX(from.flipX);
    sprite->setFlipY(from.flipY);
    return sprite;
}

Ref<Node> makeLabel(const LayoutNode& from) {
    const Ref<Label> label = Label::create(from.text, kDefaultFont, from.fontSize);
    if (from.horizontal) label->setHorizontalAlignment(*from.horizontal);
    if (from.vertical) label->setVerticalAlignment(*from.vertical);
    if (from.outlineWidth > 0) label->setOutline(from.outlineColor, from.outlineWidth);
    return label;
}

Ref<Node> makeDigits(const LayoutNode& from) {
    return DigitLabel::create(from.text, fileOf(from), static_cast<int>(from.cell.width),
                              static_cast<int>(from.cell.height));
}

Ref<Node> makeItem(const LayoutNode& from) {
    // The handler stays empty here; bindHandler sets it once the owner has been asked.
    return MenuItemImage::create(from.files[0], from.files[1], from.files[2], nullptr);
}

Ref<Node> makeControl(const LayoutNode& from) {
    const auto button = make<ControlButton>(from.text, kDefaultFont, from.fontSize, from.files[0]);
    if (!from.files[1].empty()) {
        button->setBackground(Scale9Sprite::create(from.files[1]), ControlButton::Highlighted);
    }
    if (!from.files[2].empty()) {
        button->setBackground(Scale9Sprite::create(from.files[2]), ControlButton::Disabled);
    }
    return button;
}

// One row for each kind: its word in the layout, its sizing rule and its maker. A new kind needs a
// row here, since prepare accepts kinds and Builder makes them by this table.
struct Kind {
    std::string_view name;
    bool covers;  // is as large as its parent unless it has a size of its own
    Ref<Node> (*make)(const LayoutNode&);
};

const Kind kKinds[] = {
    {"node", true, [](const LayoutNode&) { return Node::create(); }},
    {"layer", true, [](const LayoutNode&) -> Ref<Node> { return Layer::create(); }},
    {"color", true,
     [](const LayoutNode& from) -> Ref<Node> {
         return ColorLayer::create(colorOf(from, 0, kBlack), from.opacity);
     }},
    {"gradient", true,
     [](const LayoutNode& from) -> Ref<Node> {
         const Color start = colorOf(from, 0, kBlack);
         // With a single colour given, both ends take it and the layer is even.
         return GradientLayer::create(start, colorOf(from, 1, start), from.opacity);
     }},
    {"sprite", false, makeSprite},
    {"scale9", false,
     [](const LayoutNode& from) -> Ref<Node> { return Scale9Sprite::create(fileOf(from)); }},
    {"label", false, makeLabel},
    {"digits", false, makeDigits},
    {"menu", true, [](const LayoutNode&) -> Ref<Node> { return Menu::create(); }},
    {"item", false, makeItem},
    {"control", false, makeControl},
    {"particles", false,
     [](const LayoutNode& from) -> Ref<Node> { return ParticleSystem::create(fileOf(from)); }},
};

const Kind* kindNamed(std::string_view name) {
    for (const Kind& kind : kKinds) {
        if (kind.name == name) return &kind;
    }
    return nullptr;
}

// --- Properties ---------------------------------------------------------------------------------

void applySize(Node& node, const LayoutNode& from, Size parent, bool covers) {
    // Without a size of its own, a kind that doesn't cover keeps the size its maker gave it. Width
    // stands for both sides: where it is set, height is read unasked.
    if (!from.width && !covers) return;
    const Size size =
        from.width ? Size{from.width->in(parent.width), from.height->in(parent.height)} : parent;
    // A label computes its content size from its text, so a size set directly would be lost at the
    // next layout. The box goes to setDimensions instead, and a control button likewise gets a
    // preferred size.
    if (auto* label = dynamic_cast<Label*>(&node)) {
        label->setDimensions(size);
    } else if (auto* button = dynamic_cast<ControlButton*>(&node)) {
        button->setPreferredSize(size);
    } else {
        node.setContentSize(size);
    }
}

// A text that is pinned to an edge grows away from it.
Point labelAnchor(const LayoutNode& from) {
    // Pinned to the start gives 0, to the end 1, anything else 0.5. A label 20 from the start thus
    // keeps its left edge at 20 and grows to the right.
    const auto along = [](const std::optional<Place>& place) {
        if (!place || place->from == Place::From::Anchor) return 0.5f;
        return place->from == Place::From::Start ? 0.0f : 1.0f;
    };
    return {along(from.x), along(from.y)};
}

// Must run after applySize, because cover reads the content size, and before placeOf, which reads
// anchor and scale.
void applyLook(Node& node, const LayoutNode& from, Size parent) {
    if (from.anchor) {
        node.setAnchor(*from.anchor);
    } else if (from.kind == "label") {
        node.setAnchor(labelAnchor(from));
    }
    if (from.scale) node.setScale(from.scale->x, from.scale->y);
    // The larger factor wins, so that no gap is left: a 240 x 200 picture in a 480 x 320 parent
    // gets 2, not 1.6, and overhangs in height. It replaces a scale set above; an empty node is
    // left out, as it would divide by zero.
    if (const Size size = node.contentSize(); from.cover && size.width > 0 && size.height > 0) {
        node.setScale(std::max(parent.width / size.width, parent.height / size.height));
    }
    // Defaults are not written, so whatever the maker or the root's own constructor has set stays
    // in force.
    if (from.rotation != 0) node.setRotation(from.rotation);
    if (from.opacity != 255) node.setOpacity(static_cast<std::uint8_t>(from.opacity));
    // On a control button the first colour is for the title, white if none is given. Other nodes
    // keep their own colour when the layout names none.
    if (auto* button = dynamic_cast<ControlButton*>(&node)) {
        button->setTitleColor(colorOf(from, 0, kWhite));
    } else if (!from.colors.empty()) {
        node.setColor(from.colors[0]);
    }
    if (from.hidden) node.setVisible(false);
    if (auto* layer = dynamic_cast<Layer*>(&node); layer && from.touchEnabled) {
        // On a layer that isn't running yet this just sets the flag; registration follows when it
        // enters.
        layer->setTouchEnabled(true);
    }
}

// Where a box of that size stands, counted to its anchor. Without a word it is centred.
float placeOn(const std::optional<Place>& place, float parent, float size, float anchor) {
    // With parent 480, size 100 and anchor 0.5, no place gives 240, 20 from the start gives 70, 20
    // from the end gives 410, and 20 for the anchor stays 20.
    if (!place) return (parent - size) / 2 + size * anchor;
    const float length = place->length.in(parent);
    switch (place->from) {
        case Place::From::Start:
            return length + size * anchor;
        case Place::From::End:
            return parent - length - size * (1 - anchor);
        case Place::From::Anchor:
            return length;
    }
    return 0;
}

Point placeOf(const Node& node, const LayoutNode& from, Size parent) {
    // Where the anchor is ignored, the position names the corner, so it counts as 0: a layer as
    // large as its parent lands at 0, not at the middle.
    const Point anchor = node.isAnchorIgnoredForPosition() ? Point{} : node.anchor();
    // The scaled size counts, so that the edge pinned is the one that is seen.
    const Size size{node.contentSize().width * node.scaleX(),
                    node.contentSize().height * node.scaleY()};
    return {placeOn(from.x, parent.width, size.width, anchor.x),
            placeOn(from.y, parent.height, size.height, anchor.y)};
}

// --- The tree -----------------------------------------------------------------------------------

// Makes the nodes of one layout and offers their names to its root.
class Builder {
  public:
    // Owner and list are borrowed and may be null: without an owner nothing is bound, without a
    // list faults are logged as they arise and files aren't checked.
    Builder(std::string_view file, LayoutOwner* owner, std::vector<std::string>* faults)
        : file_(file), owner_(owner), faults_(faults) {}

    void fill(Node& node, const LayoutNode& from) {
        for (const LayoutNode& child : from.children)
            add(node, child);
    }

  private:
    // The order matters: size, then look, then place, as each reads what came before, and children
    // only after that because they are measured against this node. The node joins its parent with
    // its whole subtree, and the owner gets it last, when it is complete.
    void add(Node& parent, const LayoutNode& from) {
        if (from.kind == "part") return addPart(parent, from);
        const bool isButton = from.kind == "button";  // a menu with this one item
        // Never null here, since prepare has refused the kinds that have no row.
        const Kind* kind = kindNamed(isButton ? "item" : from.kind);
        checkFiles(from);
        const Ref<Node> node = kind->make(from);
        const Size space = parent.contentSize();
        applySize(*node, from, space, kind->covers);
        applyLook(*node, from, space);
        const Point place = placeOf(*node, from, space);
        node->setPosition(place);
        bindHandler(*node, from);
        fill(*node, from);
        if (isButton) {
            addButton(parent, node, from, place);
            return;
        }
        if (from.disabled) disable(*node);
        parent.addChild(node, from.z, from.tag);
        bindMember(*node, from);
    }

    void addPart(Node& parent, const LayoutNode& from) {
        // One level only, which also keeps a part that names itself from building without end.
        if (isPart_) return report(from, "a part has no parts");
        std::string fault;
        const Parsed part = parsedLayout(from.files[0], fault);
        if (!part) return report(from, fault);
        // A builder of its own makes faults carry the part's file name. The part's children go
        // straight into this parent and are measured against it; names are offered to the same
        // owner, and the part's root adds no node.
        Builder builder(from.files[0], owner_, faults_);
        builder.isPart_ = true;
        builder.fill(parent, *part);
    }

    // The menu takes over place, order, visibility and the member name, so the owner is handed the
    // menu and not the item. The item keeps its tag, look, handler and children.
    void addButton(Node& parent, const Ref<Node>& item, const LayoutNode& from, Point place) {
        const Ref<Menu> menu = Menu::create();
        item->setTag(from.tag);
        // The place was worked out with the item's size and anchor and now belongs to the menu;
        // left on the item as well it would count twice.
        item->setPosition(0, 0);
        // applyLook may have hidden the item. Hiding is left to the menu alone, so showing the
        // menu is enough to show the button.
        item->setVisible(true);
        menu->addChild(item);
        menu->setPosition(place);
        menu->setVisible(!from.hidden);
        menu->setEnabled(!from.disabled);
        parent.addChild(menu, from.z);
        bindMember(*menu, from);
    }

    static void disable(Node& node) {
        // Nodes that are neither widget nor menu item take no notice of the word.
        if (auto* widget = dynamic_cast<Widget*>(&node)) widget->setEnabled(false);
        if (auto* item = dynamic_cast<MenuItem*>(&node)) item->setEnabled(false);
    }

    // The two kinds ask the owner through different calls because their callbacks take different
    // arguments. A handler on another kind of node is passed over, and one the owner doesn't know
    // is reported while the node stays.
    void bindHandler(Node& node, const LayoutNode& from) {
        if (from.handler.empty() || !owner_) return;
        if (auto* item = dynamic_cast<MenuItem*>(&node)) {
            const Callback<Node*> handler = owner_->onResolveCCBCCMenuItemSelector(from.handler);
            if (!handler) report(from, "the screen has no menu handler \"" + from.handler + "\"");
            item->setHandler(handler);
        } else if (auto* button = dynamic_cast<ControlButton*>(&node)) {
            const auto handler = owner_->onResolveCCBCCControlSelector(from.handler);
            if (!handler)
                report(from, "the screen has no control handler \"" + from.handler + "\"");
            if (handler) button->addHandler(kTouchUpInside, handler);
        }
    }

    void bindMember(Node& node, const LayoutNode& from) {
        if (from.member.empty() || !owner_) return;
        if (!owner_->onAssignCCBMemberVariable(from.member, &node)) {
            report(from, "the screen takes no " + from.kind + " \"" + from.member + "\"");
        }
    }

    void checkFiles(const LayoutNode& from) {
        // Without a list this is an ordinary load, which saves itself the lookups.
        if (!faults_) return;
        for (const std::string& file : from.files) {
            // Empty names are the faces that completeFaces didn't find. Particle files are looked
            // up as plain files, the others as pictures.
            const bool isThere =
                file.empty() || (from.kind == "particles" ? Files::instance().exists(file)
                                                          : TextureCache::instance().exists(file));
            if (!isThere) report(from, "there is no \"" + file + "\"");
        }
    }

    // A screen goes on without what doesn't fit.
    void report(const LayoutNode& from, const std::string& reason) {
        const std::string fault = file_ + ":" + std::to_string(from.line) + ": " + reason;
        if (faults_) {
            faults_->push_back(fault);
        } else {
            logError("Layout", "%s", fault.c_str());
        }
    }

    std::string file_;
    LayoutOwner* owner_;
    std::vector<std::string>* faults_;
    bool isPart_ = false;
};

// Null, and a fault, when the layout can't be read.
Ref<Node> buildLayout(std::string_view file, const RootMaker& makeRoot, std::string_view rootClass,
                      std::string& fault, std::vector<std::string>* faults) {
    const Parsed parsed = parsedLayout(file, fault);
    if (!parsed) return nullptr;
    // An empty rootClass accepts a root of whatever name. The test comes before makeRoot, so a
    // mismatch makes no screen.
    if (!rootClass.empty() && parsed->kind != rootClass) {
        fault = std::string(file) + ": the root is called \"" + parsed->kind + "\", not \"" +
                std::string(rootClass) + "\"";
        return nullptr;
    }
    Ref<Node> root = makeRoot();
    if (!root) {
        fault = std::string(file) + ": the root could not be made";
        return nullptr;
    }
    const Size window = Director::instance().winSize();
    // The root covers the window unless the layout gives it a size.
    applySize(*root, *parsed, window, true);
    applyLook(*root, *parsed, window);
    root->setPosition(placeOf(*root, *parsed, window));
    // The root isn't added to a parent here, so its tag must be set by hand, and only when the
    // layout has one.
    if (parsed->tag != kNoTag) root->setTag(parsed->tag);
    // A root that is no LayoutOwner gives null here; its tree is built all the same, with names
    // and handlers ignored.
    Builder(file, dynamic_cast<LayoutOwner*>(root.get()), faults).fill(*root, *parsed);
    return root;
}

// A fault for each member that waits in vain for its node.
std::vector<std::string> missingNodes(std::string_view file, const LayoutOwner& owner) {
    std::vector<std::string> faults;
    // Has an answer only after the tree is filled, as binding happens while it is built.
    for (const std::string& name : owner.unboundMembers()) {
        faults.push_back(std::string(file) + ": no node of the right kind is called \"" + name +
                         "\"");
    }
    return faults;
}

}  // namespace

Ref<Node> loadLayout(std::string_view file, const RootMaker& makeRoot, std::string_view rootClass) {
    std::string fault;
    Ref<Node> root = buildLayout(file, makeRoot, rootClass, fault, nullptr);
    if (!root) {
        logError("Layout", "%s", fault.c_str());
    } else if (auto* owner = dynamic_cast<LayoutOwner*>(root.get())) {
        for (const std::string& missing : missingNodes(file, *owner))
            logError("Layout", "%s", missing.c_str());
        // Called last, when the children stand and the names are bound. Missing members are logged
        // but don't keep the screen from loading.
        owner->onNodeLoaded(root.get());
    }
    return root;
}

std::vector<std::string> checkLayout(std::string_view file, const RootMaker& makeRoot,
                                     std::string_view rootClass) {
    std::string fault;
    std::vector<std::string> faults;
    const Ref<Node> root = buildLayout(file, makeRoot, rootClass, fault, &faults);
    // An unreadable layout or a root that can't be made gives this one fault. Otherwise the faults
    // met while building come first, then the members left unbound; onNodeLoaded is not called.
    if (!root) return {fault};
    if (auto* owner = dynamic_cast<LayoutOwner*>(root.get())) {
        std::ranges::move(missingNodes(file, *owner), std::back_inserter(faults));
    }
    return faults;
}

void forgetLayouts() {
    // The next load of a layout reads its file again.
    parsedLayouts().clear();
}

}  // namespace ink
