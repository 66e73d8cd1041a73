#pragma once

#include <initializer_list>
#include <string_view>

#include "engine/callback.h"
#include "engine/sprite.h"
#include "engine/widget.h"

namespace ink {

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
// stand at the item's centre and take on its colour and opacity.
class MenuItemImage : public MenuItem {
  public:
    MenuItemImage() = default;
    MenuItemImage(Ref<Node> normal, Ref<Node> selected, Ref<Node> disabled, Handler handler);
    // An empty name leaves that picture out; the normal one then stands for it.
    static Ref<MenuItemImage> create(std::string_view normalFile, std::string_view selectedFile,
                                     Handler handler);
    static Ref<MenuItemImage> create(std::string_view normalFile, std::string_view selectedFile,
                                     std::string_view disabledFile, Handler handler);

    Node* normalImage() const { return normal_.get(); }
    Node* selectedImage() const { return selected_.get(); }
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

// Menu holds items and gives them its touches. One that nobody placed stands at the window's
// centre. The first item in child order that is hit wins. A touch that gets no move fires the item
// wherever it ends; a passed move tests again. Colour and opacity go on to the items.
class Menu : public Widget {
  public:
    Menu();
    static Ref<Menu> create(std::initializer_list<Ref<Node>> items = {});

    void setColor(Color color) override;
    void setOpacity(std::uint8_t opacity) override;

  protected:
    bool isHitAt(Point inWindow) const override { return itemAt(inWindow) != nullptr; }
    void pressed(Touch& touch) override;
    void moved(Touch& touch) override;
    void released(Touch& touch) override;
    void dropped() override { select(nullptr); }

  private:
    MenuItem* itemAt(Point inWindow) const;
    void select(MenuItem* item);

    Weak<MenuItem> selected_;
};

}  // namespace ink
