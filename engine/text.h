#pragma once

#include <memory>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/geometry.h"
#include "engine/object.h"
#include "engine/texture.h"

struct TTF_Font;

namespace ink {

enum class HAlign { Left, Center, Right };
enum class VAlign { Top, Center, Bottom };

// Font is the game's one font in one size, with or without a rim. It measures letters without
// drawing them, and draws each letter once, onto large pages that all fonts share: labels are then
// only quads, and changing a text costs next to nothing.
class Font {
  public:
    // A letter on its page. `offset`: from the pen on the baseline to its lower left corner.
    struct Glyph {
        Ref<Texture> page;  // null: nothing to be seen
        Rect source;
        Point offset;
    };

    // To be used at once, not kept.
    static Font& get(int size, int rim = 0);
    // Starts anew once there are many pages or sizes, as after pulling at the window's edge. The
    // window calls it between two frames.
    static void trim();

    explicit Font(int size, int rim);
    ~Font();
    Font(const Font&) = delete;
    Font& operator=(const Font&) = delete;

    bool has(char32_t letter) const;  // what it lacks it draws as a box
    float advance(char32_t letter);
    const Glyph& glyph(char32_t letter);
    float ascent() const { return ascent_; }
    float lineHeight() const { return lineHeight_; }

  private:
    Glyph draw(char32_t letter) const;

    TTF_Font* font_ = nullptr;
    int rim_;
    float ascent_ = 0;
    float lineHeight_ = 0;
    std::unordered_map<char32_t, float> advances_;
    std::unordered_map<char32_t, Glyph> glyphs_;
};

// What layOutText makes of a text: its visible letters, and the box they stand in.
struct PlacedLetter {
    char32_t letter;
    Point pen;  // on the baseline, from the lower left corner of the text
};

struct PlacedText {
    std::vector<PlacedLetter> letters;
    Size size;
};

// Breaks a text into the lines of a box and places its letters. A side of the box below one point
// is free. Lines that a too low box has no room for are left out.
PlacedText layOutText(Font& font, std::string_view utf8, Size box, HAlign horizontal,
                      VAlign vertical);

}  // namespace ink
