/*
 * Turns the text of a layout into a tree of LayoutNode in one pass. parseLayout has the header
 * checked first and then lets readTree take line after line from the same Lines, which keeps count
 * of the line number. Each line gets a Words of its own, from which readNode takes the kind, the
 * member's name and then the properties by way of the kProperties table. Indentation alone decides
 * whose child a line becomes. A Fault thrown anywhere on the way ends the reading, and parseLayout
 * makes it into the caller's message, so a tree is handed out whole or not at all.
 */
#include "engine/layout_text.h"

#include <charconv>
#include <utility>

namespace ink {

namespace {

// Thrown, not returned, so that the readers below can take value after value without testing each
// one. parseLayout catches it.
struct Fault {
    int line;
    std::string reason;
};

// The words of one line, read from left to right.
class Words {
  public:
    // The first word is read at once, so peek() and atEnd() hold from the start. That may already
    // fail on an unclosed quote, which works because line_ is set before the body runs.
    Words(std::string_view text, int line) : text_(text), line_(line) { advance(); }

    [[noreturn]] void fail(const std::string& reason) const { throw Fault{line_, reason}; }
    bool atEnd() const { return atEnd_; }
    bool isQuoted() const { return quoted_; }
    const std::string& peek() const { return word_; }

    // Gives the current word and reads the one behind it, so a fault in that following word
    // surfaces here. At the end of the line it gives an empty string.
    std::string next() {
        std::string word = std::move(word_);
        advance();
        return word;
    }

    // The test is on the quotes and not on the content, so an empty text "" passes.
    std::string quoted(const char* what) {
        if (!quoted_) fail(std::string(what) + " stands in \"quotes\"");
        return next();
    }

    // Nothing may be left behind the number: "12px" leaves "px" and is a fault.
    float number() {
        float value = 0;
        const std::string word = numeric();
        if (!readNumber(word, value).empty()) fail("\"" + word + "\" is no number");
        return value;
    }

    // The trip to int and back drops a fraction: 2.5 becomes 2 and differs, 3.0 passes.
    int whole() {
        const float value = number();
        if (value != static_cast<float>(static_cast<int>(value))) fail("a whole number is needed");
        return static_cast<int>(value);
    }

    // "30", "50%" or "50%-12".
    Length length() {
        // "50%-12" first gives points 50. At the percent sign that moves to part as 0.5 and points
        // falls back to 0, then the rest gives points -12. A plain "50%" keeps points 0.
        Length length;
        const std::string word = numeric();
        std::string_view rest = readNumber(word, length.points);
        if (rest.starts_with('%')) {
            length.part = std::exchange(length.points, 0.0f) / 100;
            rest.remove_prefix(1);
            // A rest that can't be read comes back unchanged and so trips the test below, as the x
            // in "50%x" does.
            if (!rest.empty()) rest = readNumber(rest, length.points);
        }
        if (!rest.empty()) fail("\"" + word + "\" is no length; write 30, 50% or 50%-12");
        return length;
    }

    // Looks at the word without taking it, for numbers that may be left out. A digit must stand
    // first or second, which leaves room for one sign or point: "-12", "+5", ".5". A colour such
    // as #00ff00 would pass that too, hence the last test. A word without digits gives npos, so
    // word_[0] isn't read from an empty word.
    bool hasNumber() const {
        return !atEnd_ && !quoted_ && word_.find_first_of("0123456789") <= 1 && word_[0] != '#';
    }

    Color color() {
        const std::string word = next();
        unsigned value = 0;
        const char* end = word.data() + word.size();
        // from_chars stops at the first character that is no hex digit, so stopping short of the
        // end means a bad one. "#fff" already fails on its length.
        if (word.size() != 7 || word[0] != '#' ||
            std::from_chars(word.data() + 1, end, value, 16).ptr != end) {
            fail("\"" + word + "\" is no colour; write #rrggbb");
        }
        // For #ff8000 the shifts by 16, 8 and 0, each cut to eight bits, give 255, 128 and 0.
        const auto byte = [value](int shift) { return static_cast<std::uint8_t>(value >> shift); };
        return {byte(16), byte(8), byte(0)};
    }

  private:
    // number() and length() both take their word here, so a line that ends too early and a wrong
    // word get different messages.
    std::string numeric() {
        if (!hasNumber()) fail(atEnd_ ? "a number is missing" : "\"" + word_ + "\" is no number");
        return next();
    }

