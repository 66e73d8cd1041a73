/*
 * Fills a scrolling table with items made on demand, and shares a touch out between scrolling, the
 * buttons inside the items and taps on the items. Rows is the table's source: it groups item
 * indices into rows and builds the nodes, while ListView finds them again by row and tag. pressed
 * offers the touch to the buttons and remembers the one that takes it; released then finishes with
 * that button or, without one, turns a tap into an item's index.
 */
#include "Classes/widgets/ListView.h"

#include <algorithm>

namespace ZR {

namespace {

// Tags count the columns of a row. With 3 columns, item 7 stands in row 2 under tag 101, and
// IndexAt turns that back into 2 * 3 + 101 - 100 = 7.
constexpr int kFirstItemTag = 100;

// The first button at or below the node for which the function answers true.
ink::Widget* FindButton(ink::Node& node, const std::function<bool(ink::Widget&)>& isIt) {
    // The node comes before its children, and the search ends at the first true, so no further
    // button is asked once one has taken a touch.
    auto* button = dynamic_cast<ink::Widget*>(&node);
    if (button && isIt(*button)) return button;
    for (const ink::Ref<ink::Node>& child : node.children()) {
        if (ink::Widget* found = FindButton(*child, isIt)) return found;
    }
    return nullptr;
}

// Left to the dispatcher, a button would keep the touch from the list of a screen behind it.
void TakeOverButtons(ink::Node& item) {
    FindButton(item, [](ink::Widget& button) {
        button.setTouchEnabled(false);
        // Answering false keeps the search going, so that it reaches every button in the item.
        return false;
    });
}

}  // namespace

// The table's source. The table holds it weakly, and needs it before the list itself stands.
class ListView::Rows : public ink::Object, public ink::TableSource {
  public:
    explicit Rows(Options given) : options(std::move(given)) {}

    int numberOfCells(ink::TableView&) override {
        // Rounds up so that a part-filled last row counts: 7 items in 3 columns give (7 + 2) / 3 =
        // 3 rows. The number of columns must be at least 1.
        return (count + options.columns - 1) / options.columns;
    }
    ink::Size cellSize(ink::TableView&, int) override { return options.row; }

    ink::Ref<ink::TableCell> cellAt(ink::TableView& table, int row) override {
        ink::Ref<ink::TableCell> cell = table.dequeueCell();
        if (!cell) cell = ink::TableCell::create();
        // A reused cell still holds the items of the row it showed before.
        cell->removeAllChildren();
        const int first = row * options.columns;
        // The last row ends with the items: of 7 in 3 columns, row 2 begins at 6 and gets just
        // one.
        for (int column = 0; column < std::min(options.columns, count - first); ++column)
            AddItem(*cell, first + column);
        return cell;
    }

    void AddItem(ink::Node& row, int index) const {
        const ink::Ref<ink::Node> item = options.item(index);
        if (!item) return;
        const int column = index % options.columns;
        TakeOverButtons(*item);
        item->setPosition(options.place + ink::Point{options.step * float(column), 0});
        row.addChild(item, 1, kFirstItemTag + column);
    }

    const Options options;
    int count = 0;
};

ListView::ListView(const ink::Ref<Rows>& rows, ink::Size size)
    : ink::TableView(rows, size), m_pRows(rows) {
    setDirection(rows->options.direction);
}

ListView::~ListView() = default;

ink::Ref<ListView> ListView::Add(ink::Node& box, TouchForwarder& touches, Options options) {
    // Size and moves are read first because the options are moved away below. A width of 0 means
    // that no size was given.
    const ink::Size size = options.size.width > 0 ? options.size : box.contentSize();
    const TouchForwarder::Moves moves = options.moves;
    ink::Ref<ListView> list = ink::make<ListView>(ink::make<Rows>(std::move(options)), size);
    box.addChild(list);
    touches.Add(list, moves);
    return list;
}

void ListView::Show(int count) {
    m_pRows->count = 0;  // an empty list stands at its beginning
    reloadData();
    m_pRows->count = std::max(count, 0);
    reloadData();
}

void ListView::ScrollToEnd() {
    // The end lies at opposite limits: at offset zero in a vertical list, at minOffset() in a
    // horizontal one.
    setContentOffset(direction() == Direction::Vertical ? ink::Point{} : minOffset());
}

ink::Node* ListView::GetItem(int index) const {
    const int columns = m_pRows->options.columns;
    const ink::TableCell* row = cellAtIndex(index / columns);
    return row ? row->childByTag(kFirstItemTag + index % columns) : nullptr;
}

void ListView::ReloadItem(int index) {
    ink::Node* item = GetItem(index);
    if (!item) return;
    // The row has to be fetched before the item is removed, since afterwards the item has no
    // parent and may be gone.
    ink::Node& row = *item->parent();
    item->removeFromParent();
    m_pRows->AddItem(row, index);
}

int ListView::IndexAt(ink::Point inWindow) const {
    const int columns = m_pRows->options.columns;
    for (const ink::Ref<ink::Node>& child : container().children()) {
        const auto& row = static_cast<const ink::TableCell&>(*child);
        for (const ink::Ref<ink::Node>& item : row.children()) {
            // With one column the whole cell is tested, otherwise the item itself. The index needs
            // the item's tag either way, so a row left empty can't be tapped.
            if (ink::isTouchable(columns == 1 ? *child : *item, inWindow))
                return row.index() * columns + item->tag() - kFirstItemTag;
        }
    }
    return -1;
}

void ListView::pressed(ink::Touch& touch) {
    ink::TableView::pressed(touch);
    m_pPressed =
        FindButton(container(), [&](ink::Widget& button) { return button.ccTouchBegan(&touch); });
}

// A drag has taken the touch from the button by now.
void ListView::released(ink::Touch& touch) {
    // Asked before the table handles the release, which may end its dragging state.
    const bool isTap = !isDragging();
    ink::TableView::released(touch);
    if (m_pPressed) m_pPressed->ccTouchMoved(&touch);  // the finger may have crept off it
    // The pointer is weak and is tested again because the call above may have led to the button's
    // removal. Returning here keeps a touch that a button took from counting as a tap on the item.
    if (m_pPressed) return m_pPressed->ccTouchEnded(&touch);
    const int index = isTap ? IndexAt(touch.location()) : -1;
    if (index >= 0) m_pRows->options.tapped(index);
}

void ListView::dropped() {
    ink::TableView::dropped();
    if (m_pPressed) m_pPressed->dropTouch();
}

}  // namespace ZR
