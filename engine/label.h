#pragma once

#include <string>
#include <string_view>

#include "engine/node.h"
#include "engine/text.h"
#include "engine/texture.h"

namespace ink {

inline constexpr char kDefaultFont[] = "Helvetica";

// Label shows text in the program's one font; other font names are kept and mean the same.
// Its content size is right at once after every change, without a window. A rim lies outside of it.
// Anchored at its centre.
class Label : public Node {
  public:
    Label();
    Label(std::string_view text, std::string_view fontName, float fontSize);
    static Ref<Label> create(std::string_view text, std::string_view fontName, float fontSize) {
        return make<Label>(text, fontName, fontSize);
    }

    const std::string& text() const { return text_; }
    void setText(std::string_view text);
    const std::string& fontName() const { return fontName_; }
    float fontSize() const { return fontSize_; }
    void setFontSize(float size);
    Font& font() const;  // the one it is measured with; to be used at once

    // The box the text is broken and aligned in; a side below one point is free.
    Size dimensions() const { return dimensions_; }
    void setDimensions(Size size);
    HAlign horizontalAlignment() const { return horizontal_; }
    void setHorizontalAlignment(HAlign alignment);
    VAlign verticalAlignment() const { return vertical_; }
    void setVerticalAlignment(VAlign alignment);
    // A rim around the letters; width 0 takes it away.
    void setOutline(Color color, int width);
    void setFlipX(bool flipped) { flipX_ = flipped; }  // mirrored within its own box
    bool isFlippedX() const { return flipX_; }

    Size contentSizeOf(std::string_view text) const;  // what this label would measure with it

  protected:
    void draw(Canvas& canvas, const Transform& toWindow, float opacity) override;

  private:
    PlacedText placed(std::string_view text) const;
    void layOut();

    std::string text_;
    std::string fontName_;
    float fontSize_ = 12;
    Size dimensions_;
    HAlign horizontal_ = HAlign::Center;
    VAlign vertical_ = VAlign::Top;
    Color outlineColor_ = kBlack;
    int outlineWidth_ = 0;
    bool flipX_ = false;
    std::vector<PlacedLetter> letters_;
};

// DigitLabel writes numbers with a strip of equal cells that begins with "0". Other characters take
// a cell's width and show nothing.
class DigitLabel : public Node {
  public:
    DigitLabel(std::string_view text, std::string_view stripFile, int cellWidth, int cellHeight);
    static Ref<DigitLabel> create(std::string_view text, std::string_view stripFile, int cellWidth,
                                  int cellHeight) {
        return make<DigitLabel>(text, stripFile, cellWidth, cellHeight);
    }
    const std::string& text() const { return text_; }
    void setText(std::string_view text);

  protected:
    void draw(Canvas& canvas, const Transform& toWindow, float opacity) override;

  private:
    std::string text_;
    std::u32string letters_;  // the same, to be drawn
    Ref<Texture> strip_;
    Size cell_;
};

}  // namespace ink