    // What is left behind the number; everything when there is none.
    static std::string_view readNumber(std::string_view text, float& value) {
        // from_chars takes a minus but no plus, so a plus is cut off first. This also lets
        // "50%+12" through.
        const std::string_view digits = text.starts_with('+') ? text.substr(1) : text;
        const auto read = std::from_chars(digits.data(), digits.data() + digits.size(), value);
        if (read.ec != std::errc()) return text;
        return digits.substr(static_cast<std::size_t>(read.ptr - digits.data()));
    }

    // Sets word_, quoted_ and atEnd_ together. A comment is seen only where a word would start: in
    // "a//b" the slashes belong to the word.
    void advance() {
        const std::size_t start = text_.find_first_not_of(' ');
        // When only spaces are left, start is npos, and min turns that into the whole rest.
        text_.remove_prefix(std::min(start, text_.size()));
        word_.clear();
        quoted_ = text_.starts_with('"');
        atEnd_ = text_.empty() || text_.starts_with("//");
        if (atEnd_) return;
        if (quoted_) return readQuoted();
        // A quote ends a bare word too, so star"a.png" is two words even without a space.
        const std::size_t end = std::min(text_.find_first_of(" \""), text_.size());
        word_ = text_.substr(0, end);
        text_.remove_prefix(end);
    }

    // A backslash takes the next character as it stands, except that n becomes a line break. So \"
    // puts a quote into the text without closing it.
    void readQuoted() {
        std::size_t i = 1;
        for (; i < text_.size() && text_[i] != '"'; ++i) {
            if (text_[i] == '\\' && i + 1 < text_.size()) {
                ++i;
                word_ += text_[i] == 'n' ? '\n' : text_[i];
            } else {
                word_ += text_[i];
            }
        }
        if (i >= text_.size()) fail("the closing quote is missing");
        text_.remove_prefix(i + 1);
    }

