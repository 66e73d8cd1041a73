/*
 * Turns the XML form of a property list into a tree of Plist values and answers look-ups in it.
 * load fetches the text and hands it to parse, which lets libxml build a document and passes the
 * root to Reader. Reader walks down recursively and copies names and text into strings, so the
 * result needs nothing of the document afterwards. A single malformed entry at any depth makes the
 * whole parse give nothing.
 */
#include "engine/plist.h"

#include <libxml/parser.h>

#include <memory>
#include <utility>

#include "engine/files.h"
#include "engine/log.h"
#include "engine/numbers.h"

namespace ink {

// Turns the elements of the file into values.
class Plist::Reader {
  public:
    static std::string_view nameOf(const xmlNode& element) {
        return reinterpret_cast<const char*>(element.name);
    }

    static std::string textOf(const xmlNode& element) {
        std::string text;
        // One text may lie in several nodes: a<![CDATA[b]]>c comes as three and is joined to
        // "abc".
        for (const xmlNode* child = element.children; child; child = child->next) {
            if (child->type == XML_TEXT_NODE || child->type == XML_CDATA_SECTION_NODE)
                text += reinterpret_cast<const char*>(child->content);
            if (child->type == XML_ENTITY_REF_NODE)  // that nobody has declared
                text += "&" + std::string(nameOf(*child)) + ";";
        }
        return text;
    }

    // A null element is an expected input: it stands for a document that didn't parse, an empty
    // wrapper or a key without a value, and gives nothing.
    static std::optional<Plist> read(const xmlNode* element) {
        if (!element) return std::nullopt;
        Plist result;
        const std::string_view kind = nameOf(*element);
        if (kind == "true" || kind == "false") {
            result.text_ = kind;
        } else if (kind != "dict" && kind != "array") {
            result.text_ = textOf(*element);
        } else {
            for (xmlNode* child = xmlFirstElementChild(const_cast<xmlNode*>(element)); child;
                 child = xmlNextElementSibling(child)) {
                std::string key;
                if (kind == "dict") {
                    if (nameOf(*child) != "key") return std::nullopt;
                    key = textOf(*child);
                    // An entry takes two elements, so the loop moves twice a round. After a last
                    // key without a value child is null here, and read turns that into failure.
                    child = xmlNextElementSibling(child);
                }
                std::optional<Plist> value = read(child);
                if (!value) return std::nullopt;
                // When a key comes twice the later value replaces the earlier one.
                if (kind == "dict")
                    result.members_.insert_or_assign(std::move(key), std::move(*value));
                else
                    result.items_.push_back(std::move(*value));
            }
        }
        return result;
    }
};

// Nothing is fetched for a file, whatever it refers to.
std::optional<Plist> Plist::parse(std::string_view xml) {
    const std::unique_ptr<xmlDoc, decltype(&xmlFreeDoc)> file(
        xmlReadMemory(xml.data(), static_cast<int>(xml.size()), nullptr, nullptr,
                      XML_PARSE_NONET | XML_PARSE_NOERROR | XML_PARSE_NOWARNING),
        &xmlFreeDoc);
    xmlNode* root = xmlDocGetRootElement(file.get());
    const bool isWrapped = root && Reader::nameOf(*root) == "plist";
    return Reader::read(isWrapped ? xmlFirstElementChild(root) : root);
}

std::optional<Plist> Plist::load(std::string_view file) {
    const auto xml = Files::instance().read(file);
    if (!xml) return std::nullopt;
    auto list = parse(*xml);
    if (!list) logError("plist", "%s is no property list", std::string(file).c_str());
    return list;
}

const Plist& Plist::operator[](std::string_view key) const {
    // The reference must outlive the call, so misses share one static empty value instead of a
    // temporary.
    static const Plist none;
    const auto found = members_.find(key);
    return found == members_.end() ? none : found->second;
}

const Plist& Plist::operator[](std::size_t index) const {
    static const Plist none;
    return index < items_.size() ? items_[index] : none;
}

float Plist::number(float otherwise) const {
    // Dictionaries, arrays and missing values have no text and so give the fallback too; a written
    // "0" gives 0.
    return text_.empty() ? otherwise : static_cast<float>(toReal(text_));
}

bool Plist::flag() const {
    return toReal(text_) != 0;
}

}  // namespace ink
