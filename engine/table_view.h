#pragma once

#include <deque>
#include <vector>

#include "engine/sprite.h"
#include "engine/widget.h"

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

// TableDelegate is told of taps on rows, and of every move of the list.
class TableDelegate {
  public:
    virtual ~TableDelegate() = default;
    virtual void cellTouched(TableView& table, TableCell& cell) = 0;
    virtual void tableScrolled(TableView&) {}
};

// TableView scrolls rows inside its frame and makes only those that are seen. It is fed with
// touches by hand, never by the dispatcher: one that ends without a passed move is a tap on a row;
// the first passed move starts the drag and cancels the touch for all menus and buttons in the
// rows. It holds source and delegate weakly.
class TableView : public Widget {
  public:
    enum class Direction { Vertical, Horizontal };

    TableView(Weak<TableSource> source, Size viewSize);
    static Ref<TableView> create(Weak<TableSource> source, Size viewSize) {
        return make<TableView>(std::move(source), viewSize);
    }

    void setDelegate(Weak<TableDelegate> delegate) { delegate_ = std::move(delegate); }
    Direction direction() const { return direction_; }
    void setDirection(Direction direction);

    // Asks the source for everything anew. The list stays scrolled as far from row 0 as it was. A
    // table that enters the stage unloaded does it by itself.
    void reloadData();
    TableCell* cellAtIndex(int index) const;  // null when it is not shown
    Ref<TableCell> dequeueCell();             // null when none is free

    Size viewSize() const { return contentSize(); }
    void setViewSize(Size size);

    // Where the rows' lower-left corner stands in the frame. A vertical table begins at minOffset
    // (row 0 at the top edge) and ends at 0 (the last row at the bottom edge).
    Point contentOffset() const;
    // Kept within the bounds; over some seconds, or at once.
    void setContentOffset(Point offset, float seconds = 0);
    Point minOffset() const;
    // The node that holds the rows.
    Node& container() const { return *container_; }
    bool isDragging() const { return dragging_; }

    void registerWithTouchDispatcher() override {}
    void onEnter() override;

  protected:
    void pressed(Touch& touch) override;
    void moved(Touch& touch) override;
    void released(Touch& touch) override;
    void dropped() override;

  private:
    // The list is one line of rows; places on it are measured from where row 0 begins.
    bool isVertical() const { return direction_ == Direction::Vertical; }
    float lengthOf(Size size) const;
    float alongOf(Point way) const;  // how far a finger that goes this way pulls the list
    float maxScrolled() const;       // when the last row's end is at the frame's edge
    float scrolledAt(Point offset) const;
    void scrollTo(float scrolled);
    TableCell* cellUnder(Point inWindow) const;

    void measure();
    void showVisibleCells();
    void showCell(int index);
    void recycle(std::size_t position);

    // What goes on by itself: a glide after a drag, the way back into bounds, a ride.
    void keepMoving();
    void tick(float seconds);
    void followFinger(float seconds);
    void ride(float seconds);
    void glide(float seconds);
    void rest();

    Weak<TableSource> source_;
    Weak<TableDelegate> delegate_;
    Ref<ClipNode> frame_;
    Ref<Node> container_;
    std::vector<float> edges_{0};  // where each row begins, and where the last one ends
    float scrolled_ = 0;           // how much of the list lies before the frame
    std::vector<Ref<TableCell>> shown_;
    std::deque<Ref<TableCell>> free_;
    Direction direction_ = Direction::Vertical;
    bool loaded_ = false;

    bool dragging_ = false;
    Point lastPlace_;
    float draggedNow_ = 0;  // since the last frame
    float speed_ = 0;       // points a second
    struct {
        float from = 0, to = 0, elapsed = 0, duration = 0;
    } ride_;  // ordered by setContentOffset
};

}  // namespace ink
