#include <gtest/gtest.h>

#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/widgets/CountryStrip.h"
#include "Classes/widgets/ListView.h"
#include "engine/menu.h"
#include "tests/player/player.h"

using namespace ZR;

namespace {

// A screen with a list of 300 x 300 in the window's lower left corner.
class Shelf : public Screen {
  public:
    static ink::Ref<Shelf> Open(const TouchStyle& style) {
        ink::Ref<Shelf> shelf = ink::make<Shelf>();
        shelf->SetClass("Shelf", style);
        GameEventProcessCenter::g_pScene->addChild(shelf);
        return shelf;
    }

    // Rows of 100, of two items each with a button in its middle.
    void AddList() {
        const auto item = [this](int index) {
            const ink::Ref<ink::Node> node = ink::Node::create();
            node->setContentSize({140, 100});
            const auto menu = ink::Menu::create({ink::MenuItemImage::create(
                "btn_2_normal.png", "", {this, [this, index] { pressed.push_back(index); }})});
            menu->setPosition(70, 50);
            node->addChild(menu);
            return node;
        };
        list = ListView::Add(*this, m_Touches,
                             {.row = {300, 100},
                              .item = item,
                              .columns = 2,
                              .step = 150,
                              .tapped = {this, [this](int index) { tapped.push_back(index); }},
                              .size = {300, 300}});
    }
    void AddStrip() {
        strip.Initialization(*this, m_Touches,
                             {this, [this](int country) { tapped.push_back(country); }});
    }

    ink::Ref<ListView> list;
    CountryStrip strip;
    std::vector<int> pressed;
    std::vector<int> tapped;
};

}  // namespace

TEST(ListView, ButtonsFireOnceAndDragsScrollOnScreensOfAnyStyle) {
    for (const TouchStyle& style : {TouchStyle{}, TouchStyle{.priority = TOUCH_SCREEN},
                                    TouchStyle{.priority = TOUCH_SCREEN, .swallows = false}}) {
        Player player;
        const ink::Ref<Shelf> shelf = Shelf::Open(style);
        shelf->AddList();
        shelf->list->Show(21);
        player.tap({220, 150});
        player.tap({10, 50});
        player.tap({145, 50});  // between two items
        player.drag({70, 50}, {70, 250});
        EXPECT_EQ(shelf->pressed, std::vector{3});
        EXPECT_EQ(shelf->tapped, std::vector{4});
        EXPECT_FALSE(shelf->list->GetItem(0));
    }
}

TEST(ListView, EndsWithItsLastItemAndBeginsAnewAtTheTop) {
    Player player;
    const ink::Ref<Shelf> shelf = Shelf::Open({});
    shelf->AddList();
    shelf->list->Show(21);
    shelf->list->ScrollToEnd();
    EXPECT_TRUE(shelf->list->GetItem(20));
    EXPECT_FALSE(shelf->list->GetItem(21));
    shelf->list->Show(30);
    player.tap({70, 250});
    EXPECT_EQ(shelf->pressed, std::vector{0});
}

TEST(CountryStrip, ATapChoosesAKingdomAndTellsItOnce) {
    Player player;
    const ink::Ref<Shelf> shelf = Shelf::Open({.priority = TOUCH_SCREEN, .swallows = false});
    shelf->AddStrip();
    player.tap({385, 30});
    EXPECT_EQ(shelf->tapped, std::vector{3});
    EXPECT_EQ(shelf->strip.GetCountryNumber(), 3);
}
