#pragma once

#include <string>
#include <vector>

namespace ZR {

// A line of a web page as it is read: text without any mark-up.
struct PageLine {
    enum Kind { Title, Heading, Item, Text } kind = Text;
    std::string text = {};

    bool operator==(const PageLine&) const = default;
};
std::vector<PageLine> ReadPage(const std::string& html);

}  // namespace ZR
