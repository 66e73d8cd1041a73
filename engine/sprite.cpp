/*
 * Draws textured nodes: whole or trimmed pictures, pictures stretched in nine parts, two kinds of
 * progress display, and a node that clips its children. The setters settle which part of the
 * texture is used and how large the node is, and draw derives the rectangles or the polygon from
 * that for the canvas. Node space has its origin at the lower left with y upwards, while texture
 * rectangles count downwards. Sprite and the progress classes draw nothing without a texture.
 */
#include "engine/sprite.h"

#include <algorithm>
#include <numbers>

namespace ink {

namespace {

constexpr Point kCentre{0.5f, 0.5f};

}  // namespace

// --- Sprite -------------------------------------------------------------------------------------

Sprite::Sprite() {
    setAnchor(kCentre);
}

Sprite::Sprite(std::string_view file) : Sprite(TextureCache::instance().load(file)) {}

Sprite::Sprite(Ref<Texture> texture) : Sprite() {
    setPicture(std::move(texture));
}

Sprite::Sprite(Ref<SpriteFrame> frame) : Sprite() {
    setFrame(frame);
}

Ref<Sprite> Sprite::createWithFrame(std::string_view name) {
    if (auto frame = SpriteFrames::instance().frame(name)) return make<Sprite>(std::move(frame));
    return create(name);
}

void Sprite::setTexture(Ref<Texture> texture) {
    const bool first = !texture_;
    texture_ = std::move(texture);
    // Only the first texture sets rectangle and size. Later ones are shown through the rectangle
    // that is already there.
    if (first && texture_) setTextureRect(texture_->bounds());
}

void Sprite::setTextureRect(const Rect& rect) {
    rect_ = rect;
    // A plain rectangle has no trimmed margins; those of an earlier frame would shift the picture.
    trim_ = {};
    setContentSize(rect.size);
}

void Sprite::setPicture(std::string_view file) {
    setPicture(TextureCache::instance().load(file));
}

void Sprite::setPicture(Ref<Texture> texture) {
    texture_ = std::move(texture);
    setTextureRect(texture_ ? texture_->bounds() : Rect());
}

void Sprite::setFrame(const Ref<SpriteFrame>& frame) {
    if (!frame) return;
    texture_ = frame->texture;
    rect_ = frame->rect;
    const Size whole = frame->originalSize;
    // The offset is measured between the centres of the trimmed part and the whole. For a whole of
    // 100 x 80, a part of 60 x 40 and an offset of (5, -10), the margins are (20, 20) and trim_ is
    // (25, 10).
    trim_ = Point{(whole.width - rect_.size.width) / 2, (whole.height - rect_.size.height) / 2} +
            frame->offset;
    setContentSize(whole);
}

Ref<SpriteFrame> Sprite::frame() const {
    if (!texture_) return nullptr;
    const Size whole = contentSize();
    // Undoes the sum in setFrame, so a frame that is read and set again lands in the same place:
    // (25, 10) less (20, 20) is (5, -10).
    const Point middle{(whole.width - rect_.size.width) / 2,
                       (whole.height - rect_.size.height) / 2};
    return make<SpriteFrame>(texture_, rect_, trim_ - middle, whole);
}

void Sprite::draw(Canvas& canvas, const Transform& toWindow, float opacity) {
    if (!texture_) return;
    Point at = trim_;
    // Flipping mirrors the margins along with the pixels: a part 60 wide at 25 in a whole of 100
    // moves to 15.
    if (flipX_) at.x = contentSize().width - rect_.size.width - at.x;
    if (flipY_) at.y = contentSize().height - rect_.size.height - at.y;
    canvas.picture(*texture_, rect_, Rect(at, rect_.size), toWindow, color(), opacity, blend_,
                   flipX_, flipY_);
}

// --- Scale9Sprite -------------------------------------------------------------------------------

Scale9Sprite::Scale9Sprite(std::string_view file) : texture_(TextureCache::instance().load(file)) {
    setAnchor(kCentre);
    setContentSize(texture_->size());
}

Size Scale9Sprite::originalSize() const {
    return texture_->size();
}

void Scale9Sprite::setPicture(std::string_view file) {
    // Must be asked before the texture changes. A size equal to the old picture's counts as not
    // chosen, so the node takes the new picture's size.
    const bool natural = contentSize() == originalSize();
    texture_ = TextureCache::instance().load(file);
    if (natural) setContentSize(originalSize());
}

namespace {

// Where the two corners and the stretched middle between them begin and end on one axis.
struct Cuts {
    std::array<float, 4> source;
    std::array<float, 4> target;
};

Cuts cut(float picture, float size) {
    // On whole pixels, or seams show between the parts.
    const float corner = std::floor(picture / 3);
    // A picture of 50 has corners of 16 and is cut at 0, 16, 34, 50. Shown at 90 the cuts are 0,
    // 16, 74, 90; at 20 they are 0, 10, 10, 20, and the middle vanishes.
    const float shown = std::min(corner, size / 2);  // without room the corners shrink
    return {{0, corner, picture - corner, picture}, {0, shown, size - shown, size}};
}

}  // namespace

void Scale9Sprite::draw(Canvas& canvas, const Transform& toWindow, float opacity) {
    const Size size = contentSize();
    const Cuts across = cut(texture_->size().width, size.width);
    const Cuts down = cut(texture_->size().height, size.height);
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            const auto part = [&](const std::array<float, 4>& x, const std::array<float, 4>& y) {
                return Rect(x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]);
            };
            Rect target = part(across.target, down.target);
            // Row 0 is the picture's top. In a node 90 high with a corner of 16 it goes from y 0
            // to y 74.
            target.origin.y = size.height - target.top();  // the picture counts downwards
            if (target.size.width <= 0 || target.size.height <= 0) continue;
            canvas.picture(*texture_, part(across.source, down.source), target, toWindow, color(),
                           opacity);
        }
    }
}