    std::string_view text_;
    int line_;
    std::string word_;
    bool quoted_ = false;
    bool atEnd_ = false;
};

// The word itself tells the axis, as the two tables share none. To set both, align is written
// twice: "align center align middle".
void readAlignment(Words& words, LayoutNode& node) {
    static const std::pair<std::string_view, HAlign> kHorizontal[] = {
        {"left", HAlign::Left}, {"center", HAlign::Center}, {"right", HAlign::Right}};
    static const std::pair<std::string_view, VAlign> kVertical[] = {
        {"top", VAlign::Top}, {"middle", VAlign::Center}, {"bottom", VAlign::Bottom}};
    const std::string word = words.next();
    for (const auto& [name, value] : kHorizontal) {
        if (word != name) continue;
        node.horizontal = value;
        return;
    }
    for (const auto& [name, value] : kVertical) {
        if (word != name) continue;
        node.vertical = value;
        return;
    }
    words.fail("align takes left, center, right, top, middle or bottom");
}

// "scale 2" gives 2 on both axes. In "scale 2 x 10" the x holds no digit, so it is left to be read
// as the next property.
void readScale(Words& words, LayoutNode& node) {
    const float x = words.number();
    node.scale = Point{x, words.hasNumber() ? words.number() : x};
}

// at, x, left and right all fill the same slot, as do at, y, bottom and top. So "x 10 right 5" is
// a fault, and the order of the words never decides which one counts.
void setPlace(Words& words, std::optional<Place>& place, Place::From from) {
    if (place) words.fail("the place is given twice");
    place = Place{from, words.length()};
}

// What may stand behind a kind, and for which kinds (all when none is named).
struct Property {
    std::string_view name;
    std::string_view kinds;
    // Called when the property's name is already taken. It must take just its own words, because
    // readNode goes on with whatever comes next.
    void (*read)(Words&, LayoutNode&);
};

using enum Place::From;

// A name in this table can't be a member's name, because readNode looks here first when it meets
// the word behind the kind.
const Property kProperties[] = {
    {"at", "",
     [](Words& w, LayoutNode& n) {
         setPlace(w, n.x, Anchor);
         setPlace(w, n.y, Anchor);
     }},
    {"x", "", [](Words& w, LayoutNode& n) { setPlace(w, n.x, Anchor); }},
    {"y", "", [](Words& w, LayoutNode& n) { setPlace(w, n.y, Anchor); }},
    {"left", "", [](Words& w, LayoutNode& n) { setPlace(w, n.x, Start); }},
    {"right", "", [](Words& w, LayoutNode& n) { setPlace(w, n.x, End); }},
    {"bottom", "", [](Words& w, LayoutNode& n) { setPlace(w, n.y, Start); }},
    {"top", "", [](Words& w, LayoutNode& n) { setPlace(w, n.y, End); }},
    {"anchor", "",
     [](Words& w, LayoutNode& n) {
         const float x = w.number();
         n.anchor = Point{x, w.number()};
     }},
    {"size", "node layer color gradient menu sprite scale9 label control",
     [](Words& w, LayoutNode& n) {
         n.width = w.length();
         n.height = w.length();
     }},
    {"scale", "", readScale},
    {"rotate", "", [](Words& w, LayoutNode& n) { n.rotation = w.number(); }},
    {"opacity", "", [](Words& w, LayoutNode& n) { n.opacity = w.whole(); }},
    {"z", "", [](Words& w, LayoutNode& n) { n.z = w.whole(); }},
    {"tag", "", [](Words& w, LayoutNode& n) { n.tag = w.whole(); }},
    {"hidden", "", [](Words&, LayoutNode& n) { n.hidden = true; }},
    {"disabled", "menu item button control", [](Words&, LayoutNode& n) { n.disabled = true; }},
    {"cover", "sprite", [](Words&, LayoutNode& n) { n.cover = true; }},
    {"flipx", "sprite", [](Words&, LayoutNode& n) { n.flipX = true; }},
    {"flipy", "sprite", [](Words&, LayoutNode& n) { n.flipY = true; }},
    {"text", "control digits", [](Words& w, LayoutNode& n) { n.text = w.quoted("a text"); }},
    {"font", "label control", [](Words& w, LayoutNode& n) { n.fontSize = w.number(); }},
    {"align", "label", readAlignment},
    {"outline", "label",
     [](Words& w, LayoutNode& n) {
         n.outlineColor = w.color();
         n.outlineWidth = w.whole();
     }},
    {"cell", "digits",
     [](Words& w, LayoutNode& n) {
         const float width = w.number();
         n.cell = {width, w.number()};
     }},
    {"->", "item button control",
     [](Words& w, LayoutNode& n) {
         if (w.atEnd()) w.fail("the handler's name is missing");
         n.handler = w.next();
     }},
    {"isTouchEnabled", "layer color gradient",
     [](Words&, LayoutNode& n) { n.touchEnabled = true; }},
    // A desktop has nothing to tell a layer by these.
    {"isAccelerometerEnabled", "layer color gradient", [](Words&, LayoutNode&) {}},
    {"isMouseEnabled", "layer color gradient", [](Words&, LayoutNode&) {}},
    {"isKeyboardEnabled", "layer color gradient", [](Words&, LayoutNode&) {}},
};

const Property* propertyNamed(std::string_view name) {
    for (const Property& property : kProperties) {
        if (property.name == name) return &property;
    }
    return nullptr;
}

// Compares whole words, cutting each off the list with its space. The last one has no space behind
// it, so min keeps the cut inside the list.
bool hasWord(std::string_view list, std::string_view word) {
    while (!list.empty()) {
        const std::size_t end = std::min(list.find(' '), list.size());
        if (list.substr(0, end) == word) return true;
        list.remove_prefix(std::min(end + 1, list.size()));
    }
    return false;
}

// Only the kind and the member's name have fixed places; quoted words, colours and properties may
// be mixed behind them.
LayoutNode readNode(Words& words, int line, bool isRoot) {
    LayoutNode node;
    node.line = line;
    node.kind = words.next();
    // The root names its screen's class, and takes what a layer takes.
    const std::string kind = isRoot ? "layer" : node.kind;
    // In "sprite star x 10" star becomes the member. In "sprite x 10" the x is a property, and the
    // member stays empty.
    if (!words.atEnd() && !words.isQuoted() && !words.peek().starts_with('#') &&
        !propertyNamed(words.peek())) {
        node.member = words.next();
    }
    while (!words.atEnd()) {
        if (words.isQuoted()) {
            // A label's quoted words go to its text until that holds something, later ones to its
            // files. For other kinds each one is a file, in the order written.
            const bool isText = kind == "label" && node.text.empty();
            isText ? node.text = words.next() : node.files.emplace_back(words.next());
        } else if (words.peek().starts_with('#')) {
            node.colors.push_back(words.color());
        } else {
            const Property* property = propertyNamed(words.peek());
            if (!property) words.fail("\"" + words.peek() + "\" is no property");
            // Tested while the property's name is still the current word, so that the message can
            // name it.
            if (!property->kinds.empty() && !hasWord(property->kinds, kind)) {
                words.fail("\"" + kind + "\" has no \"" + words.peek() + "\"");
            }
            words.next();
            property->read(words, node);
        }
    }
    return node;
}

// Hands out the lines that say something.
class Lines {
  public:
    explicit Lines(std::string_view text) : text_(text) {}

