#include "engine/text.h"

#define _TTF_Font TTF_Font  // older versions of the library name the struct so
#include <SDL_ttf.h>
#include <fcntl.h>
#include <sys/mman.h>
#include <unistd.h>

#include <filesystem>
#include <limits>
#include <map>

#include "engine/files.h"
#include "engine/log.h"
#include "engine/utf8.h"

namespace ink {

namespace {

// --- Pages --------------------------------------------------------------------------------------

constexpr int kPageSide = 1024;
constexpr std::size_t kMostPages = 12;
constexpr std::size_t kMostFonts = 100;  // each keeps tables and letters of its own

// Letters stand in rows, one after the other; the last page is the one that is being filled.
struct Pages {
    std::vector<Ref<Texture>> pages;
    int x = 0;
    int y = 0;
    int rowHeight = 0;
};

Pages& pages() {
    static Pages instance;
    return instance;
}

// Pastes a letter where there is room; nothing when it is larger than a page.
Font::Glyph addToPages(SDL_Surface* letter) {
    Pages& all = pages();
    const int width = letter->w + 1;  // a gap, or the filter would mix neighbours
    const int height = letter->h + 1;
    if (width > kPageSide || height > kPageSide) return {};
    if (all.x + width > kPageSide) {
        all.x = 0;
        all.y += all.rowHeight;
        all.rowHeight = 0;
    }
    if (all.pages.empty() || all.y + height > kPageSide) {
        all.pages.push_back(make<Texture>(
            SDL_CreateRGBSurfaceWithFormat(0, kPageSide, kPageSide, 32, SDL_PIXELFORMAT_RGBA32)));
        all.x = all.y = all.rowHeight = 0;
    }
    all.pages.back()->paste(letter, all.x, all.y);
    const Rect source(static_cast<float>(all.x), static_cast<float>(all.y),
                      static_cast<float>(letter->w), static_cast<float>(letter->h));
    all.x += width;
    all.rowHeight = std::max(all.rowHeight, height);
    return {all.pages.back(), source, {}};
}

// --- Font file ----------------------------------------------------------------------------------

// A font of the game's own wins over the system's.
std::filesystem::path fontFile() {
    for (const auto& root : Files::instance().roots()) {
        std::error_code none;
        for (const auto& entry : std::filesystem::directory_iterator(root / "fonts", none)) {
            const auto kind = entry.path().extension();
            if (kind == ".ttf" || kind == ".ttc" || kind == ".otf") return entry.path();
        }
    }
    return "/usr/share/fonts/truetype/wqy/wqy-microhei.ttc";
}

// The file as memory, mapped once for all sizes and for good; empty when it can't be. Read as a
// stream, a letter takes ten times as long.
std::string_view mapped(const std::filesystem::path& file) {
    static std::map<std::filesystem::path, std::string_view> known;
    std::string_view& bytes = known[file];
    if (!bytes.empty()) return bytes;
    std::error_code error;
    const std::size_t size = std::filesystem::file_size(file, error);
    const int descriptor = error ? -1 : open(file.c_str(), O_RDONLY | O_CLOEXEC);
    if (descriptor < 0) return {};
    const void* start = mmap(nullptr, size, PROT_READ, MAP_PRIVATE, descriptor, 0);
    close(descriptor);
    if (start != MAP_FAILED) bytes = {static_cast<const char*>(start), size};
    return bytes;
}

std::map<std::pair<int, int>, std::unique_ptr<Font>>& fonts() {
    static std::map<std::pair<int, int>, std::unique_ptr<Font>> instance;
    return instance;
}

}  // namespace

// --- Font ---------------------------------------------------------------------------------------

Font& Font::get(int size, int rim) {
    size = std::clamp(size, 1, 400);
    auto& font = fonts()[{size, rim}];
    if (!font) font = std::make_unique<Font>(size, rim);
    return *font;
}

void Font::trim() {
    if (pages().pages.size() <= kMostPages && fonts().size() <= kMostFonts) return;
    fonts().clear();
    pages() = {};
}

Font::Font(int size, int rim)
    : rim_(rim), ascent_(static_cast<float>(size)), lineHeight_(static_cast<float>(size) * 1.2f) {
    if (!TTF_WasInit()) TTF_Init();
    const std::filesystem::path file = fontFile();
    const std::string_view bytes = mapped(file);
    font_ =
        TTF_OpenFontRW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1, size);
    if (!font_) {
        logError("text", "No font in size %d from %s: %s", size, file.c_str(), TTF_GetError());
        return;
    }
    TTF_SetFontOutline(font_, rim);
    ascent_ = static_cast<float>(TTF_FontAscent(font_) - 2 * rim);  // the rim is counted in
    lineHeight_ = static_cast<float>(TTF_FontHeight(font_));
}

Font::~Font() {
    if (font_) TTF_CloseFont(font_);
}

bool Font::has(char32_t letter) const {
    return !font_ || TTF_GlyphIsProvided32(font_, letter);
}

