#include "engine/plist.h"

#include <array>
#include <utility>

#include "engine/files.h"
#include "engine/log.h"
#include "engine/numbers.h"

namespace ink {

namespace {

constexpr int kDeepest = 64;

std::string unescaped(std::string_view text) {
    constexpr std::array<std::pair<std::string_view, char>, 5> kEntities = {
        {{"&amp;", '&'}, {"&lt;", '<'}, {"&gt;", '>'}, {"&quot;", '"'}, {"&apos;", '\''}}};
    std::string plain;
    while (!text.empty()) {
        std::size_t length = 1;
        char letter = text.front();
        for (const auto& [entity, meaning] : kEntities) {
            if (text.starts_with(entity)) {
                length = entity.size();
                letter = meaning;
            }
        }
        plain += letter;
        text.remove_prefix(length);
    }
    return plain;
}

}  // namespace

// Walks through the text from tag to tag. Attributes, comments and declarations say nothing here.
class Plist::Reader {
  public:
    explicit Reader(std::string_view xml) : rest_(xml) {}

    std::optional<Plist> document() {
        if (!next() || (tag_ == "plist" && !next())) return std::nullopt;
        return value(0);
    }

  private:
    // Goes to the next tag and keeps the text before it; false, and no tag, at the end of the file.
    bool next() {
        text_.clear();
        tag_ = {};
        while (true) {
            const std::size_t open = rest_.find('<');
            if (open == rest_.npos) return false;
            text_ += unescaped(rest_.substr(0, open));
            rest_.remove_prefix(open);
            const std::string_view end = rest_.starts_with("<!--") ? "-->" : ">";
            const std::size_t close = rest_.find(end);
            if (close == rest_.npos) return false;
            const std::string_view tag = rest_.substr(1, close - 1);
            rest_.remove_prefix(close + end.size());
            if (!tag.starts_with('!') && !tag.starts_with('?')) {
                single_ = tag.ends_with('/');
                tag_ = tag.substr(0, tag.find_first_of(" \t\r\n/", 1));
                return true;
            }
        }
    }

    // The value whose opening tag was just read.
    std::optional<Plist> value(int depth) {
        Plist result;
        const std::string_view kind = tag_;
        if (kind.starts_with('/') || depth > kDeepest) return std::nullopt;
        if (kind == "true" || kind == "false") result.text_ = kind;
        if (single_) return result;
        while (next() && !tag_.starts_with('/')) {
            if (!child(result, kind, depth)) return std::nullopt;
        }
        if (tag_.empty() || tag_.substr(1) != kind) return std::nullopt;
        if (kind != "dict" && kind != "array" && result.text_.empty()) {
            result.text_ = std::move(text_);
        }
        return result;
    }

    bool child(Plist& parent, std::string_view kind, int depth) {
        std::string key;
        if (kind == "dict") {
            if (tag_ != "key" || (!single_ && (!next() || tag_ != "/key"))) return false;
            key = std::move(text_);
            if (!next()) return false;
        } else if (kind != "array") {
            return false;
        }
        std::optional<Plist> element = value(depth + 1);
        if (element && kind == "dict") {
            parent.members_.insert_or_assign(std::move(key), std::move(*element));
        } else if (element) {
            parent.items_.push_back(std::move(*element));
        }
        return element.has_value();
    }

    std::string_view rest_;
    std::string_view tag_;  // its name, with the "/" of a closing one
    bool single_ = false;   // opens and closes at once
    std::string text_;
};

std::optional<Plist> Plist::parse(std::string_view xml) {
    return Reader(xml).document();
}

std::optional<Plist> Plist::load(std::string_view file) {
    const auto xml = Files::instance().read(file);
    if (!xml) return std::nullopt;
    auto list = parse(*xml);
    if (!list) logError("plist", "%s is no property list", std::string(file).c_str());
    return list;
}

const Plist& Plist::operator[](std::string_view key) const {
    static const Plist none;
    const auto found = members_.find(key);
    return found == members_.end() ? none : found->second;
}

const Plist& Plist::operator[](std::size_t index) const {
    static const Plist none;
    return index < items_.size() ? items_[index] : none;
}

float Plist::number(float otherwise) const {
    return text_.empty() ? otherwise : static_cast<float>(toReal(text_));
}

bool Plist::flag() const {
    return toReal(text_) != 0;
}

}  // namespace ink
