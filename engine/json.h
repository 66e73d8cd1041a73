#pragma once

#include <cstddef>
#include <iterator>
#include <memory>
#include <string>
#include <string_view>

namespace ink {

// Json reads a JSON text tolerantly. It is a cheap view into a shared, unchanging tree: copies are
// free and keep the tree alive. Children are found by name ignoring case; what is missing reads
// as 0, false or "", numbers and numeric texts read both ways, and no call ever throws.
class Json {
  public:
    Json() = default;
    // No value (false in a condition) when the text is no JSON, or no object or array.
    static Json parse(std::string_view text);

    // There is a value here: false for what is missing and for unreadable texts.
    explicit operator bool() const { return value_ != nullptr; }
    bool isNull() const;  // a literal null: an element that stands there but says nothing
    bool isArray() const;
    bool isObject() const;
    bool isNumber() const;
    bool isText() const;

    Json operator[](std::string_view name) const;
    Json operator[](std::size_t index) const;
    bool has(std::string_view name) const { return bool((*this)[name]); }
    std::size_t size() const;

    int integer() const;  // fractions are cut; beyond 32 bits the low bits count
    long long wide() const;
    double real() const;
    bool flag() const;
    std::string text() const;

    // Shorthands for the commonest reads.
    int integer(std::string_view name) const { return (*this)[name].integer(); }
    double real(std::string_view name) const { return (*this)[name].real(); }
    bool flag(std::string_view name) const { return (*this)[name].flag(); }
    std::string text(std::string_view name) const { return (*this)[name].text(); }

    // Elements of an array or members of an object, in the order of the text.
    class Iterator;
    Iterator begin() const;
    Iterator end() const;
    // The member name of an element reached by walking an object, else "".
    const std::string& name() const;

  private:
    struct Node;  // the tree keeps members in the order of the text
    explicit Json(std::shared_ptr<const Node> value) : value_(std::move(value)) {}

    std::shared_ptr<const Node> value_;
};

class Json::Iterator {
  public:
    using iterator_category = std::input_iterator_tag;
    using value_type = Json;
    using difference_type = std::ptrdiff_t;
    using pointer = const Json*;
    using reference = Json;

    Iterator(Json parent, std::size_t index) : parent_(std::move(parent)), index_(index) {}
    Json operator*() const { return parent_[index_]; }
    Iterator& operator++() {
        ++index_;
        return *this;
    }
    bool operator==(const Iterator& other) const { return index_ == other.index_; }

  private:
    Json parent_;
    std::size_t index_;
};

}  // namespace ink
