#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace ink {

// One value of a property list (the XML form): a dictionary, an array or a plain value. Sheets,
// particles and "Info.plist" are read through it. Look-ups that find nothing give an empty value,
// so a chain of them is safe.
class Plist {
  public:
    static std::optional<Plist> parse(std::string_view xml);
    // Reads a resource by name; nothing when it is missing or broken.
    static std::optional<Plist> load(std::string_view file);

    const Plist& operator[](std::string_view key) const;
    const Plist& operator[](std::size_t index) const;
    bool empty() const { return text_.empty() && items_.empty() && members_.empty(); }
    const std::map<std::string, Plist, std::less<>>& members() const { return members_; }
    const std::vector<Plist>& items() const { return items_; }

    const std::string& text() const { return text_; }
    float number(float otherwise = 0) const;
    bool flag() const;

  private:
    class Reader;

    std::string text_;
    std::vector<Plist> items_;
    std::map<std::string, Plist, std::less<>> members_;
};

}  // namespace ink
