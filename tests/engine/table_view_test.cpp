/*
 * Checks a scrolling table by calling touch methods directly and comparing offsets, rows and
 * window positions. The fixture puts a frame 200 points wide and 150 high at (100, 100) and fills
 * it from a list of 20 rows, so the content is 1000 high and its offset runs from -850, with row 0
 * at the top, to 0. The list is both source and delegate: it builds or reuses cells and records
 * taps and button presses for the tests to read. Glides and timed scrolls advance with step.
 */
#include "engine/table_view.h"

#include <vector>

#include "engine/menu.h"
#include "tests/engine/stage.h"

using namespace ink;

namespace {

// Rows 50 points high; each has a button at its right end.
struct List : Object, TableSource, TableDelegate {
    int numberOfCells(TableView&) override { return rows; }
    Size cellSize(TableView&, int) override { return {200, 50}; }
    Ref<TableCell> cellAt(TableView& table, int) override {
        // A reused cell comes back with its menu in place, so made counts just the cells built
        // from nothing.
        if (auto cell = table.dequeueCell()) return cell;
        ++made;
        auto cell = TableCell::create();
        auto face = Node::create();
        face->setContentSize({40, 40});
        auto menu = Menu::create({make<MenuItemImage>(
            face, nullptr, nullptr, MenuItem::Handler{this, [this] { ++pressedButtons; }})});
        menu->setPosition(180, 25);
        cell->addChild(menu, 0, 100);
        return cell;
    }
    void cellTouched(TableView& table, TableCell& cell) override {
        // The removal comes before the index is read, so the cell has to outlive it within this
        // call.
        if (closesItself) table.removeFromParent();
        tapped.push_back(cell.index());
    }

    int rows = 20;
    int made = 0;
    int pressedButtons = 0;
    bool closesItself = false;
    std::vector<int> tapped;
};

class TableTest : public Stage {
  protected:
    TableTest() : list(make<List>()) { show(); }

    void show() {
        scene->removeAllChildren();
        table = TableView::create(list.get(), {200, 150});
        table->setDelegate(list.get());
        table->setPosition(100, 100);
        scene->addChild(table);
    }

    // One step a frame, as the dispatcher does it.
    Ref<Touch> drag(std::vector<Point> places, bool lift = true) {
        // Needs at least one place; with just one, no move is passed and lifting makes a tap.
        auto touch = make<Touch>(places.front());
        EXPECT_TRUE(table->ccTouchBegan(touch.get()));
        for (std::size_t i = 1; i < places.size(); ++i) {
            touch->moveTo(places[i]);
            table->ccTouchMoved(touch.get());
            step(0.02);
        }
        if (lift) table->ccTouchEnded(touch.get());
        // Handed back so that the caller decides how long an unlifted touch lives.
        return touch;
    }

    Ref<List> list;
    Ref<TableView> table;
};

}  // namespace

TEST_F(TableTest, ShowsTheRowsThatAreSeenAndReusesThem) {
    EXPECT_EQ(table->contentOffset(), table->minOffset());
    EXPECT_EQ(table->minOffset(), (Point{0, -850}));
    EXPECT_EQ(table->cellAtIndex(0)->toWindow({0, 50}), (Point{100, 250}));  // the frame's top
    EXPECT_EQ(list->made, 3);
    EXPECT_EQ(table->cellAtIndex(3), nullptr);

    table->setContentOffset({0, 0});
    EXPECT_EQ(table->cellAtIndex(19)->toWindow({0, 0}), (Point{100, 100}));
    // Rows 17 to 19 fill the frame now and take over the three cells of rows 0 to 2.
    EXPECT_EQ(list->made, 3);
    table->setContentOffset({0, 500});
    EXPECT_EQ(table->contentOffset(), (Point{0, 0}));

    table->setContentOffset({0, -100}, 0.1f);
    // 0.06 of 0.1 seconds leaves the scroll under way; the second such step passes its end.
    step(0.06);
    EXPECT_LT(table->contentOffset().y, 0);
    EXPECT_GT(table->contentOffset().y, -100);
    step(0.06);
    EXPECT_EQ(table->contentOffset(), (Point{0, -100}));

    list->rows = 1;  // a short list stands at the top
    table->reloadData();
    EXPECT_EQ(table->cellAtIndex(0)->toWindow({0, 50}), (Point{100, 250}));
    list->rows = 0;
    table->reloadData();
    EXPECT_EQ(table->cellAtIndex(0), nullptr);
}

TEST_F(TableTest, AnEndWithoutAPassedMoveIsATap) {
    drag({{120, 180}});
    // Height 180 is 70 points below the frame's top at 250, and 70 / 50 falls in row 1.
    EXPECT_EQ(list->tapped, std::vector<int>{1});
    EXPECT_FALSE(table->ccTouchBegan(make<Touch>(Point{120, 90}).get()));

    list->closesItself = true;
    const Weak<TableView> watched = table;
    auto touch = make<Touch>(Point{120, 130});
    table->ccTouchBegan(touch.get());
    TableView* bare = table.get();
    // From here the table's parent keeps it alive, until the row removes it.
    table = nullptr;
    bare->ccTouchEnded(touch.get());
    EXPECT_EQ(list->tapped.back(), 2);  // read after the row had removed its table
    EXPECT_FALSE(watched);
}

TEST_F(TableTest, ADragTakesTheTouchFromTheButtonsInTheRows) {
    auto* menu = dynamic_cast<Menu*>(table->cellAtIndex(2)->childByTag(100));
    auto touch = make<Touch>(Point{280, 125});
    EXPECT_TRUE(menu->ccTouchBegan(touch.get()));
    EXPECT_TRUE(table->ccTouchBegan(touch.get()));
    touch->moveTo({280, 145});
    table->ccTouchMoved(touch.get());
    // The finger rose 20 points. The drag also ends the menu's claim, so its own end fires
    // nothing.
    EXPECT_EQ(table->contentOffset().y, -830);
    menu->ccTouchEnded(touch.get());
    table->ccTouchEnded(touch.get());
    EXPECT_EQ(list->pressedButtons, 0);
    EXPECT_TRUE(list->tapped.empty());

    // Row 3 is seen in part now; what lies below the frame can't be pressed.
    menu = dynamic_cast<Menu*>(table->cellAtIndex(3)->childByTag(100));
    // Row 3 now spans 70 to 120 and its button 75 to 115: 95 is on the button but below the
    // frame's edge at 100, while 105 is inside both.
    EXPECT_FALSE(menu->ccTouchBegan(make<Touch>(Point{280, 95}).get()));
    EXPECT_TRUE(menu->ccTouchBegan(make<Touch>(Point{280, 105}).get()));
}

TEST_F(TableTest, GlidesOnAndComesBackIntoItsBounds) {
    drag({{120, 120}, {120, 140}, {120, 160}, {120, 180}});
    EXPECT_EQ(table->contentOffset().y, -790);
    step(0.2);
    // The drag itself moved 60 points; the glide must add more than 70 in 0.2 seconds.
    EXPECT_GT(table->contentOffset().y, -720);
    step(4);
    const float resting = table->contentOffset().y;
    EXPECT_EQ(resting, std::round(resting));
    step(0.1);
    EXPECT_EQ(table->contentOffset().y, resting);

    table->setContentOffset(table->minOffset());
    auto finger = drag({{120, 240}, {120, 140}}, false);
    step(1);
    EXPECT_LT(table->contentOffset().y, -850);  // held there
    finger = nullptr;                           // its end got lost
    step(1);
    EXPECT_EQ(table->contentOffset(), table->minOffset());
}