// --- ProgressBar --------------------------------------------------------------------------------

ProgressBar::ProgressBar(const Sprite& picture)
    : texture_(picture.texture()), rect_(picture.textureRect()) {
    setAnchor(kCentre);
    // The size is that of the part shown, without the margins of a trimmed frame.
    setContentSize(rect_.size);
}

void ProgressBar::setPercentage(float percentage) {
    // clamp would hand NaN on, so it is caught first.
    percentage_ = std::isnan(percentage) ? 0 : std::clamp(percentage, 0.f, 100.f);
}

void ProgressBar::draw(Canvas& canvas, const Transform& toWindow, float opacity) {
    if (!texture_ || percentage_ <= 0) return;
    // Used for source and target alike, so the picture is cut off and not squeezed: at 25 percent,
    // 50 of 200 points are shown.
    const Size shown{rect_.size.width * percentage_ / 100, rect_.size.height};
    canvas.picture(*texture_, Rect(rect_.origin, shown), Rect({}, shown), toWindow, color(),
                   opacity);
}

// Builds the slice as a polygon: the centre, the middle of the top edge, the corners the hand has
// passed, and the point it has reached.
void RadialProgress::draw(Canvas& canvas, const Transform& toWindow, float opacity) {
    if (!texture_ || percentage() <= 0) return;
    const Point centre = rect_.size.at(kCentre);
    // Where a hand at that angle meets the picture's edge.
    const auto edge = [centre](float angle) {
        // Angle 0 points up and a quarter turn points left, which makes growing angles run against
        // the clock.
        const Point way{-std::sin(angle), std::cos(angle)};
        // Stretches the direction until it touches the nearer pair of edges. With the centre at
        // (50, 30), angle 0 is stretched by 30 and meets the top at (50, 60).
        return centre +
               way * (1 / std::max(std::abs(way.x) / centre.x, std::abs(way.y) / centre.y));
    };
    constexpr float kHalfTurn = std::numbers::pi_v<float>;
    const float end = 2 * kHalfTurn * percentage() / 100;
    // The angle from straight up to the upper left corner, 45 degrees for a square. The other
    // three follow by symmetry and are listed in rising order, as the outline needs them.
    const float corner = std::atan2(centre.x, centre.y);
    std::vector<Point> slice{centre, edge(0)};
    for (const float angle :
         {corner, kHalfTurn - corner, kHalfTurn + corner, 2 * kHalfTurn - corner}) {
        // Without the corners a straight line between two edge points would cut them off. A square
        // at 25 percent ends at 90 degrees, so the corner at 45 belongs to the slice.
        if (angle < end) slice.push_back(edge(angle));
    }
    slice.push_back(edge(end));
    canvas.fan(*texture_, rect_, slice, toWindow, color(), opacity);
}

// --- ClipNode -----------------------------------------------------------------------------------

void ClipNode::visit(Canvas& canvas, const Transform& parentToWindow, float passedOpacity) {
    // Returns before the clip is pushed, so that pushes and pops stay paired.
    if (!isVisible()) return;
    // The box is taken to window space with this node's own transform included, since the one
    // passed in is the parent's.
    canvas.pushClip((parentToWindow * toParent()).apply(Rect({}, contentSize())));
    Node::visit(canvas, parentToWindow, passedOpacity);
    canvas.popClip();
}

bool ClipNode::showsChildrenAt(Point inWindow) const {
    return Rect({}, contentSize()).contains(fromWindow(inWindow));
}

}  // namespace ink
