/*
 * Checks how menus, their items and control buttons answer touches, mostly by calling their touch
 * methods directly. The fixture builds a panel with a menu of two items whose handlers append
 * their names to fired, so a test reads there what was pressed and in which order. A menu chooses
 * its item when a touch begins or a move is passed, and fires it at the end; a control button
 * judges the place of the end itself. One test goes through the dispatcher instead, to remove a
 * screen from within its own handler.
 */
#include "engine/widget.h"

#include <functional>
#include <string>
#include <vector>

#include "engine/control_button.h"
#include "engine/menu.h"
#include "tests/engine/stage.h"

using namespace ink;

namespace {

// A bare node with a size is enough for hit tests, so it serves as the panel and as the faces of
// items.
Ref<Node> box(float width, float height) {
    auto node = Node::create();
    node->setContentSize({width, height});
    return node;
}

// A panel at (100, 100) with a menu whose items, 40 points wide, stand side by side.
class WidgetTest : public Stage {
  protected:
    WidgetTest() : panel(box(200, 100)), menu(Menu::create()) {
        panel->setPosition(100, 100);
        menu->setPosition(0, 0);
        panel->addChild(menu);
        scene->addChild(panel);
        first = addItem(20, "first");
        second = addItem(60, "second");
    }

    Ref<MenuItemImage> addItem(float x, const std::string& name) {
        // The handler captures name by value, because it runs after the argument of this call may
        // be gone.
        auto item = make<MenuItemImage>(
            box(40, 40), box(40, 40), nullptr,
            MenuItem::Handler{scene.get(), [this, name] { fired.push_back(name); }});
        item->setPosition(x, 20);
        menu->addChild(item);
        return item;
    }

    Ref<Node> panel;
    Ref<Menu> menu;
    Ref<MenuItemImage> first, second;
    std::vector<std::string> fired;
};

// Items are centred on their positions: in the window the first covers x from 100 to 140 and the
// second from 140 to 180, so these two points are their centres. kBeside is outside the panel.
const Point kOnFirst{120, 120};
const Point kOnSecond{160, 120};
const Point kBeside{300, 300};

}  // namespace

TEST_F(WidgetTest, WithoutAPassedMoveAButtonFiresWhereverTheFingerLifts) {
    auto touch = make<Touch>(kOnFirst);
    EXPECT_TRUE(menu->ccTouchBegan(touch.get()));
    EXPECT_TRUE(first->selectedImage()->isVisible());
    EXPECT_FALSE(menu->ccTouchBegan(touch.get()));  // the dispatcher's, after the screen's
    // The menu is not told of this move, so the first item stays selected and fires though the
    // finger is far off.
    touch->moveTo(kBeside);
    menu->ccTouchEnded(touch.get());
    // The first end has used up the claim, so this one fires nothing.
    menu->ccTouchEnded(touch.get());
    EXPECT_EQ(fired, std::vector<std::string>{"first"});
    EXPECT_TRUE(first->normalImage()->isVisible());

    touch->moveTo(kOnSecond);  // a kept touch may be handed on after its end
    EXPECT_TRUE(menu->ccTouchBegan(touch.get()));
    menu->ccTouchEnded(touch.get());
    EXPECT_EQ(fired.back(), "second");
}

TEST_F(WidgetTest, APassedMoveTestsAgain) {
    const auto pressAndSlide = [&](const std::vector<Point>& way) {
        fired.clear();
        auto touch = make<Touch>(kOnFirst);
        EXPECT_TRUE(menu->ccTouchBegan(touch.get()));
        for (const Point place : way) {
            touch->moveTo(place);
            menu->ccTouchMoved(touch.get());
        }
        menu->ccTouchEnded(touch.get());
        // Returned as a copy, so the clear in the next call leaves an earlier result alone.
        return fired;
    };
    EXPECT_TRUE(pressAndSlide({kBeside}).empty());
    EXPECT_EQ(pressAndSlide({kBeside, kOnFirst}), std::vector<std::string>{"first"});
    // Sliding moves the selection along: the item under the last passed move fires, not the one
    // first pressed.
    EXPECT_EQ(pressAndSlide({kOnSecond}), std::vector<std::string>{"second"});
}

TEST_F(WidgetTest, ANewTouchReplacesAStaleOne) {
    auto lost = make<Touch>(kOnFirst);
    auto fresh = make<Touch>(kOnSecond);
    EXPECT_TRUE(menu->ccTouchBegan(lost.get()));
    EXPECT_TRUE(menu->ccTouchBegan(fresh.get()));
    EXPECT_FALSE(first->isSelected());
    // The menu follows the fresh touch now, so the end of the lost one is ignored.
    menu->ccTouchEnded(lost.get());
    EXPECT_TRUE(fired.empty());
    menu->ccTouchEnded(fresh.get());
    EXPECT_EQ(fired, std::vector<std::string>{"second"});
}

