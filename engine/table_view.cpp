#include "engine/table_view.h"

#include <algorithm>
#include <cmath>

namespace ink {

namespace {

constexpr char kTimer[] = "scroll";
constexpr float kFriction = 2.4f;    // how fast a glide slows down, a second
constexpr float kSpring = 14;        // how hard a list is pulled back into its bounds
constexpr float kResistance = 0.4f;  // how much of a drag beyond the bounds is followed
constexpr float kSlowest = 15;       // points a second; below it a glide has ended
constexpr float kNearEnough = 0.5f;  // points

// Takes a touch away from everything in the rows that follows it.
void cancelBelow(Node& node, Touch& touch) {
    for (std::size_t i = 0; i < node.children().size(); ++i) {  // handlers may change them
        const Ref<Node> child = node.children()[i];
        if (auto* widget = dynamic_cast<Widget*>(child.get())) widget->ccTouchCancelled(&touch);
        cancelBelow(*child, touch);
    }
}

}  // namespace

TableView::TableView(Weak<TableSource> source, Size viewSize)
    : source_(std::move(source)), frame_(ClipNode::create()), container_(Node::create()) {
    frame_->addChild(container_);
    addChild(frame_);
    setViewSize(viewSize);
}

void TableView::onEnter() {
    if (!loaded_) reloadData();
    Widget::onEnter();
}

// --- Geometry -----------------------------------------------------------------------------------

float TableView::lengthOf(Size size) const {
    return isVertical() ? size.height : size.width;
}

float TableView::alongOf(Point way) const {
    return isVertical() ? way.y : -way.x;
}

float TableView::maxScrolled() const {
    return lengthOf(container_->contentSize()) - lengthOf(viewSize());
}

float TableView::scrolledAt(Point offset) const {
    return alongOf(offset) + (isVertical() ? maxScrolled() : 0);
}

Point TableView::contentOffset() const {
    return container_->position();
}

Point TableView::minOffset() const {
    return isVertical() ? Point{0, -maxScrolled()} : Point{-maxScrolled(), 0};
}

void TableView::setDirection(Direction direction) {
    direction_ = direction;
    if (loaded_) reloadData();
}

void TableView::setViewSize(Size size) {
    setContentSize(size);
    frame_->setContentSize(size);
    if (loaded_) reloadData();
}

// --- Rows ---------------------------------------------------------------------------------------

void TableView::reloadData() {
    while (!shown_.empty())
        recycle(0);
    measure();
    loaded_ = true;
    ride_.duration = 0;
    scrollTo(std::clamp(scrolled_, 0.0f, maxScrolled()));
}

void TableView::measure() {
    edges_ = {0};
    const Ref<Object> held = source_.lock();
    const int count = source_ ? source_->numberOfCells(*this) : 0;
    for (int index = 0; index < count; ++index) {
        const float length = finite(lengthOf(source_->cellSize(*this, index)));
        edges_.push_back(edges_.back() + std::max(length, 0.0f));
    }
    // A short list fills the frame, so that it has one place to rest.
    Size size = viewSize();
    float& length = isVertical() ? size.height : size.width;
    length = std::max(length, edges_.back());
    container_->setContentSize(size);
}

void TableView::scrollTo(float scrolled) {
    scrolled_ = scrolled;
    container_->setPosition(isVertical() ? Point{0, scrolled - maxScrolled()}
                                         : Point{-scrolled, 0});
    showVisibleCells();
    const Ref<Object> held = delegate_.lock();
    if (delegate_) delegate_->tableScrolled(*this);
}

void TableView::showVisibleCells() {
    const float end = scrolled_ + lengthOf(viewSize());
    const auto behindFirst = std::upper_bound(edges_.begin(), edges_.end(), scrolled_);
    const auto behindLast = std::lower_bound(edges_.begin(), edges_.end(), end);
    const int count = static_cast<int>(edges_.size()) - 1;
    const int first = std::max(static_cast<int>(behindFirst - edges_.begin()) - 1, 0);
    const int last = std::min(static_cast<int>(behindLast - edges_.begin()), count) - 1;
    for (std::size_t i = shown_.size(); i-- > 0;) {
        if (shown_[i]->index() < first || shown_[i]->index() > last) recycle(i);
    }
    for (int index = first; index <= last; ++index) {
        if (!cellAtIndex(index)) showCell(index);
    }
}

void TableView::showCell(int index) {
    const Ref<Object> held = source_.lock();
    const Ref<TableCell> cell = source_ ? source_->cellAt(*this, index) : nullptr;
    if (!cell) return;
    const float begin = edges_[index];
    const float end = edges_[index + 1];
    if (direction_ == Direction::Horizontal) {
        cell->setPosition(begin, 0);
        cell->setContentSize({end - begin, viewSize().height});
    } else {
        cell->setPosition(0, container_->contentSize().height - end);
        cell->setContentSize({viewSize().width, end - begin});
    }
    cell->index_ = index;
    shown_.push_back(cell);
    container_->addChild(cell, index);
}

void TableView::recycle(std::size_t position) {
    const Ref<TableCell> cell = shown_[position];
    shown_.erase(shown_.begin() + static_cast<std::ptrdiff_t>(position));
    container_->removeChild(cell.get(), false);  // the row's own timers go on when it comes back
    cell->index_ = -1;
    free_.push_back(cell);
}

Ref<TableCell> TableView::dequeueCell() {
    if (free_.empty()) return nullptr;
    Ref<TableCell> cell = free_.front();
    free_.pop_front();
    return cell;
}

TableCell* TableView::cellAtIndex(int index) const {
    for (const Ref<TableCell>& cell : shown_) {
        if (cell->index() == index) return cell.get();
    }
    return nullptr;
}

TableCell* TableView::cellUnder(Point inWindow) const {
    for (const Ref<TableCell>& cell : shown_) {
        if (isTouchable(*cell, inWindow)) return cell.get();
    }
    return nullptr;
}

// --- Touches ------------------------------------------------------------------------------------

void TableView::pressed(Touch& touch) {
    lastPlace_ = touch.location();
    dragging_ = false;
    draggedNow_ = speed_ = ride_.duration = 0;
}

void TableView::moved(Touch& touch) {
    if (!dragging_) {
        dragging_ = true;
        cancelBelow(*container_, touch);
    }
    const float way = alongOf(fromWindow(touch.location()) - fromWindow(lastPlace_));
    lastPlace_ = touch.location();
    draggedNow_ += way;
    float target = scrolled_ + way;
    const float inBounds = std::clamp(target, 0.0f, maxScrolled());
    if (target != inBounds) target = scrolled_ + way * kResistance;
    scrollTo(target);
    keepMoving();
}

void TableView::released(Touch& touch) {
    const bool tapped = !dragging_;
    if (draggedNow_ != 0) followFinger(toSeconds(kFrame));
    dragging_ = false;
    keepMoving();
    const Ref<TableCell> cell = tapped ? cellUnder(touch.location()) : nullptr;
    const Ref<Object> held = delegate_.lock();
    if (cell && delegate_) delegate_->cellTouched(*this, *cell);
}

void TableView::dropped() {
    dragging_ = false;
    keepMoving();
}

// --- Motion -------------------------------------------------------------------------------------

void TableView::setContentOffset(Point offset, float seconds) {
    const float target = std::clamp(scrolledAt(offset), 0.0f, maxScrolled());
    speed_ = 0;
    ride_ = {scrolled_, target, 0, seconds};
    if (seconds > 0) {
        keepMoving();
    } else {
        scrollTo(target);
    }
}

void TableView::keepMoving() {
    schedule(
        kTimer, [this](float seconds) { tick(seconds); }, 0);
}

void TableView::tick(float seconds) {
    dragging_ = dragging_ && isTracking();  // a touch may vanish without an end
    if (isTracking()) {
        followFinger(seconds);
    } else if (ride_.duration > 0) {
        ride(seconds);
    } else {
        glide(seconds);
    }
}

void TableView::followFinger(float seconds) {
    speed_ = 0.3f * speed_ + 0.7f * draggedNow_ / seconds;
    draggedNow_ = 0;
}

void TableView::ride(float seconds) {
    ride_.elapsed += seconds;
    const float left = std::max(1 - ride_.elapsed / ride_.duration, 0.0f);
    if (left < 1e-4f) {
        ride_.duration = 0;
        scrollTo(ride_.to);
        rest();
    } else {
        scrollTo(ride_.to - (ride_.to - ride_.from) * left * left);
    }
}

// Both kinds of motion are solved exactly, so they look the same at any frame rate.
void TableView::glide(float seconds) {
    const float edge = std::clamp(scrolled_, 0.0f, maxScrolled());
    const float beyond = scrolled_ - edge;
    if (beyond == 0) {
        const float slower = std::exp(-kFriction * seconds);
        const float target = scrolled_ + speed_ * (1 - slower) / kFriction;
        speed_ *= slower;
        if (std::abs(speed_) < kSlowest) return rest();
        return scrollTo(target);
    }
    const float pull = speed_ + kSpring * beyond;
    const float fading = std::exp(-kSpring * seconds);
    const float left = (beyond + pull * seconds) * fading;
    speed_ = (speed_ - kSpring * pull * seconds) * fading;
    if (left * beyond <= 0 || (std::abs(left) < kNearEnough && std::abs(speed_) < kSlowest)) {
        scrollTo(edge);
        return rest();
    }
    scrollTo(edge + left);
}

// A resting list stands at an edge or on whole points, where its texts are sharpest.
void TableView::rest() {
    speed_ = 0;
    unschedule(kTimer);
    if (scrolled_ == 0 || scrolled_ == maxScrolled()) return;
    const Point offset = contentOffset();
    const float whole = scrolledAt({std::round(offset.x), std::round(offset.y)});
    if (whole != scrolled_) scrollTo(std::clamp(whole, 0.0f, maxScrolled()));
}

}  // namespace ink
