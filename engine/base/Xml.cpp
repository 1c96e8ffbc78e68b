/*
 * Converts between XML text and a tree of XmlElement values, with pugixml doing the parsing and
 * formatting. Parse loads a pugixml tree and copies it recursively into elements that own their
 * strings, so nothing refers to that tree afterwards; ToText builds such a tree again and prints
 * it. EscapeXml works on plain strings, apart from both.
 */
#include "engine/base/Xml.h"

#include <algorithm>
#include <sstream>

#include <pugixml.hpp>

#include "engine/base/DataError.h"
#include "engine/base/Lists.h"
#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"

namespace engine {
namespace {

// The root has depth 0, so 101 levels pass. Read recurses once per level, and this bounds its use
// of the stack.
constexpr int Deepest = 100;

XmlElement Read(pugi::xml_node node, int depth) {
    if (depth > Deepest) throw DataError("its elements are nested too deeply");
    XmlElement element{.name = node.name()};
    for (pugi::xml_attribute attribute : node.attributes()) {
        // pugixml itself accepts a repeated attribute, so it has to be caught here.
        if (!element.attributes.TryAdd(attribute.name(), attribute.value())) {
            throw DataError("an element " + element.name + " has " + attribute.name() + " twice");
        }
    }
    std::string text;
    for (pugi::xml_node child : node.children()) {
        if (child.type() == pugi::node_element) {
            element.children.push_back(Read(child, depth + 1));
        } else {
            // Pieces of text around child elements are joined: x before a child and y after it
            // become xy. Write puts the joined text ahead of the children, so its position among
            // them is not preserved.
            text += child.value();
        }
    }
    element.text = Trim(text);
    return element;
}

void Write(const XmlElement& element, pugi::xml_node parent) {
    pugi::xml_node node = parent.append_child(element.name.c_str());
    for (const auto& [name, value] : element.attributes) node.append_attribute(name.c_str()) = value.c_str();
    if (!element.text.empty()) node.text() = element.text.c_str();
    for (const XmlElement& child : element.children) Write(child, node);
}

}

XmlElement XmlElement::Parse(std::string_view document) {
    pugi::xml_document tree;
    pugi::xml_parse_result result = tree.load_buffer(document.data(), document.size());
    if (!result) {
        auto line = std::ranges::count(document.substr(0, result.offset), '\n') + 1;
        throw DataError("line " + std::to_string(line) + ": " + result.description());
    }
    return Read(tree.document_element(), 0);
}

std::string XmlElement::ToText() const {
    pugi::xml_document tree;
    Write(*this, tree);
    std::ostringstream written;
    tree.save(written, "  ", pugi::format_indent | pugi::format_no_declaration);
    return std::move(written).str();
}

const XmlElement* XmlElement::Child(std::string_view childName) const {
    return FindBy(children, childName, &XmlElement::name);
}

// The pointers lead into this element's own list, so they hold only as long as it is neither
// changed nor destroyed. Without a match the result is empty.
std::vector<const XmlElement*> XmlElement::Children(std::string_view childName) const {
    std::vector<const XmlElement*> found;
    for (const XmlElement& child : children) {
        if (child.name == childName) found.push_back(&child);
    }
    return found;
}

std::string EscapeXml(std::string_view text) {
    std::string escaped;
    for (char letter : ToValidUtf8(text)) {
        switch (letter) {
            case '&':
                escaped += "&amp;";
                break;
            case '<':
                escaped += "&lt;";
                break;
            case '>':
                escaped += "&gt;";
                break;
            case '"':
                escaped += "&quot;";
                break;
            // Readers turn a bare one into a line feed.
            case '\r':
                escaped += "&#13;";
                break;
            default:
                // The bytes of a multi-byte character are 0x80 or more. Without the cast a signed
                // char would make them negative, and they would be replaced as control characters.
                bool isAllowed = static_cast<unsigned char>(letter) >= ' ' || letter == '\t' || letter == '\n';
                isAllowed ? escaped += letter : escaped += "\uFFFD";
        }
    }
    return escaped;
}

}