TEST_F(WidgetTest, RefusesTouchesThatCannotBeMeant) {
    // The touch lives just for this call, so each check offers a new one.
    const auto isClaimed = [&] { return menu->ccTouchBegan(make<Touch>(kOnFirst).get()); };
    const std::vector<std::pair<std::string, std::function<void(bool)>>> switches = {
        {"hidden panel", [&](bool on) { panel->setVisible(!on); }},
        {"refusing panel", [&](bool on) { panel->setTouchesRefused(on); }},
        {"disabled menu", [&](bool on) { menu->setEnabled(!on); }},
        {"disabled item", [&](bool on) { first->setEnabled(!on); }},
        {"hidden item", [&](bool on) { first->setVisible(!on); }},
        {"flattened panel", [&](bool on) { panel->setScale(on ? 0.0f : 1.0f); }},
    };
    // Each switch is set back before the next, so a refusal has a single cause, and the second
    // check shows that the menu claims again.
    for (const auto& [name, set] : switches) {
        set(true);
        EXPECT_FALSE(isClaimed()) << name;
        set(false);
        EXPECT_TRUE(isClaimed()) << name;
    }
    menu->setOpacity(0);
    EXPECT_EQ(first->normalImage()->opacity(), 0);
    // Opacity 0 reaches the images but does not refuse touches, unlike setVisible(false).
    EXPECT_TRUE(isClaimed());
}

TEST_F(WidgetTest, OfItemsOnTopOfEachOtherTheFirstChildWins) {
    // Stands exactly on the first item but is a later child of the menu.
    addItem(20, "highlight");
    auto touch = make<Touch>(kOnFirst);
    menu->ccTouchBegan(touch.get());
    menu->ccTouchEnded(touch.get());
    EXPECT_EQ(fired, std::vector<std::string>{"first"});
}

TEST_F(WidgetTest, AScreenMayRemoveItselfInItsOwnHandler) {
    struct Screen : Layer {
        void close() {
            removeFromParent();
            ++closed;  // still alive
            *result = closed;
        }
        int closed = 0;
        // Points outside the screen, so that the count can be read once the screen is destroyed.
        int* result = nullptr;
    };
    int result = 0;
    auto screen = make<Screen>();
    screen->result = &result;
    auto item = make<MenuItemImage>(box(40, 40), nullptr, nullptr,
                                    MenuItem::Handler{screen.get(), &Screen::close});
    screen->addChild(Menu::create({item}));
    scene->addChild(screen);
    const Weak<Screen> watched = screen;
    // With the test's own references dropped, leaving the scene ends the screen's life, though not
    // before its handler is through.
    item = nullptr;
    screen = nullptr;

    // The middle of the 960 by 640 window, where the item is hit although neither it nor its menu
    // was given a position.
    TouchDispatcher::instance().press({480, 320});
    TouchDispatcher::instance().release({480, 320});
    step(0.02);
    EXPECT_EQ(result, 1);
    EXPECT_FALSE(watched);
}

TEST_F(WidgetTest, AControlButtonFiresWhereItIsReleased) {
    auto button = make<ControlButton>();
    button->setPreferredSize({40, 40});
    button->setPosition(150, 80);
    panel->addChild(button);
    std::vector<unsigned> events;
    // One handler serves four events joined as bits; each call passes a single one.
    button->addHandler(kTouchDown | kTouchUpInside | kTouchUpOutside | kTouchCancelled,
                       {scene.get(), [&](Node*, unsigned event) { events.push_back(event); }});
    // The button's centre: the panel's (100, 100) plus (150, 80).
    const Point on{250, 180};
    for (const Point end : {on, kBeside}) {
        auto touch = make<Touch>(on);
        EXPECT_TRUE(button->ccTouchBegan(touch.get()));
        EXPECT_TRUE(button->isHighlighted());
        // No move is passed, yet the end is judged by where the touch is now: on gives
        // kTouchUpInside, kBeside gives kTouchUpOutside.
        touch->moveTo(end);
        button->ccTouchEnded(touch.get());
        EXPECT_FALSE(button->isHighlighted());
    }
    auto touch = make<Touch>(on);
    button->ccTouchBegan(touch.get());
    button->ccTouchCancelled(touch.get());
    EXPECT_EQ(events, (std::vector<unsigned>{kTouchDown, kTouchUpInside, kTouchDown,
                                             kTouchUpOutside, kTouchDown, kTouchCancelled}));
}
