#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <type_traits>

#include "client/Namespace.h"
#include "engine/base/DataError.h"
#include "engine/base/DateTime.h"
#include "engine/base/Members.h"
#include "engine/base/Parse.h"

namespace vanta {

// Parses the text of a cell. An enumeration takes a number, or a name in any letter case. Throws DataError.
template <class T>
T ParseCell(std::string_view text) {
    std::optional<T> value;
    if constexpr (TextValue<T>) {
        value = T(text);
    } else if constexpr (std::is_same_v<T, DateTime>) {
        value = DateTime::Parse(text);
    } else if constexpr (std::is_enum_v<T>) {
        auto number = Parse<std::underlying_type_t<T>>(text);
        value = number ? static_cast<T>(*number) : FindEnumAnyCase<T>(text);
    } else {
        value = Parse<T>(text);
    }
    if (!value) throw DataError(Format("\"{0}\" is no value for this column", text));
    return *value;
}

}
