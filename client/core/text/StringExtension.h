#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/Namespace.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"

namespace vanta {

// Each value followed by a comma.
template <class Values>
std::string PackValues(const Values& valueList) {
    std::string text;
    for (const auto& value : valueList) text += Format("{0},", value);
    return text;
}

// An empty value leaves no piece, so those after it move up.
template <class Convert>
auto UnPackValues(std::string_view valueStr, Convert convert) {
    std::vector<decltype(convert(valueStr))> values;
    for (std::string_view piece : Split(valueStr, ",", EmptyPieces::Drop)) values.push_back(convert(piece));
    return values;
}

// The markup of labels.
struct StringExtension {
    static std::string Bold(std::string_view str) { return Format("<b>{0}</b>", str); }
    static std::string Italic(std::string_view str) { return Format("<i>{0}</i>", str); }
    static std::string Color(std::string_view str, std::string_view clr) {
        return Format("<color={0}>{1}</color>", clr, str);
    }
    static std::string Size(std::string_view str, int size) { return Format("<size={0}>{1}</size>", size, str); }
};

}
