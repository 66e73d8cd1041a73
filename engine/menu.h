#pragma once

#include <string_view>

#include "engine/callback.h"
#include "engine/layer.h"
#include "engine/sprite.h"

namespace ink {

// Touch operations of everything that can be pressed. They are public because modal screens feed
// them by hand. Began is true only when the widget and all above it are visible and take touches,
// it is enabled, the touch lies on it, and it is not already following this same touch. A began
// with another touch replaces a stale one; later steps of a touch it does not follow do nothing.

// MenuItem is a button of a menu: any node with a callback. Anchored at its centre.
class MenuItem : public Node {
  public:
    using Handler = Callback<Node*>;

    MenuItem();
    explicit MenuItem(Handler handler);

    void setHandler(Handler handler) { handler_ = std::move(handler); }
    bool isEnabled() const { return enabled_; }
    virtual void setEnabled(bool enabled) { enabled_ = enabled; }
    bool isSelected() const { return selected_; }
    virtual void setSelected(bool selected) { selected_ = selected; }
    void activate();  // calls the handler when enabled

  private:
    Handler handler_;
    bool enabled_ = true;
    bool selected_ = false;
};

// MenuItemImage shows one of up to three pictures. They are nodes of their own, each replaceable,
// and take on the item's colour and opacity.
class MenuItemImage : public MenuItem {
  public:
    MenuItemImage() = default;
    MenuItemImage(Ref<Node> normal, Ref<Node> selected, Ref<Node> disabled, Handler handler);
    static Ref<MenuItemImage> create(std::string_view normalFile, std::string_view selectedFile,
                                     Handler handler);
    static Ref<MenuItemImage> create(std::string_view normalFile, std::string_view selectedFile,
                                     std::string_view disabledFile, Handler handler);

    Node* normalImage() const { return normal_.get(); }
    Node* selectedImage() const { return selected_.get(); }
    Node* disabledImage() const { return disabled_.get(); }
    void setNormalImage(Ref<Node> image);  // the item gets its size
    void setSelectedImage(Ref<Node> image);
    void setDisabledImage(Ref<Node> image);

    void setEnabled(bool enabled) override;
    void setSelected(bool selected) override;
    void setColor(Color color) override;
    void setOpacity(std::uint8_t opacity) override;

  private:
    void replace(Ref<Node>& slot, Ref<Node> image);
    void showRightImage();

    Ref<Node> normal_;
    Ref<Node> selected_;
    Ref<Node> disabled_;
};

// Menu holds items and gives them its touches: priority -128, swallowing. One that nobody placed
// stands at the window's centre. The first item in child order that is hit wins. A touch that gets
// no move fires the item wherever it ends; a passed move tests again.
class Menu : public Layer {
  public:
    Menu();
    static Ref<Menu> create(std::initializer_list<Ref<Node>> items = {});

    bool isEnabled() const { return enabled_; }
    void setEnabled(bool enabled) { enabled_ = enabled; }
    void alignVertically(float padding);
    void alignHorizontally(float padding);

    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch* touch) override;
    void ccTouchMoved(Touch* touch) override;
    void ccTouchEnded(Touch* touch) override;
    void ccTouchCancelled(Touch* touch) override;

    void setColor(Color color) override;
    void setOpacity(std::uint8_t opacity) override;
    void onExit() override;

  private:
    MenuItem* itemAt(const Touch& touch) const;
    void select(MenuItem* item);

    bool enabled_ = true;
    Weak<Touch> touch_;
    Weak<MenuItem> selected_;
};

}  // namespace ink
