#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/OrderedMap.h"

namespace engine {

// An element of an XML document, with all that is in it. Comments are not kept.
struct XmlElement {
    std::string name;
    OrderedMap<std::string, std::string> attributes;
    // All text that stands in the element itself, without the blanks around it.
    std::string text;
    std::vector<XmlElement> children;

    // The outermost element of a document. Throws DataError, which tells the line, when the text is not XML.
    static XmlElement Parse(std::string_view document);
    std::string ToText() const;

    // The first one of this name, or none.
    const XmlElement* Child(std::string_view childName) const;
    std::vector<const XmlElement*> Children(std::string_view childName) const;
};

}
