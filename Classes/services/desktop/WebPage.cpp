#include "Classes/services/desktop/WebPage.h"

#include <libxml/HTMLparser.h>

#include <map>
#include <memory>
#include <set>

#include "Classes/Common/StringUtil.h"

namespace ZR {

namespace {

const char* Text(const xmlChar* text) {
    return reinterpret_cast<const char*>(text);
}

// Puts the texts of the nodes into lines; each block begins one of its own.
struct PageReader {
    void Read(const xmlNode* node) {
        static const std::map<std::string_view, PageLine::Kind> blocks = {
            {"h1", PageLine::Title}, {"h2", PageLine::Heading}, {"li", PageLine::Item},
            {"p", PageLine::Text},   {"div", PageLine::Text},   {"br", PageLine::Text}};
        static const std::set<std::string_view> unseen = {"head", "script", "style"};
        for (; node; node = node->next) {
            if (node->type == XML_TEXT_NODE) line.text += Text(node->content);
            if (node->type != XML_ELEMENT_NODE || unseen.contains(Text(node->name))) continue;
            const auto block = blocks.find(Text(node->name));
            if (block != blocks.end()) Finish(block->second);
            Read(node->children);
            if (block != blocks.end()) Finish(PageLine::Text);
        }
    }

    void Finish(PageLine::Kind next) {
        for (const auto& [sign, plain] : {std::pair{"\n", ""}, {"\u00a0", " "}})
            line.text = StringUtil::ReplaceAll(line.text, sign, plain);
        StringUtil::Trim(line.text);
        if (!line.text.empty()) lines.push_back(line);
        line = {next};
    }

    std::vector<PageLine> lines = {};
    PageLine line = {};
};

}  // namespace

std::vector<PageLine> ReadPage(const std::string& html) {
    const std::unique_ptr<xmlDoc, decltype(&xmlFreeDoc)> page(
        htmlReadMemory(html.data(), static_cast<int>(html.size()), nullptr, "UTF-8",
                       HTML_PARSE_NONET | HTML_PARSE_NOERROR | HTML_PARSE_NOWARNING),
        &xmlFreeDoc);
    PageReader reader;
    reader.Read(xmlDocGetRootElement(page.get()));
    reader.Finish(PageLine::Text);
    return reader.lines;
}

}  // namespace ZR
