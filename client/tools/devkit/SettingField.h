#pragma once

#include <string_view>

#include "client/Namespace.h"
#include "engine/base/DataError.h"
#include "engine/base/Format.h"
#include "engine/base/Members.h"
#include "engine/base/Xml.h"

namespace vanta {

// Reads a field by its name; one that is not there keeps its value. Throws DataError for a value that does not parse.
template <class T>
void ReadSettingField(const XmlElement& element, std::string_view name, T& value) {
    const XmlElement* field = element.Child(name);
    if (field && !ReadValue(value, field->text)) throw DataError(Format("{0} cannot be \"{1}\"", name, field->text));
}

}
