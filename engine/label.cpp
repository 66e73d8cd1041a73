/*
 * Measures and draws text, with a font or with a strip of digit pictures. When a label's text,
 * font size, box or alignment changes, layOut places the letters and takes the content size from
 * them, and draw works from those stored letters. They are placed in points, while draw fetches
 * glyphs at the window's pixel size and scales them back. The digit variant needs no such layout:
 * it steps through its decoded characters by a fixed cell width.
 */
#include "engine/label.h"

#include "engine/canvas.h"
#include "engine/utf8.h"

namespace ink {

// --- Label --------------------------------------------------------------------------------------

Label::Label() {
    setAnchor({0.5f, 0.5f});
}

Label::Label(std::string_view text, std::string_view fontName, float fontSize) : Label() {
    text_ = text;
    fontName_ = fontName;
    fontSize_ = finite(fontSize);
    layOut();
}

void Label::setText(std::string_view text) {
    if (text == text_) return;
    text_ = text;
    layOut();
}

void Label::setFontSize(float size) {
    // fontSize_ holds a value that went through finite, so the new one is compared in the same
    // form.
    if (finite(size) == fontSize_) return;
    fontSize_ = finite(size);
    layOut();
}

void Label::setDimensions(Size size) {
    dimensions_ = {finite(size.width), finite(size.height)};
    layOut();
}

void Label::setHorizontalAlignment(HAlign alignment) {
    horizontal_ = alignment;
    layOut();
}

void Label::setVerticalAlignment(VAlign alignment) {
    vertical_ = alignment;
    layOut();
}

void Label::setOutline(Color color, int width) {
    // No new layout is needed, as the rim isn't measured. A negative width counts as 0, which
    // draws none.
    outlineColor_ = color;
    outlineWidth_ = std::max(width, 0);
}

Font& Label::font() const {
    // Measuring uses a whole font size: 12.4 points measure as 12.
    return Font::get(static_cast<int>(std::lround(fontSize_)));
}

PlacedText Label::placed(std::string_view text) const {
    return layOutText(font(), text, dimensions_, horizontal_, vertical_);
}

Size Label::contentSizeOf(std::string_view text) const {
    return placed(text).size;
}

void Label::layOut() {
    PlacedText text = placed(text_);
    letters_ = std::move(text.letters);
    setContentSize(text.size);
}

void Label::draw(Canvas& canvas, const Transform& toWindow, float opacity) {
    // In a larger window the letters are made larger, not stretched.
    const float scale = canvas.pixelsPerPoint();
    // Rounded after scaling: 12.4 points at 2 pixels per point are drawn with size 25.
    const int size = static_cast<int>(std::lround(fontSize_ * scale));
    const auto write = [&](Font& font, Color color, float strength) {
        for (const PlacedLetter& letter : letters_) {
            const Font::Glyph& glyph = font.glyph(letter.letter);
            if (!glyph.page) continue;
            // The pen is in points, the glyph's offset and size in pixels, hence the division by
            // scale.
            Rect target(letter.pen + glyph.offset * (1 / scale), glyph.source.size * (1 / scale));
            // Moves the letter to its mirrored place: in a box 100 wide, one from 10 to 30 goes to
            // 70 to 90. The last argument of picture turns the glyph itself.
            if (flipX_) target.origin.x = contentSize().width - target.right();
            canvas.picture(*glyph.page, glyph.source, target, toWindow, color, opacity * strength,
                           Blend::Normal, flipX_);
        }
    };
    // The rim is written first so that the letters lie on top of it.
    if (outlineWidth_ > 0) {
        const float width = static_cast<float>(outlineWidth_) * scale;
        const int rim = std::max(1, static_cast<int>(std::lround(width)));
        // A rim in the letters' own colour makes them bold; a solid one would close their gaps.
        write(Font::get(size, rim), outlineColor_, outlineColor_ == color() ? 0.3f : 1);
    }
    write(Font::get(size), color(), 1);
}

// --- DigitLabel ---------------------------------------------------------------------------------

DigitLabel::DigitLabel(std::string_view text, std::string_view stripFile, int cellWidth,
                       int cellHeight)
    : strip_(TextureCache::instance().load(stripFile)),
      cell_{static_cast<float>(cellWidth), static_cast<float>(cellHeight)} {
    setAnchor({0.5f, 0.5f});
    setText(text);
}

void DigitLabel::setText(std::string_view text) {
    text_ = text;
    letters_ = decodeUtf8(text);
    setContentSize({cell_.width * static_cast<float>(letters_.size()), cell_.height});
}

void DigitLabel::draw(Canvas& canvas, const Transform& toWindow, float opacity) {
    Rect target({}, cell_);
    for (const char32_t letter : letters_) {
        // The cell of '0' starts at x 0, so with cells 10 wide '3' is read from 30 to 40.
        // Characters before '0' or beyond the strip's end are skipped below but still take their
        // width.
        const Rect source({static_cast<float>(letter) * cell_.width - '0' * cell_.width, 0}, cell_);
        if (letter >= '0' && source.right() <= strip_->size().width) {
            canvas.picture(*strip_, source, target, toWindow, color(), opacity);
        }
        target.origin.x += cell_.width;
    }
}

}  // namespace ink
