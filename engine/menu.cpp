/*
 * Gives menus their touch handling and picture items their look. A touch goes from pressed and
 * moved through itemAt to select, which keeps at most one item marked; released unmarks that item
 * and then fires its handler. The pictures of an item are its children, centred in the size of the
 * normal one, and a change of state or picture ends in showRightImage, which leaves at most one of
 * them visible.
 */
#include "engine/menu.h"

#include "engine/director.h"

namespace ink {

MenuItem::MenuItem() {
    setAnchor({0.5f, 0.5f});
}

MenuItem::MenuItem(Handler handler) : MenuItem() {
    handler_ = std::move(handler);
}

void MenuItem::activate() {
    if (!enabled_) return;
    // The handler may take this item out of its menu; the reference keeps it alive until the call
    // returns.
    const Ref<MenuItem> self(this);
    handler_(this);
}

// --- MenuItemImage ------------------------------------------------------------------------------

MenuItemImage::MenuItemImage(Ref<Node> normal, Ref<Node> selected, Ref<Node> disabled,
                             Handler handler)
    : MenuItem(std::move(handler)) {
    setNormalImage(std::move(normal));
    setSelectedImage(std::move(selected));
    setDisabledImage(std::move(disabled));
}

Ref<MenuItemImage> MenuItemImage::create(std::string_view normalFile, std::string_view selectedFile,
                                         Handler handler) {
    return create(normalFile, selectedFile, {}, std::move(handler));
}

Ref<MenuItemImage> MenuItemImage::create(std::string_view normalFile, std::string_view selectedFile,
                                         std::string_view disabledFile, Handler handler) {
    const auto picture = [](std::string_view file) {
        return file.empty() ? Ref<Node>() : Ref<Node>(Sprite::create(file));
    };
    return make<MenuItemImage>(picture(normalFile), picture(selectedFile), picture(disabledFile),
                               std::move(handler));
}

// The size must be set before replace, which centres the new picture by it: 80 by 40 puts it at
// (40, 20). The other two are then centred again for the new size. Without an image the old size
// stays.
void MenuItemImage::setNormalImage(Ref<Node> image) {
    if (image) setContentSize(image->contentSize());
    replace(normal_, std::move(image));
    for (const Ref<Node>& other : {selected_, disabled_}) {
        if (other) other->setPosition(contentSize().at({0.5f, 0.5f}));
    }
}

void MenuItemImage::setSelectedImage(Ref<Node> image) {
    replace(selected_, std::move(image));
}

void MenuItemImage::setDisabledImage(Ref<Node> image) {
    replace(disabled_, std::move(image));
}

void MenuItemImage::replace(Ref<Node>& slot, Ref<Node> image) {
    if (slot == image) return;
    if (slot) removeChild(slot.get());
    slot = std::move(image);
    if (slot) {
        slot->setAnchor({0.5f, 0.5f});
        slot->setPosition(contentSize().at({0.5f, 0.5f}));
        // A picture that comes into a faded or tinted button looks like the one it replaces.
        if (opacity() != 255) slot->setOpacity(opacity());
        if (color() != kWhite) slot->setColor(color());
        addChild(slot);
    }
    showRightImage();
}

// A missing picture falls back to the normal one, so a disabled item without a picture for that
// shows the normal one even while selected. If that is missing too, nothing is visible.
void MenuItemImage::showRightImage() {
    Node* shown = normal_.get();
    if (!isEnabled()) {
        if (disabled_) shown = disabled_.get();
    } else if (isSelected() && selected_) {
        shown = selected_.get();
    }
    for (const Ref<Node>& image : {normal_, selected_, disabled_}) {
        if (image) image->setVisible(image == shown);
    }
}

void MenuItemImage::setEnabled(bool enabled) {
    // The base class stores the flag first, because showRightImage reads it back.
    MenuItem::setEnabled(enabled);
    showRightImage();
}

void MenuItemImage::setSelected(bool selected) {
    MenuItem::setSelected(selected);
    showRightImage();
}

void MenuItemImage::setColor(Color color) {
    MenuItem::setColor(color);
    for (const Ref<Node>& image : {normal_, selected_, disabled_}) {
        if (image) image->setColor(color);
    }
}

void MenuItemImage::setOpacity(std::uint8_t opacity) {
    MenuItem::setOpacity(opacity);
    for (const Ref<Node>& image : {normal_, selected_, disabled_}) {
        if (image) image->setOpacity(opacity);
    }
}

// --- Menu ---------------------------------------------------------------------------------------

Menu::Menu() {
    setPosition(Director::instance().winSize().at({0.5f, 0.5f}));
    setAnchor({0, 0});  // a button that is scaled keeps its place
}

Ref<Menu> Menu::create(std::initializer_list<Ref<Node>> items) {
    auto menu = make<Menu>();
    for (const Ref<Node>& item : items)
        menu->addChild(item);
    return menu;
}

// Disabled items are passed over, so an enabled one that overlaps them later in the order can
// still be hit.
MenuItem* Menu::itemAt(Point inWindow) const {
    for (const Ref<Node>& child : children()) {
        auto* item = dynamic_cast<MenuItem*>(child.get());
        if (item && item->isEnabled() && isTouchable(*item, inWindow)) return item;
    }
    return nullptr;
}

void Menu::select(MenuItem* item) {
    // Moves within one item end here and don't set its state again.
    if (selected_ == item) return;
    if (selected_) selected_->setSelected(false);
    selected_ = item;
    if (item) item->setSelected(true);
}

void Menu::pressed(Touch& touch) {
    select(itemAt(touch.location()));
}

void Menu::moved(Touch& touch) {
    select(itemAt(touch.location()));
}

void Menu::released(Touch&) {
    // The reference is taken before select(nullptr) empties selected_. Unmarking comes before the
    // handler, which may take down the whole menu; nothing of the menu is used after activate. The
    // test of the parent drops an item that was taken out while the touch was down.
    const Ref<MenuItem> item = selected_.get();
    select(nullptr);
    if (item && isEnabled() && item->parent() == this) item->activate();
}

void Menu::setColor(Color color) {
    Widget::setColor(color);
    // Goes to the items held at this moment and overwrites a colour that one of them was given by
    // itself.
    for (const Ref<Node>& item : children())
        item->setColor(color);
}

void Menu::setOpacity(std::uint8_t opacity) {
    Widget::setOpacity(opacity);
    for (const Ref<Node>& item : children())
        item->setOpacity(opacity);
}

}  // namespace ink
