#include "Classes/services/desktop/WebPage.h"

#include <algorithm>
#include <map>

#include "Classes/Common/StringUtil.h"

namespace ZR {

namespace {

std::string PlainText(std::string text) {
    for (const auto& [code, sign] :
         {std::pair{"\n", ""}, {"&lt;", "<"}, {"&gt;", ">"}, {"&nbsp;", " "}, {"&amp;", "&"}})
        text = StringUtil::ReplaceAll(text, code, sign);
    StringUtil::Trim(text);
    return text;
}

}  // namespace

std::vector<PageLine> ReadPage(const std::string& html) {
    static const std::map<std::string, PageLine::Kind, std::less<>> blocks = {
        {"h1", PageLine::Title}, {"h2", PageLine::Heading}, {"li", PageLine::Item},
        {"p", PageLine::Text},   {"div", PageLine::Text},   {"br", PageLine::Text}};
    std::vector<PageLine> lines;
    PageLine line;
    const auto finish = [&](PageLine::Kind next) {
        line.text = PlainText(line.text);
        if (!line.text.empty()) lines.push_back(line);
        line = {next, ""};
    };
    // The head is about the page, not part of it.
    const std::size_t body = html.find("<body");
    std::size_t at = body == std::string::npos ? 0 : body;
    while (at < html.size()) {
        const std::size_t open = std::min(html.find('<', at), html.size());
        line.text += html.substr(at, open - at);
        const std::size_t close = std::min(html.find('>', open), html.size());
        const std::string tag = html.substr(open, close - open);
        const bool isEnd = tag.starts_with("</");
        const std::size_t name = isEnd ? 2 : 1;
        const auto block = blocks.find(
            tag.substr(std::min(name, tag.size()), tag.find_first_of(" /", name) - name));
        if (block != blocks.end()) finish(isEnd ? PageLine::Text : block->second);
        at = close + 1;
    }
    finish(PageLine::Text);
    return lines;
}

}  // namespace ZR
