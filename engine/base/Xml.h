#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/OrderedMap.h"

namespace engine {

// An element of an XML document, with its descendants. Comments are not kept.
struct XmlElement {
    std::string name;
    OrderedMap<std::string, std::string> attributes;
    // The element's own text, trimmed.
    std::string text;
    std::vector<XmlElement> children;

    // The root element of a document. Throws DataError, with the line number, when the text is not XML.
    static XmlElement Parse(std::string_view document);
    std::string ToText() const;

    // The first one of this name, or null.
    const XmlElement* Child(std::string_view childName) const;
    std::vector<const XmlElement*> Children(std::string_view childName) const;
};

// Any text as the text of an element or an attribute. Characters that XML does not allow are replaced.
std::string EscapeXml(std::string_view text);

}
