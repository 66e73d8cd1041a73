#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/geometry.h"
#include "engine/label.h"

namespace ink {

// What a ".ccbi" file says, line by line, before any node is made of it. Only the layout reader
// uses this; docs/layouts.md describes the writing.

// A distance in points, in parts of the parent's side, or both: "30", "50%", "50%-12".
struct Length {
    float points = 0;
    float part = 0;

    float in(float side) const { return side * part + points; }
};

// Where a node stands on one axis.
struct Place {
    enum class From {
        Start,   // to its left or lower edge
        End,     // from the parent's right or upper edge to its own
        Anchor,  // to its anchor
    };
    From from = From::Anchor;
    Length length{0, 0.5f};
};

// LayoutNode is one line of the file, with the lines indented under it.
struct LayoutNode {
    int line = 0;
    std::string kind;
    std::string member;
    std::string handler;
    std::vector<std::string> files;
    std::string text;
    std::vector<Color> colors;

    std::optional<Place> x, y;
    std::optional<Length> width, height;
    std::optional<Point> anchor, scale;
    float rotation = 0;
    int opacity = 255;
    int z = 0;
    int tag = kNoTag;
    bool hidden = false, disabled = false, cover = false, flipX = false, flipY = false;
    bool touchEnabled = false;

    float fontSize = 12;
    std::optional<HAlign> horizontal;
    std::optional<VAlign> vertical;
    Color outlineColor;
    int outlineWidth = 0;
    Size cell;

    std::vector<LayoutNode> children;
};

inline constexpr std::string_view kLayoutMagic = "ccbi";
inline constexpr int kLayoutVersion = 5;

// The root of the tree, or nothing and a reason with its line ("7: ...").
std::optional<LayoutNode> parseLayout(std::string_view text, std::string& fault);

}  // namespace ink
