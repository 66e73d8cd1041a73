#include "tests/random_player/targets.h"

#include <algorithm>
#include <array>
#include <functional>

#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/guide/GCPromptStep.h"
#include "engine/director.h"
#include "engine/menu.h"
#include "engine/table_view.h"

using namespace ZR;

namespace {

constexpr std::array<std::string_view, 4> kCity{"CCBaseBackLayer", "CCBaseMenuTopLayer",
                                                "CCBaseMenuBottomLayer", "CCActivityLayer"};
constexpr std::array<std::string_view, 1> kTitle{"CCLoginLayer"};

// Doubts by what a thing is, and their factors by where it stands.
constexpr int kButton = 1;
constexpr int kRow = 2;
constexpr int kPicture = 4;
constexpr int kBareGround = 24;
constexpr int kInSameFrame = 2;
constexpr int kBehind = 5;

constexpr float kSmallestSide = 12;
constexpr int kGridColumns = 8;
constexpr int kGridRows = 6;

template <class Names>
bool isOneOf(const Screen& screen, const Names& names) {
    return std::ranges::find(names, screen.ClassName()) != names.end();
}

bool takesTouches(const Screen& screen) {
    return screen.isTouchEnabled() && screen.GetTouchStyle().takesTouches;
}

template <class Names>
bool showsOnly(const Names& names) {
    std::size_t found = 0;
    for (const ink::Ref<Screen>& screen : GameEventProcessCenter::LiveScreens()) {
        if (isOneOf(*screen, names)) {
            ++found;
        } else if (takesTouches(*screen)) {
            return false;
        }
    }
    return found >= names.size();
}

bool contains(const ink::Node& parent, const ink::Node* node) {
    while (node && node != &parent)
        node = node->parent();
    return node != nullptr;
}

// Walks a scene in the order in which it is drawn.
class Survey {
  public:
    explicit Survey(const ink::Scene& scene) {
        for (const auto& child : scene.children())
            visit(*child, nullptr, 0);
    }

    std::vector<Target> targets() const {
        std::vector<Target> all;
        for (const auto& [target, node] : found_) {
            all.push_back(target);
            all.back().doubt *= distanceOf(*node);
        }
        return all;
    }

  private:
    void visit(const ink::Node& node, const Screen* owner, std::uint64_t key) {
        if (!node.isVisible()) return;
        if (const auto* screen = dynamic_cast<const Screen*>(&node)) {
            owner = screen;
            key = std::hash<std::string>()(screen->ClassName());
            if (takesTouches(*screen) && !isOneOf(*screen, kCity)) front_ = screen;
            if (const auto* step = dynamic_cast<const GCPromptStep*>(screen))
                addTargetOf(*step, key);
        } else if (dynamic_cast<const ink::Menu*>(&node)) {
            // It covers the window; its items follow.
        } else if (dynamic_cast<const ink::TableView*>(&node)) {
            add(node, owner, key, kRow, "a list");
        } else if (dynamic_cast<const ink::MenuItem*>(&node) ||
                   dynamic_cast<const ink::Widget*>(&node)) {
            return add(node, owner, key, kButton, "a button");
        } else if (dynamic_cast<const ink::Sprite*>(&node) ||
                   dynamic_cast<const ink::Scale9Sprite*>(&node)) {
            const bool isRow = dynamic_cast<const ink::TableCell*>(node.parent());
            add(node, owner, key, isRow ? kRow : kPicture, isRow ? "a row" : "a picture");
        }
        std::uint64_t index = 0;
        for (const auto& child : node.children())
            visit(*child, owner, key * 1009 + ++index);
    }

    void add(const ink::Node& node, const Screen* owner, std::uint64_t key, int doubt,
             const std::string& what) {
        const ink::Rect area =
            node.toWindow().apply(ink::Rect{{0, 0}, node.contentSize()}).intersection(window_);
        if (!(area.size.width >= kSmallestSide && area.size.height >= kSmallestSide)) return;
        if (!node.isReachableAt(area.origin + area.size.at({0.5f, 0.5f}))) return;
        const std::string name = owner ? what + " of " + owner->ClassName() : what;
        found_.emplace_back(Target{area, name, key, doubt}, &node);
    }

    void addTargetOf(const GCPromptStep& step, std::uint64_t key) {
        if (const std::optional<ink::Rect> box = step.GetTargetBox())
            found_.emplace_back(
                Target{box->intersection(window_), "the guide's target", key, kButton}, &step);
    }

    int distanceOf(const ink::Node& node) const {
        if (!front_ || contains(*front_, &node)) return 1;
        const ink::Node* frame = front_;
        while (frame->parent()->parent())
            frame = frame->parent();
        return contains(*frame, &node) ? kInSameFrame : kBehind;
    }

    const ink::Rect window_{{0, 0}, ink::Director::instance().winSize()};
    std::vector<std::pair<Target, const ink::Node*>> found_;
    const Screen* front_ = nullptr;  // null in the bare city, whose screens stand side by side
};

}  // namespace

std::vector<Target> findTargets() {
    const ink::Scene* scene = ink::Director::instance().runningScene();
    std::vector<Target> targets = scene ? Survey(*scene).targets() : std::vector<Target>();
    const ink::Size window = ink::Director::instance().winSize();
    const ink::Size cell{window.width / kGridColumns, window.height / kGridRows};
    for (int row = 0; row < kGridRows; ++row) {
        for (int column = 0; column < kGridColumns; ++column) {
            targets.push_back({{cell.at({float(column), float(row)}), cell},
                               "the window",
                               std::uint64_t(row * kGridColumns + column),
                               kBareGround});
        }
    }
    return targets;
}

std::string liveScreenNames() {
    std::string names;
    std::string city;
    std::size_t parts = 0;
    for (const ink::Ref<Screen>& screen : GameEventProcessCenter::LiveScreens()) {
        const bool isOfCity = isOneOf(*screen, kCity);
        (isOfCity ? city : names) += " " + screen->ClassName();
        parts += isOfCity;
    }
    names += parts == kCity.size() ? " city" : city;
    return names.empty() ? names : names.substr(1);
}

bool isInCity() {
    return showsOnly(kCity);
}

bool isAtHome() {
    return isInCity() || showsOnly(kTitle);
}