float Font::advance(char32_t letter) {
    if (letter < ' ') return 0;
    const auto [known, isNew] = advances_.try_emplace(letter, ascent_ / 2);
    int advance = 0;
    if (isNew && font_ &&
        TTF_GlyphMetrics32(font_, letter, nullptr, nullptr, nullptr, nullptr, &advance) == 0) {
        known->second = static_cast<float>(advance);
    }
    return known->second;
}

const Font::Glyph& Font::glyph(char32_t letter) {
    const auto [known, isNew] = glyphs_.try_emplace(letter);
    if (isNew && font_ && letter > ' ') known->second = draw(letter);
    return known->second;
}

Font::Glyph Font::draw(char32_t letter) const {
    SDL_Surface* surface = TTF_RenderGlyph32_Blended(font_, letter, {255, 255, 255, 255});
    if (!surface) return {};
    int left = 0;
    TTF_GlyphMetrics32(font_, letter, &left, nullptr, nullptr, nullptr, nullptr);
    Glyph glyph = addToPages(surface);
    // The pen stands at the left edge, unless a part of the letter reaches behind it.
    const int baseline = static_cast<int>(ascent_) + rim_;
    glyph.offset = {static_cast<float>(std::min(left, 0) - rim_),
                    static_cast<float>(baseline - surface->h)};
    SDL_FreeSurface(surface);
    return glyph;
}

// --- Lines --------------------------------------------------------------------------------------

namespace {

struct Line {
    std::size_t begin;
    std::size_t end;
};

bool isOneOf(char32_t letter, std::u32string_view set) {
    return set.find(letter) != set.npos;
}

// Chinese text breaks anywhere but around its punctuation, other text at spaces.
bool mayBreakBetween(char32_t before, char32_t after) {
    constexpr char32_t kFirstWide = 0x2E80;
    if (before == ' ' || after == ' ') return before == ' ' && after != ' ';
    if (isOneOf(after, U"，。、；：？！）》」』】”’…,.;:?!)%")) return false;
    if (isOneOf(before, U"（《「『【“‘(")) return false;
    return before >= kFirstWide || after >= kFirstWide;
}

// `pens` holds where each letter would begin if all stood on one line.
std::vector<Line> breakLines(const std::u32string& text, const std::vector<float>& pens,
                             float room) {
    std::vector<Line> lines;
    std::size_t begin = 0;
    std::size_t chance = 0;  // the last place where a new line may begin
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '\n') {
            lines.push_back({begin, i});
            begin = i + 1;
            continue;
        }
        if (i == begin) continue;
        if (mayBreakBetween(text[i - 1], text[i])) chance = i;
        if (pens[i + 1] - pens[begin] <= room || text[i] == ' ') continue;
        const std::size_t next = chance > begin ? chance : i;
        std::size_t end = next;
        while (end > begin + 1 && text[end - 1] == ' ')
            --end;
        lines.push_back({begin, end});
        begin = next;
    }
    lines.push_back({begin, text.size()});
    return lines;
}

}  // namespace

PlacedText layOutText(Font& font, std::string_view utf8, Size box, HAlign horizontal,
                      VAlign vertical) {
    if (utf8.empty()) return {{}, {box.width < 1 ? 0 : box.width, box.height < 1 ? 0 : box.height}};
    const std::u32string text = decodeUtf8(utf8);
    std::vector<float> pens(text.size() + 1);
    for (std::size_t i = 0; i < text.size(); ++i)
        pens[i + 1] = pens[i] + font.advance(text[i]);

    const bool freeWidth = box.width < 1;
    const bool freeHeight = box.height < 1;
    std::vector<Line> lines =
        breakLines(text, pens, freeWidth ? std::numeric_limits<float>::infinity() : box.width);
    if (freeWidth) {
        box.width = 0;
        for (const Line& line : lines) {
            box.width = std::max(box.width, pens[line.end] - pens[line.begin]);
        }
    }
    if (!freeHeight) {
        const auto room = static_cast<std::size_t>(std::lround(box.height / font.lineHeight()));
        lines.resize(std::min(lines.size(), std::max<std::size_t>(room, 1)));
    }
    const float height = static_cast<float>(lines.size()) * font.lineHeight();
    if (freeHeight) box.height = height;

    const float above = vertical == VAlign::Top      ? 0
                        : vertical == VAlign::Bottom ? box.height - height
                                                     : (box.height - height) / 2;
    PlacedText placed{{}, box};
    placed.letters.reserve(text.size());
    float baseline = box.height - above - font.ascent();
    for (const Line& line : lines) {
        const float spare = box.width - (pens[line.end] - pens[line.begin]);
        const float left = horizontal == HAlign::Left    ? 0
                           : horizontal == HAlign::Right ? spare
                                                         : spare / 2;
        for (std::size_t i = line.begin; i < line.end; ++i) {
            if (text[i] > ' ') {
                placed.letters.push_back({text[i], {left + pens[i] - pens[line.begin], baseline}});
            }
        }
        baseline -= font.lineHeight();
    }
    return placed;
}

}  // namespace ink
