#pragma once

#include <vector>

#include "engine/layer.h"
#include "engine/node.h"

namespace ink {

class TableView;

// TableCell is one row of a table; it knows its index while it is shown.
class TableCell : public Node {
  public:
    static Ref<TableCell> create() { return make<TableCell>(); }
    int index() const { return index_; }

  private:
    friend class TableView;
    int index_ = -1;
};

// TableSource tells a table what it shows.
class TableSource {
  public:
    virtual ~TableSource() = default;
    virtual int numberOfCells(TableView& table) = 0;
    virtual Size cellSize(TableView& table, int index) = 0;
    // Asks `table.dequeueCell()` first: a row that has scrolled away, with its old children.
    virtual Ref<TableCell> cellAt(TableView& table, int index) = 0;
};

class TableDelegate {
  public:
    virtual ~TableDelegate() = default;
    virtual void cellTouched(TableView& table, TableCell& cell) = 0;
    virtual void tableScrolled(TableView&) {}
};

// TableView scrolls rows inside its frame and makes only those that are seen. It is fed with
// touches by hand: one that ends without a passed move is a tap on a row; the first passed move
// starts the drag and cancels the touch for all menus and buttons in the rows. It holds source and
// delegate weakly.
class TableView : public Layer {
  public:
    enum class Direction { Vertical, Horizontal };
    enum class Fill { TopDown, BottomUp };  // where row 0 of a vertical table lies

    TableView(Weak<TableSource> source, Size viewSize);
    static Ref<TableView> create(Weak<TableSource> source, Size viewSize) {
        return make<TableView>(std::move(source), viewSize);
    }

    void setDelegate(Weak<TableDelegate> delegate) { delegate_ = std::move(delegate); }
    void setDirection(Direction direction);
    void setFill(Fill fill);
    void setBounces(bool bounces) { bounces_ = bounces; }

    // Asks the source for everything anew; keeps the offset within its bounds.
    void reloadData();
    void updateCell(int index);
    TableCell* cellAtIndex(int index) const;  // null when it is not shown
    Ref<TableCell> dequeueCell();             // null when none is free

    Size viewSize() const { return contentSize(); }
    void setViewSize(Size size);
    // How far the rows are moved: 0 is the place of the last row's edge for a top-down table.
    Point contentOffset() const;
    void setContentOffset(Point offset, bool animated = false);
    Point minOffset() const;
    Point maxOffset() const;
    // The node that holds the rows.
    Node& container() const { return *container_; }
    bool isDragging() const { return dragging_; }

    bool ccTouchBegan(Touch* touch) override;
    void ccTouchMoved(Touch* touch) override;
    void ccTouchEnded(Touch* touch) override;
    void ccTouchCancelled(Touch* touch) override;

    void visit(Canvas& canvas, const Transform& parentToWindow, float passedOpacity) override;

  protected:
    bool showsChildrenAt(Point inWindow) const override;

  private:
    void layOut();
    void showVisibleCells();
    void settle();

    Weak<TableSource> source_;
    Weak<TableDelegate> delegate_;
    Ref<Node> container_;
    std::vector<float> edges_;  // where each row begins, and where the last one ends
    std::vector<Ref<TableCell>> shown_;
    std::vector<Ref<TableCell>> free_;
    Direction direction_ = Direction::Vertical;
    Fill fill_ = Fill::TopDown;
    bool bounces_ = true;
    Weak<Touch> touch_;
    Point lastPlace_;
    Point speed_;
    bool dragging_ = false;
};

}  // namespace ink