    // Blank lines and comment lines are passed over but still counted, so number() agrees with the
    // line numbers of an editor.
    bool next(std::string_view& line) {
        while (!text_.empty()) {
            const std::size_t end = std::min(text_.find('\n'), text_.size());
            line = text_.substr(0, end);
            text_.remove_prefix(std::min(end + 1, text_.size()));
            ++number_;
            // In files with CR LF line ends the carriage return would otherwise stick to the last
            // word and make a blank line look filled.
            if (line.ends_with('\r')) line.remove_suffix(1);
            const std::size_t start = line.find_first_not_of(' ');
            if (start != line.npos && !line.substr(start).starts_with("//")) return true;
        }
        return false;
    }
    int number() const { return number_; }

  private:
    std::string_view text_;
    int number_ = 0;
};

// Must run before readTree, which goes on where this leaves the shared Lines. Comments may come
// before the magic word, but it has to start in the first column.
void checkHeader(Lines& lines) {
    std::string_view line;
    if (!lines.next(line) || !line.starts_with(kLayoutMagic)) throw Fault{1, "this is no layout"};
    Words words(line.substr(kLayoutMagic.size()), lines.number());
    const int version = words.whole();
    if (version != kLayoutVersion) {
        words.fail("the layout has version " + std::to_string(version) + ", this program reads " +
                   std::to_string(kLayoutVersion));
    }
}

LayoutNode readTree(Lines& lines) {
    struct Open {
        std::size_t indent;
        LayoutNode* node;
    };
    std::optional<LayoutNode> root;
    // Indents grow strictly from front to back, and each entry is the parent of the one behind it.
    std::vector<Open> open;  // the last node and those around it
    std::string_view line;
    while (lines.next(line)) {
        const int number = lines.number();
        // Indents count spaces alone, so a tab before the kind would be read as part of it. The
        // test covers the whole line, quoted text included.
        if (line.find('\t') != line.npos) throw Fault{number, "indent with spaces, not tabs"};
        const std::size_t indent = line.find_first_not_of(' ');
        Words words(line, number);
        // Nodes indented as far or further are finished. With 0, 2 and 4 open, a line at 2 drops
        // the 4 and the 2 and becomes a child of the 0.
        while (!open.empty() && open.back().indent >= indent)
            open.pop_back();
        if (!root) {
            root = readNode(words, number, true);
            open.push_back({indent, &*root});
            continue;
        }
        if (open.empty()) throw Fault{number, "a layout has one root; indent what belongs to it"};
        std::vector<LayoutNode>& siblings = open.back().node->children;
        // push_back may move the earlier siblings in memory. None of them is in `open` any more,
        // nor anything below them, so the pointers there stay good; that is why the popping comes
        // first.
        siblings.push_back(readNode(words, number, false));
        open.push_back({indent, &siblings.back()});
    }
    if (!root) throw Fault{lines.number(), "the layout holds no node"};
    return std::move(*root);
}

}  // namespace

// `fault` is written only on failure. Names and texts are copied into the nodes, so `text` need
// not outlive the call. Other exceptions, such as a failed allocation, pass through.
std::optional<LayoutNode> parseLayout(std::string_view text, std::string& fault) {
    try {
        Lines lines(text);
        checkHeader(lines);
        return readTree(lines);
    } catch (const Fault& found) {
        fault = std::to_string(found.line) + ": " + found.reason;
        return std::nullopt;
    }
}

}  // namespace ink
